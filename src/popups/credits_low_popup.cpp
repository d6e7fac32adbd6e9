#include "popups/credits_low_popup.h"
#include "core/texts.h"
#include "kit/coins.h"
#include "kit/screens.h"
#include "kit/text_keys.h"
#include "model/model.h"
#include "popups/text_keys.h"

namespace {
bool canPlay(const Player& player)
{
    const auto& bets = player.vpBetMultipliers(); // the smallest first
    return bets.empty() || player.credits() >= bets.front();
}

Answers answers(Resources& resources, std::function<void()> lowerBet)
{
    const auto& texts = resources.texts;
    const auto goOn = canPlay(resources.model.player) ? PopupMessage::CREDITS_BTN_PLAY : GeneralUIMessage::BUTTON_OK;
    return {{.text = texts.get(goOn), .act = std::move(lowerBet), .isBack = true},
        {.text = texts.get(PopupMessage::CREDITS_BTN_BUY),
            .act = [&screens = resources.screens] { screens.dispatch(Screens::STORE); }}};
}

std::string_view textFor(const Player& player)
{
    return canPlay(player) ? PopupMessage::CREDITS_TEXT : PopupMessage::CREDITS_NO_BET_TEXT;
}
}

CreditsLowPopup::CreditsLowPopup(Resources& resources, std::function<void()> lowerBet)
    : Question(resources, NoticeText{.text = resources.texts.get(textFor(resources.model.player))},
        answers(resources, std::move(lowerBet)), PopupSetup{.stripe = PopupSetup::Stripe::None})
{
}

void CreditsLowPopup::build()
{
    Question::build();
    text()->setY(roundHalfUp(0.7f * style().contentsTop)); // there is no title
    addPicture(coinHeap(m_resources, 5, 5, 5));
}
