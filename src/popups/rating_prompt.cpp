#include "popups/rating_prompt.h"
#include "core/texts.h"
#include "kit/screens.h"
#include "popups/text_keys.h"

namespace {
std::string_view name(RatingDialog::Notice notice)
{
    switch (notice) {
    case RatingDialog::Notice::Rated:
        return "onDidRate";
    case RatingDialog::Notice::Later:
        return "onDeclinedToRate";
    case RatingDialog::Notice::Never:
        return "onWillNeverRate";
    case RatingDialog::Notice::NoNetwork:
        return "onRateNotDisplayed";
    case RatingDialog::Notice::Shown:
        return "onRateDisplayed";
    }
    return {};
}
}

RatingPrompt::RatingPrompt(Device& device, const Config& config, const Texts& texts, Screens& screens)
    : m_dialog(device.ratingDialog({.appId = config.current().pokerIosId,
        .title = texts.get(PopupMessage::RATEAPP_TITLE),
        .message = texts.get(PopupMessage::RATEAPP_TEXT),
        .rateNow = texts.get(PopupMessage::RATEAPP_BTN_RATE),
        .later = texts.get(PopupMessage::RATEAPP_BTN_DECLINE),
        .never = texts.get(PopupMessage::RATEAPP_BTN_NEVER),
        .launches = 0,
        .events = 2, // big wins
        .days = 0,
        .coolDownDays = 3,
        .notice = [log = m_log](RatingDialog::Notice notice) { log.debug(name(notice)); }}))
{
    if (!m_dialog)
        m_log.info("The device does not ask for ratings.");
    screens.on(Screens::BIG_WIN, m_lifetime, [this] {
        m_log.debug("incrementEventCount");
        if (m_dialog)
            m_dialog->countEvent();
    });
}
