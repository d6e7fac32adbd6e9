#pragma once
#include "controls/list.h"
#include "core/resources.h"
#include "store/control_theme.h"
#include "store/store_contents.h"

class Label;

// What the rows of a store have in common. The store owns it.
struct StoreRows {
    ControlTheme theme;
    TextValues prices; // see StoreContents
    std::vector<StoreItem> items;
    std::function<void(const StoreItem&)> choose;
};

// A row for a package, with its pictures, credits and price. Each form of the store arranges them in its own way.
class StoreRow : public ListItem {
public:
    // In the theme, the names of the row's fonts begin with `fontPrefix`.
    StoreRow(Resources& resources, const StoreRows& rows, std::string fontPrefix = "package")
        : m_resources(resources)
        , m_rows(rows)
        , m_fontPrefix(std::move(fontPrefix))
    {
    }
    void show(std::size_t index) override { show(m_rows.items[index]); }
    void show(const StoreItem& item);

protected:
    virtual void arrange() = 0; // places everything but the pictures, which are there already
    void choose() { m_rows.choose(StoreItem(m_item)); } // a copy, since the call may show another package in this row

    const StoreItem& item() const { return m_item; }
    bool hasBackground() const { return m_hasBackground; }
    float pictureWidth() const { return m_pictureWidth; } // the width of the package's own picture, on the left
    TextFormat font(std::string_view name, Align align = Align::Left, const JsonPtr& config = nullptr) const;

    Node* addCallout(); // a small sign that praises the package, in the middle of the height; null: there is none
    float addPrice(float right, float room); // returns where the price begins
    // The text gets smaller if it is longer than `room`.
    Label& addLabel(Node& parent, std::string_view font, std::string text, float room);
    void strike(const Label& label);

    Resources& m_resources;
    const StoreRows& m_rows;
    const float m_overhang = m_resources.pick(4.f, 4.f, 2.f); // how much longer than its text a line or a box is at each end

private:
    void addPictures();

    std::string m_fontPrefix;
    StoreItem m_item; // the package that is shown; the store may have got others meanwhile
    bool m_hasBackground = false;
    float m_pictureWidth = 0;
};
