#include "poker/round_popups.h"
#include "assets/asset_loader.h"
#include "kit/notice.h"
#include "kit/screens.h"
#include "popups/credits_low_popup.h"
#include "popups/game_level_up_popup.h"
#include "popups/player_level_up_popup.h"

namespace {
Opened<Node> openLevelPopups(Resources& resources, const MetaGameDataUpdate& levels)
{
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
    return last;
}

void finishAfterLevels(
    Resources& resources, Round& round, const Lifetime& module, const Lifetime& table, const Round::Collected& collected)
{
    const auto goOn = [&resources, &round, isBigWin = collected.isBigWin] {
        round.finish();
        if (isBigWin)
            resources.screens.dispatch(Screens::BIG_WIN);
    };
    // Usually the art that tells of new levels is there, and the popups open at once. On a slow line, `last` is still empty after
    // that, and the next hand does not wait.
    const auto last = std::make_shared<Opened<Node>>();
    resources.loader.whenTried(
        module, [&resources, last, levels = collected.levels] { *last = openLevelPopups(resources, levels); });
    if (*last)
        (*last)->on(CLOSE, table, goOn);
    else
        goOn();
}
}

void addRoundPopups(
    Resources& resources, Round& round, const Lifetime& module, const Lifetime& table, std::function<void()> lowerBet)
{
    round.on(Round::CANNOT_PAY, table,
        [&, act = table.bind(std::move(lowerBet))] { resources.popups.open(Node::make<CreditsLowPopup>(resources, act)); });
    round.on(Round::FAILED, table, [&](std::string_view text) {
        const auto notice = resources.popups.open(failureNotice(resources, text));
        notice->on(CLOSE, table, [&round] { round.goOn(); });
    });
    const auto finish = [&](const Round::Collected& collected) { finishAfterLevels(resources, round, module, table, collected); };
    round.on(Round::COLLECTED, table, finish, AFTER_OTHERS); // the table shows the win first
}
