#include "popups/credits_low_popup.h"
#include "core/texts.h"
#include "kit/coins.h"
#include "kit/screens.h"
#include "model/model.h"
#include "popups/text_keys.h"

namespace {
Answers answers(Resources& resources, std::function<void()> playForLess)
{
    const auto& texts = resources.texts;
    return {{.text = texts.get(PopupMessage::CREDITS_BTN_PLAY), .act = std::move(playForLess), .isBack = true},
        {.text = texts.get(PopupMessage::CREDITS_BTN_BUY),
            .act = [&screens = resources.screens] { screens.dispatch(Screens::STORE); }}};
}

std::string_view textFor(const Player& player)
{
    const auto& bets = player.vpBetMultipliers(); // the smallest first
    return !bets.empty() && player.credits() < bets.front() ? PopupMessage::CREDITS_NO_BET_TEXT : PopupMessage::CREDITS_TEXT;
}
}

CreditsLowPopup::CreditsLowPopup(Resources& resources, std::function<void()> playForLess)
    : Question(resources, NoticeText{.text = resources.texts.get(textFor(resources.model.player))},
        answers(resources, std::move(playForLess)), PopupSetup{.stripe = PopupSetup::Stripe::None})
{
}

void CreditsLowPopup::build()
{
    Question::build();
    text()->setY(roundHalfUp(0.7f * style().contentsTop)); // there is no title
    addPicture(coinHeap(m_resources, 5, 5, 5));
}
