#pragma once
#include "controls/button.h"
#include "kit/pictures.h"
#include "kit/text_box.h"

// The side menu's sizes, in stage pixels. On a phone the menu shows four entries at a time, and the sections above and
// below them share the other third of its height.
struct MenuMeasures {
    explicit MenuMeasures(const Resources& resources);

    Size stage;
    float line; // the thickness of the line between two parts
    float width; // of the whole menu
    float edge; // the width of the ornament at the left edge
    float fontSize;
    float iconMiddle, textLeft, textWidth; // the places of icons and texts
    float entryHeight; // with its line
    float rateHeight, accountHeight; // of the two sections, without their lines
};

// Makes a line between two parts of the menu.
std::unique_ptr<Box> menuLine(const MenuMeasures& sizes, float y);

// Shows who plays, and the button with which he logs out.
class AccountSection final : public Node {
public:
    explicit AccountSection(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    void build() override;
    void showPlayer();

    Resources& m_resources;
    const MenuMeasures m_measures{m_resources};
    Image* m_icon = nullptr;
    TextBox* m_label = nullptr;
};

// The whole section is a button that leads to the app's page in the app store.
class RateSection final : public Button {
public:
    explicit RateSection(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    void build() override;
    Rectangle skinBox(Look) const override { return {m_measures.edge, 0, m_size.width - m_measures.edge, m_size.height}; }

    Resources& m_resources;
    const MenuMeasures m_measures{m_resources};
};
