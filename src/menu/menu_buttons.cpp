#include "menu/menu_buttons.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "kit/easy_button.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"

namespace {
std::unique_ptr<ClickButton> headerPlate(Resources& resources)
{
    auto button = Node::make<EasyButton>(resources);
    button->setPanel(Art::BUTTON_HEADER_BG);
    button->setSkin(Look::Disabled, panel(resources, Art::BUTTON_HEADER_BG_DISABLED, 5));
    button->setLayout({.left = 5, .right = 5});
    return button;
}
}

std::unique_ptr<ClickButton> headerButton(Resources& resources, std::string text)
{
    auto button = headerPlate(resources);
    button->setText(boldText(20), std::move(text));
    return button;
}

std::unique_ptr<ClickButton> headerIconButton(Resources& resources, std::string_view icon)
{
    auto button = headerPlate(resources);
    button->setIcon(Look::Up, picture(resources, icon));
    button->setIcon(Look::Disabled, picture(resources, icon)).setAlpha(0.5f);
    return button;
}

std::unique_ptr<ClickButton> menuButton(Resources& resources)
{
    auto button = Node::make<EasyButton>(resources);
    button->setPicture(Art::BUTTON_MENU);
    return button;
}

std::unique_ptr<ClickButton> logOutButton(Resources& resources, Size size, float fontSize)
{
    constexpr Colour Plate = 0x999999, Letters = 0x222222;
    auto button = Node::make<ClickButton>(resources);
    for (const auto look : {Look::Up, Look::Down})
        button->setSkin(look, Node::make<Box>(size.width, size.height, Plate));
    button->setText(boldText(fontSize, Letters), resources.texts.get(MenuMessage::LOG_OUT));
    return button;
}
