#include "poker/round_popups.h"
#include "kit/notice.h"
#include "kit/screens.h"
#include "poker/text_keys.h"
#include "popups/credits_low_popup.h"
#include "popups/game_level_up_popup.h"
#include "popups/player_level_up_popup.h"

namespace {
// The next hand can begin after the last of these popups.
void openLevelPopups(Resources& resources, Round& round, const Lifetime& table, const Round::Collected& collected)
{
    const auto& levels = collected.levels;
    Opened<Node> last;
    if (levels.playerLevel > 0)
        last = resources.popups.open(Node::make<PlayerLevelUpPopup>(resources,
            PlayerLevelUp{.level = levels.playerLevel,
                .credits = levels.credits,
                .raisesBets = !levels.betMultipliers.empty() || !levels.vpBetMultipliers.empty()}));
    if (levels.gameLevel > 0)
        last = resources.popups.open(Node::make<GameLevelUpPopup>(resources,
            GameLevelUp{.gameId = levels.gameId,
                .level = levels.gameLevel,
                .credits = levels.gameCoins,
                .lobbyCredits = levels.harvest}));
    const auto goOn = [&resources, &round, isBigWin = collected.isBigWin] {
        round.finish();
        if (isBigWin)
            resources.screens.dispatch(Screens::BIG_WIN);
    };
    if (last)
        last->on(CLOSE, table, goOn);
    else
        goOn();
}
}

void addRoundPopups(Resources& resources, Round& round, const Lifetime& table, std::function<void()> playForLess)
{
    round.on(Round::CANNOT_PAY, table,
        [&, act = table.bind(std::move(playForLess))] { resources.popups.open(Node::make<CreditsLowPopup>(resources, act)); });
    round.on(Round::FAILED, table, [&] {
        const auto notice = resources.popups.open(failureNotice(resources, GeneralPokerMessage::TRANSACTION_ERROR));
        notice->on(CLOSE, table, [&round] { round.goOn(); });
    });
    round.on( // the table shows the win first
        Round::COLLECTED, table, [&](const Round::Collected& collected) { openLevelPopups(resources, round, table, collected); },
        AFTER_OTHERS);
}
