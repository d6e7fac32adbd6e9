#include "poker/round_popups.h"
#include "core/texts.h"
#include "kit/coins.h"
#include "kit/question.h"
#include "kit/text_keys.h"
#include "poker/text_keys.h"
#include "popups/text_keys.h"

namespace {
void tellOfLowCredits(Resources& resources, std::function<void()> playForLess)
{
    const auto& texts = resources.texts;
    auto popup = Node::make<Question>(resources, NoticeText{.text = texts.get(PopupMessage::CREDITS_TEXT)},
        Answers{{.text = texts.get(PopupMessage::CREDITS_BTN_PLAY), .act = std::move(playForLess), .isBack = true}},
        PopupFrame{.stripe = PopupFrame::Stripe::None});
    popup->addPicture(coinHeap(resources, 5, 5, 5));
    resources.popups.open(std::move(popup));
}

void tellOfReset(Resources& resources)
{
    const auto& texts = resources.texts;
    resources.popups.open(Node::make<Notice>(
        resources, NoticeText{texts.get(GeneralUIMessage::TITLE_ERROR), texts.get(GeneralPokerMessage::TRANSACTION_ERROR)}));
}
}

void addRoundPopups(Resources& resources, Round& round, const Lifetime& table, std::function<void()> playForLess)
{
    round.on(Round::CANNOT_PAY, table, [&, act = table.bind(std::move(playForLess))] { tellOfLowCredits(resources, act); });
    round.on(Round::FAILED, table, [&] { tellOfReset(resources); });
    // After the table has shown it. What tells of new levels comes in between.
    round.on(
        Round::COLLECTED, table, [&] { round.finish(); }, -100);
}
