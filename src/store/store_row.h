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

// A package: its pictures, credits and price. Each form arranges them by itself.
class StoreRow : public ListItem {
public:
    // `fonts`: what the names of its fonts begin with in the theme.
    StoreRow(Resources& resources, const StoreRows& rows, std::string fonts = "package")
        : m_resources(resources)
        , m_rows(rows)
        , m_fonts(std::move(fonts))
    {
    }
    void show(std::size_t index) override { show(m_rows.items[index]); }
    void show(const StoreItem& item);

protected:
    virtual void arrange() = 0; // all but the pictures, which are there
    void choose() { m_rows.choose(StoreItem(m_item)); } // a copy: it may bring others to this row

    const StoreItem& item() const { return m_item; }
    bool hasBackground() const { return m_hasBackground; }
    float pictureWidth() const { return m_pictureWidth; } // of the package's own, on the left
    TextFormat font(std::string_view name, Align align = Align::Left, const JsonPtr& config = nullptr) const;

    Node* addCallout(); // in the middle of the height; none: the package has no such thing
    float addPrice(float right, float room); // where it begins
    // What is longer than its room gets smaller.
    Label& addLabel(Node& parent, std::string_view font, std::string text, float room);
    void strike(const Label& label);

    Resources& m_resources;
    const StoreRows& m_rows;
    const float m_accent = m_resources.pick(4.f, 4.f, 2.f); // by which a line or a box is longer than its text, at both ends

private:
    void addPictures();

    std::string m_fonts;
    StoreItem m_item; // as it is seen: the store may have got others meanwhile
    bool m_hasBackground = false;
    float m_pictureWidth = 0;
};
