#pragma once
#include "controls/list.h"
#include "core/resources.h"
#include "store/control_theme.h"
#include "store/store_contents.h"

class Label;

// What the rows of a store have in common. The store keeps it.
struct StoreRows {
    ControlTheme theme;
    TextValues prices;
    std::vector<StoreItem> items;
    std::function<void(const StoreItem&)> choose;
};

// A package: picture, name and credits on the left, its price on the right. A tap anywhere on it chooses it.
class MobileStoreItem final : public ListItem {
public:
    MobileStoreItem(Resources& resources, const StoreRows& rows)
        : m_resources(resources)
        , m_rows(rows)
    {
    }
    void show(std::size_t index) override;
    void setPressed(bool pressed) override;
    bool tapped() override;

private:
    void addPictures();
    void addPlainBackground();
    void addCredits();
    void addPrice();
    void addCallout();
    Label& addLabel(std::string_view font, std::string text, float room);
    void strike(const Label& label);

    Resources& m_resources;
    const StoreRows& m_rows;
    StoreItem m_item; // as it is seen: the store may have got others meanwhile
    float m_textLeft = 0;
    bool m_hasCallout = false;
};
