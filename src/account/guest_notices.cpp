#include "account/guest_notices.h"
#include "account/art_names.h"
#include "account/text_keys.h"
#include "core/texts.h"
#include "display/filters.h"
#include "kit/buttons.h"
#include "kit/coins.h"
#include "kit/measures.h"
#include "kit/text_keys.h"
#include <cmath>

std::unique_ptr<Question> firstGuestNotice(Resources& resources, bool isKept, std::function<void()> goOn)
{
    const auto& texts = resources.texts;
    const auto window = resources.pick(Size{600, 400}, Size{700, 460}, Size{700, 460});
    return Node::make<Question>(resources,
        NoticeText{.title = texts.get(LoginMessage::GUEST_FIRSTTIME_TITLE),
            .text = texts.get(isKept ? LoginMessage::GUEST_FIRSTTIME_TEXT : LoginMessage::GUEST_NOT_KEPT),
            .textSize = resources.pick(22.f, 26.f, 26.f)},
        Answers{.first = {.text = texts.get(GeneralUIMessage::BUTTON_OK), .act = std::move(goOn)},
            .width = roundHalfUp(0.45f * window.width)},
        PopupSetup{.window = window, .isAlwaysWindow = true, .stripe = PopupSetup::Stripe::Always});
}

std::unique_ptr<Notice> newLoginNotice(Resources& resources, const std::string& email)
{
    const auto& texts = resources.texts;
    return Node::make<Notice>(resources,
        NoticeText{texts.get(LoginMessage::LOGIN_TITLE),
            texts.get(LoginMessage::NEW_LOGIN, {{std::string(Placeholder::EMAIL), email}})});
}

void GuestWarning::build()
{
    FullscreenPopup::build();
    const auto& texts = m_resources.texts;
    constexpr float AboveTexts = 60, BetweenTexts = 40, AboveLink = 20;
    auto titleFormat = plainText(style().titleSize, style().titleColour);
    titleFormat.bold = style().boldTitle;
    auto& title = addTitle(texts.get(LoginMessage::GUEST_WARNING_TITLE), titleFormat, TextBox::Lines::Wrapped);

    auto& no = contents().add(
        linkButton(m_resources, texts.get(LoginMessage::GUEST_WARNING_BTN_NO), plainText(style().textSize - 8), textWidth()));
    no.validate();
    no.setPosition(roundHalfUp((size().width - no.width()) / 2), size().height - style().titleTop - no.height());
    setCloser(no);

    auto& signUp = contents().add(signUpButton());
    signUp.setPosition(roundHalfUp((size().width - signUp.width()) / 2), no.y() - AboveLink - signUp.height());
    signUp.on(TRIGGERED, lifetime(), [this] { dispatch(SIGN_UP); });

    title.validate();
    float top = std::max(style().contentsTop, title.y() + title.label().height() + AboveTexts);
    const float bottom = signUp.y() - AboveLink;
    const auto& first = addText(m_isKept ? LoginMessage::GUEST_WARNING_TEXT1 : LoginMessage::GUEST_NOT_KEPT,
        {top, (bottom - top) / 2}, style().highlight);
    top += first.label().height() + BetweenTexts;
    const auto& second = addText(LoginMessage::GUEST_WARNING_TEXT2, {top, bottom - top}, 0xFFFFFF);
    top += second.label().height() + 2 * PADDING;

    auto& coins = contents().add(coinHeap(m_resources, 3, 4)); // two stacks
    const float scale = std::min(1.f, (bottom - top) / coins.height());
    if (scale < 0.5f) // long texts leave no room for them
        return coins.remove();
    coins.setScale(scale);
    coins.setEffect(glow(style().highlight, 1, 10));
    coins.setPosition(roundHalfUp((size().width - coins.width()) / 2), roundHalfUp(top + (bottom - top - coins.height()) / 2));
    lightUp(coins);
}

TextBox& GuestWarning::addText(std::string_view key, Space space, Colour colour)
{
    auto& text = contents().add<TextBox>(m_resources, Size{textWidth(), space.height}, plainText(style().textSize, colour),
        m_resources.texts.get(key), TextBox::Lines::Wrapped);
    text.setVerticalAlign(VerticalAlign::Top);
    text.setPosition(roundHalfUp((size().width - textWidth()) / 2), space.top);
    text.validate();
    return text;
}

std::unique_ptr<Button> GuestWarning::signUpButton()
{
    auto button = textButton(m_resources, m_resources.texts.get(LoginMessage::GUEST_WARNING_BTN_NV), style().textSize - 4);
    auto& icon = button->setIcon(Look::Up, picture(m_resources, Art::BUTTON_NOLVAR_ICON));
    button->setLayout({.left = std::ceil(3.5f * PADDING + icon.width()), .right = 2 * PADDING, .icon = IconPlace::Free});
    button->setWidth(m_resources.pick(440.f, 500.f, 440.f));
    button->validate();
    icon.setPosition(2 * PADDING, roundHalfUp((button->height() - icon.height()) / 2));
    return button;
}
