#include "kit/buttons.h"
#include "core/texts.h"
#include "kit/art_names.h"
#include "kit/easy_button.h"
#include "kit/text_keys.h"

namespace {
class Link final : public EasyButton {
public:
    using EasyButton::EasyButton;

private:
    void build() override
    {
        EasyButton::build();
        on(REFRESH_SKIN, lifetime(), [this] {
            if (label()) // null until the text is set
                label()->setAlpha(state() == ButtonState::Down ? 0.5f : 1);
        });
    }
};
}

std::unique_ptr<ClickButton> closeButton(Resources& resources)
{
    auto button = Node::make<EasyButton>(resources);
    button->setPicture(Art::BUTTON_CLOSE);
    return button;
}

std::unique_ptr<ClickButton> textButton(Resources& resources, std::string text, float fontSize)
{
    auto button = Node::make<EasyButton>(resources);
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
    auto button = Node::make<EasyButton>(resources);
    button->setPicture(Art::BUTTON_OK);
    button->setText(boldText(resources.pick(28.f, 32.f, 16.f)), resources.texts.get(GeneralUIMessage::BUTTON_OK));
    return button;
}

std::unique_ptr<ClickButton> linkButton(Resources& resources, std::string text, TextFormat format, float mostWidth)
{
    constexpr float Height = 32;
    format.underline = true;
    auto button = Node::make<Link>(resources);
    button->setText(std::move(format), std::move(text));
    button->setHeight(Height);
    button->setMaxSize({mostWidth, Height});
    return button;
}
