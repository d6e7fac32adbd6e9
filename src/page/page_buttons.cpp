#include "page/page_buttons.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"

namespace {
// This button does not grow while it is pressed.
class Tile final : public ClickButton {
public:
    using ClickButton::ClickButton;
    void setPlates(std::string_view art, std::string_view litArt, float edge)
    {
        setSkin(Look::Up, panel(m_resources, art, edge));
        for (const auto look : {Look::Down, Look::Hover, Look::Selected})
            setSkin(look, panel(m_resources, litArt, edge));
    }

private:
    Rectangle skinBox(Look) const override { return {0, 0, m_size.width, m_size.height}; }
};
}

std::unique_ptr<ClickButton> headerTile(Resources& resources, std::string_view icon)
{
    auto tile = Node::make<Tile>(resources);
    tile->setPlates(Art::HEADER_MENU_BUTTON, Art::HEADER_MENU_BUTTON_SELECTED, 3);
    tile->setIcon(Look::Up, picture(resources, icon));
    tile->setIcon(Look::Down, picture(resources, icon)).setAlpha(0.6f);
    tile->setIcon(Look::Disabled, picture(resources, icon)).setAlpha(0.2f);
    return tile;
}

std::unique_ptr<ClickButton> menuTile(Resources& resources, std::string text)
{
    auto format = plainText(9);
    auto tile = Node::make<Tile>(resources);
    tile->setPlates(Art::SETTINGS_WEB_BUTTON, Art::SETTINGS_WEB_BUTTON_SELECTED, 5);
    tile->setLayout({.left = 5, .right = 5});
    auto pressed = format;
    pressed.colour = 0x999999;
    tile->setText(std::move(format), std::move(text));
    tile->setLabelFormat(Look::Down, std::move(pressed));
    return tile;
}
