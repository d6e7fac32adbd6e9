#include "popups/reconnect_popup.h"
#include "core/texts.h"
#include "display/filters.h"
#include "display/frame_animation.h"
#include "kit/art_names.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "popups/art_names.h"
#include "popups/text_keys.h"
#include <cmath>

ReconnectPopup::ReconnectPopup(Resources& resources, std::string_view text, std::function<void()> reconnect)
    : Question(resources, NoticeText{.text = resources.texts.get(text)},
        Answers{{.text = resources.texts.get(PopupMessage::DISCONNECT_BUTTON), .act = std::move(reconnect), .staysOpen = true}},
        {.stripe = PopupSetup::Stripe::None})
{
}

void ReconnectPopup::build()
{
    Question::build();
    const auto centre = [this](Node& node, float y) { node.setPosition(roundHalfUp((size().width - node.width()) / 2), y); };
    auto& logo = contents().add(picture(m_resources, Art::VTC_LOGO));
    centre(logo, style().titleTop);
    m_icon = &contents().add(picture(m_resources, Art::POPUP_RECONNECT_ICON));
    m_icon->setEffect(glow(style().highlight, 1, 10));

    // The text and the icon share the room between logo and button, with equal gaps.
    const float top = logo.y() + logo.height();
    const float bottom = std::min(button(0)->y(), size().height); // the button may stand in the footer, below the contents
    const float room = bottom - top - m_icon->height();
    text()->setHeight(room - 3 * PADDING);
    text()->validate();
    const float lines = std::ceil(text()->label().height()), gap = std::floor((room - lines) / 3);
    text()->setHeight(lines);
    text()->setY(top + gap);
    centre(*m_icon, bottom - gap - m_icon->height());

    if (auto frames = m_resources.assets.textures(Art::RECONNECT_SPINNER_PREFIX); !frames.empty()) {
        constexpr double FramesPerSecond = 12;
        m_spinner = &contents().add<FrameAnimation>(std::move(frames), FramesPerSecond);
        centre(*m_spinner, roundHalfUp(m_icon->y() + (m_icon->height() - m_spinner->height()) / 2));
    }
    setBusy(false);
}

void ReconnectPopup::setBusy(bool busy)
{
    Question::setBusy(busy);
    if (!m_spinner)
        return;
    m_icon->setVisible(!busy);
    m_spinner->setVisible(busy);
    if (busy)
        m_spinner->play();
    else
        m_spinner->stop();
}
