#include "kit/buttons.h"
#include "core/text_keys.h"
#include "core/texts.h"

std::unique_ptr<ClickButton> closeButton(Resources& resources)
{
    auto button = Node::make<ClickButton>(resources);
    button->setPicture(Art::BUTTON_CLOSE);
    return button;
}

std::unique_ptr<ClickButton> textButton(Resources& resources, std::string text, float fontSize)
{
    auto button = Node::make<ClickButton>(resources);
    button->setPanel(Art::BUTTON_GENERIC_DEFAULT);
    button->setSkin(Look::Disabled, panel(resources, Art::BUTTON_GENERIC_DISABLED, 5));
    button->setLayout({.left = 5, .right = 5});
    button->setText(boldText(fontSize), std::move(text));
    return button;
}

float buttonFontSize(const Resources& resources)
{
    return resources.pick(26.f, 30.f, 12.f);
}

std::unique_ptr<ClickButton> okButton(Resources& resources)
{
    auto button = Node::make<ClickButton>(resources);
    button->setPicture(Art::BUTTON_OK);
    button->setText(boldText(resources.pick(28.f, 32.f, 16.f)), resources.texts.get(GeneralUIMessage::BUTTON_OK));
    return button;
}

std::unique_ptr<ClickButton> linkButton(Resources& resources, std::string text, TextFormat format, float mostWidth)
{
    constexpr float Height = 32;
    format.underline = true;
    auto button = Node::make<ClickButton>(resources);
    button->setText(std::move(format), std::move(text));
    button->setHeight(Height);
    button->setMaxSize({mostWidth, Height});
    return button;
}

namespace {
std::unique_ptr<ClickButton> headerPlate(Resources& resources)
{
    auto button = Node::make<ClickButton>(resources);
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
    auto button = Node::make<ClickButton>(resources);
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
