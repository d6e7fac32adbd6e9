#include "page/page_help.h"
#include "core/texts.h"
#include "kit/addresses.h"
#include "kit/buttons.h"
#include "kit/corner_text.h"
#include "kit/measures.h"
#include "kit/text_keys.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"
#include "services/config.h"
#include "sound/sounds.h"

namespace {
constexpr float SIDE = 60; // how far the texts stand from the edges
}

PageHelp::PageHelp(Resources& resources)
    : FullscreenPopup(resources, {.sound = AppSound::TO_MENU, .window = {660, 490}, .stripe = PopupSetup::Stripe::None})
{
}

void PageHelp::build()
{
    constexpr float Top = 70, Bottom = 50, Title = 34;
    FullscreenPopup::build();
    background().darken();
    const auto& texts = m_resources.texts;
    const auto [width, height] = size();
    auto& logo = contents().add(picture(m_resources, Art::VTC_LOGO));
    logo.setPosition(roundHalfUp((width - logo.width()) / 2), roundHalfUp((Top - logo.height()) / 2));

    auto& frame = contents().add(panel(m_resources, Art::CONTACTUS_WEB_FRAME, Insets{10, 40, 10, 10}));
    frame.setPosition(1.5f * PADDING, Top);
    frame.setSize(width - 3 * PADDING, height - Top - Bottom);
    auto& title = contents().add<TextBox>(m_resources, Size{width - 4 * PADDING, Title},
        plainText(style().titleSize, style().titleColour), texts.get(ContactUsMessage::WEB_TITLE));
    title.setPosition(2 * PADDING, Top);

    const float first = Top + Title, half = (height - Bottom - first) / 2;
    auto& line = contents().add(panel(m_resources, Art::CONTACTUS_WEB_DIVIDER, Insets{1, 0, 1, 0}));
    constexpr float LineInset = 45;
    line.setWidth(width - 2 * LineInset);
    line.setPosition(LineInset, std::ceil(first + half));
    addFanPage(first, half);
    auto& mail = contents().add<TextBox>(m_resources, Size{width - 2 * SIDE, half}, plainText(style().textSize),
        texts.get(ContactUsMessage::WEB_EMAIL_TEXT_1) + '\n' + texts.get(ContactUsMessage::WEB_EMAIL_TEXT_2) + '\n'
            + m_resources.config.current().supportEmail,
        TextBox::Lines::Wrapped);
    mail.setPosition(SIDE, first + half);

    if (const auto& version = m_resources.app.version; !version.empty())
        addCornerText(m_resources, contents(), {width - style().decoration, height},
            texts.get(ContactUsMessage::VERSION, {{std::string(Placeholder::APP_VERSION_NUMBER), version}}));
}

void PageHelp::addFanPage(float top, float height)
{
    constexpr Size Button{200, 36};
    constexpr float Space = 40;
    const float left = size().width - SIDE - Button.width;
    auto& text = contents().add<TextBox>(m_resources, Size{left - SIDE - Space, height}, plainText(style().textSize),
        m_resources.texts.get(ContactUsMessage::WEB_FB_TEXT), TextBox::Lines::Wrapped);
    text.setPosition(SIDE, top);
    auto& ask = contents().add(textButton(m_resources, m_resources.texts.get(ContactUsMessage::WEB_FB_BUTTON), 12));
    ask.setSize(Button.width, Button.height);
    ask.setPosition(left, roundHalfUp(top + (height - Button.height) / 2));
    ask.on(TRIGGERED, lifetime(), [this] { openAddress(m_resources, m_resources.config.current().fanPageUrl); });
}
