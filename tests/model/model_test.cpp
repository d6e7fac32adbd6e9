#include "core/app.h"
#include "model/desk.h"
#include "model/levels.h"

namespace {
std::string unfinished(const Model& model)
{
    std::string result;
    for (const auto& game : model.catalogue.games())
        for (const auto& hand : game->incomplete())
            result += std::to_string(game->id) + ":" + hand.gameInstanceId + "@" + hand.session + " ";
    return result;
}
VPDealResponse dealt(const char* id)
{
    return {{}, id, {1, 2, 3, 4, 5}, -1, {}};
}
}

TEST_CASE_FIXTURE(Desk, "model: a hand lowers the balance, stays unfinished while an amount stands, and is paid when collected")
{
    std::string heard;
    player.on(AppEvent::PLAYER_CHANGE_CREDITS, owner, [&] { heard += std::to_string(player.credits()) + " "; });
    link.transactionHandler.send(VPDealRequest{2, 100, {}}, owner, [&](const auto&) { heard += "dealt "; });
    reply(dealt("h1"));
    CHECK(heard == "900 dealt ");
    CHECK(unfinished(model) == "2:h1@s1 ");

    ask(VPDrawRequest{.gameInstanceId = "h1"}, {{}, {1, 2, 3, 4, 5}, 200, 3, {}});
    CHECK(unfinished(model) == "2:h1@s1 ");
    VPCompleteGameResponse collected{{}, 200, 1600, MetaGameDataUpdate{}}; // a level-up's award is in the balance already
    auto& update = *collected.casinoContext;
    update.playerLevel = 4;
    update.credits = 500;
    update.playerLevelThresholds = {600};
    update.vpBetMultipliers = {500};
    update.gameId = 2;
    update.gameLevel = 9;
    update.lobbySpins = 3;
    update.gameLevelUpSpins = 4;
    ask(VPCompleteGameRequest{"h1"}, collected);
    CHECK(unfinished(model).empty());
    CHECK(player.credits() == 1600);
    CHECK(player.playerLevel() == 4);
    CHECK(player.playerLevelThresholds == std::vector<std::int64_t>{100, 250, 600});
    CHECK(player.vpBetMultipliers() == std::vector<std::int64_t>{100, 500});
    CHECK(player.levelForGame(2) == 9);
    CHECK(player.lobbySpins == 99); // 95 + 3 + 4, but never more

    std::string told; // what the lobby shows of the hands
    player.on(AppEvent::PLAYER_INCOMPLETE_GAMES, owner, [&] { told += "(" + unfinished(model) + ")"; });
    ask(VPDealRequest{1, 100, {}}, dealt("h2"));
    ask(VPDrawRequest{.gameInstanceId = "h2"}, {{}, {1, 2, 3, 4, 5}, 0, -1, {}});
    CHECK(told == "(1:h2@s1 )()");
    ask(VPDealRequest{1, 100, {}}, dealt("h3"));
    ask(VPDoubleUpSelectRequest{"h3", 1}, {{}, false, 0, {1, 2, 3, 4}});
    CHECK(unfinished(model).empty());

    ExpectedLog expected("VPDeal failed! error=InsufficientCredits");
    ask(VPDealRequest{1, 100, {}}, {{false, ServerError::InsufficientCredits, {}, {}}, {}, {}, -1, {}});
    CHECK(player.credits() == 1400);
}

TEST_CASE_FIXTURE(Desk, "model: unfinished hands follow the sessions that play them")
{
    ask(VPListGamesRequest{false}, {{}, {{"h1", 1, "s1"}, {"h2", 3, ""}, {"h3", 99, ""}}});
    ask(VPListGamesRequest{true}, {{}, {{"old", 1, ""}}});
    CHECK(unfinished(model) == "1:h1@s1 3:h2@ ");
    VPResumeGameResponse resumed;
    resumed.gameId = 3;
    ask(VPResumeGameRequest{"h2"}, resumed);
    say(VpGameAbandonedEvent{"h4", 2});
    CHECK(unfinished(model) == "1:h1@s1 2:h4@ 3:h2@s1 ");
    say(VpGameResumedEvent{"h2", "s1"}); // this very session
    say(VpGameResumedEvent{"h4", "s9"});
    CHECK(unfinished(model) == "1:h1@s1 3:h2@s1 ");
    CHECK(model.catalogue.areHandsListed());

    link.transactionHandler.send(VPListGamesRequest{false});
    const auto listed = request();
    ask(VPDealRequest{1, 100, {}}, dealt("h5"));
    receive(encodeReply(VPListGamesResponse{{.isSuccess = true}, {{"h2", 3, "s8"}}}, listed.type, listed.requestId));
    CHECK(unfinished(model) == "1:h5@s1 3:h2@s8 "); // the list may be older than the deal
    link.transactionHandler.send(VPDealRequest{1, 100, {}});
    const auto deal = request();
    ask(VPListGamesRequest{false}, {{.isSuccess = true}, {{"h2", 3, "s8"}}});
    CHECK(!model.catalogue.areHandsListed()); // not while there may be one more
    auto reply = dealt("h5");
    reply.isSuccess = true;
    receive(encodeReply(reply, deal.type, deal.requestId));
    CHECK(model.catalogue.areHandsListed());
    say(VpGameAbandonedEvent{"h2", 3});
    CHECK(unfinished(model) == "1:h5@s1 3:h2@ ");
    model.catalogue.purgeIncomplete();
    CHECK(!model.catalogue.areHandsListed()); // or the lobby would take all hands for finished, and forget their held cards
}

TEST_CASE_FIXTURE(Desk, "model: level and experience of one message make one event, in the next frame")
{
    loop.turn();
    std::string heard;
    player.on(AppEvent::PLAYER_CHANGE_LEVEL, owner, [&] { heard += "level "; });
    player.on(AppEvent::PLAYER_CHANGE_BETS, owner, [&] { heard += "bets "; });
    say(PlayerLevelUpEvent{250, 0, 4, {600}, {}, {}, 300});
    CHECK(player.credits() == 1250); // events add, replies set
    CHECK(heard.empty());
    loop.turn();
    CHECK(heard == "level ");
    say(PlayerLevelUpEvent{0, 0, 5, {900}, {}, {500}, 0});
    CHECK(player.playerExperience() == 300);
    say(GameLevelUpEvent{.credits = 50, .gameLevel = 2, .gameId = 1, .gameLevelThresholds = {200, 600}});
    CHECK(player.credits() == 1300);
    CHECK(model.catalogue.byId(1)->playerContext->gameExperience == 200); // at least; the next message says it exactly
    CHECK(player.levelForGame(1) == 2);
    loop.turn();
    say(PlayerUpdatedEvent{.gameId = 1, .gameExperience = 210});
    loop.turn();
    CHECK(heard == "level bets level level ");
    say(GameLevelUpEvent{.gameLevel = 3, .gameId = 1});
    player.begin(AccountTypeId::NOLVAR); // another account: nothing more to tell about this one
    loop.turn();
    CHECK(heard == "level bets level level ");
}

TEST_CASE_FIXTURE(Desk, "model: whoever hears of a level twice still sees his way to the next")
{
    auto& game = *model.catalogue.byId(1)->playerContext;
    game.gameLevelThresholds = {0, 200};
    for (int i = 0; i < 2; ++i) {
        say(GameLevelUpEvent{.gameLevel = 2, .gameId = 1, .gameLevelThresholds = {600}});
        say(PlayerLevelUpEvent{.playerLevel = 4, .playerLevelThresholds = {600}, .playerExperience = 425});
        say(PlayerUpdatedEvent{.gameId = 1, .gameExperience = 300});
    }
    CHECK(levelOf(game) == 2.25);
    CHECK(levelOf(player) == 4.5);
}

TEST_CASE_FIXTURE(Desk, "model: lobby credits and their countdown")
{
    const auto waiting = [&] {
        std::string result;
        for (const auto& game : model.catalogue.games())
            result += std::to_string(game->playerContext->credits) + " ";
        return result;
    };
    ask(HarvestLobbyCreditsRequest{2, 1}, {{}, 1050, 90, -1});
    CHECK(player.credits() == 1050);
    CHECK(waiting() == "50 0 50 ");
    CHECK(player.secondsToCoins() == 90);
    clock.time += 29'600;
    CHECK(player.secondsToCoins() == 60);
    clock.slept = 20'000;
    CHECK(player.secondsToCoins() == 40);
    clock.time += 100'000;
    CHECK(player.secondsToCoins() == 0);

    ExpectedLog other("error=InvalidGameId");
    ask(HarvestLobbyCreditsRequest{-1, 1}, {{false, ServerError::InvalidGameId, {}, {}}, 0, -1, -1});
    CHECK(waiting() == "50 0 50 ");
    ExpectedLog none("error=NoCoinsAvailableToHarvest");
    ask(HarvestLobbyCreditsRequest{-1, 1}, {{false, CGPError::NoCoinsAvailableToHarvest, {}, {}}, 0, -1, -1});
    CHECK(waiting() == "0 0 0 ");
    CHECK(player.credits() == 1050);

    ExpectedLog unknown("a game the API doesn't know about! GameId=99");
    LobbyUpdateEvent update{.credits = 2000, .secondsToCoins = 600};
    update.gamesUpdated = {{.gameId = 3, .credits = 70}, {.gameId = 99, .credits = 1}};
    say(update);
    CHECK(waiting() == "0 0 70 ");
    CHECK(player.credits() == 2000);
    CHECK(player.lobbySpins == -1);
    CHECK(player.secondsToCoins() == 600);
}

TEST_CASE_FIXTURE(Desk, "model: a game keeps its state when an event does not name one")
{
    auto& game = *model.catalogue.byId(1)->playerContext;
    say(GameStateChangedEvent{1, GameState::Preview, 60, 10});
    say(GameStateChangedEvent{1, {}, 90, -1});
    CHECK(game.gameState == GameState::Preview);
    CHECK(game.duration == 90);
    CHECK(game.previewLevelTarget == 10);

    say(GameToggledEvent{1, false});
    login(); // brings fresh data, but does not switch a game on
    CHECK(!model.catalogue.byId(1)->enabled);
    CHECK(game.duration == -1);
}

TEST_CASE_FIXTURE(Desk, "model: a message of the system ends when the server has said, whenever it is looked at")
{
    auto event = accepted();
    event.player->systemMessages = {{.id = 1, .expiration = 5000}, {.id = 2, .expiration = -1}};
    clock.time = 500;
    clock.slept = 200;
    say(event);
    CHECK(model.systemMessages.at(0).expiration == 5700);
    CHECK(model.systemMessages.at(1).expiration == 700);
}

TEST_CASE_FIXTURE(Desk, "model: settings count when they are sent")
{
    link.transactionHandler.send(UpdateConfigurationRequest{.doubleUpEnabled = true, .speed = VPPlaySpeed::Turbo});
    link.transactionHandler.send(
        UpdateConfigurationRequest{.autoHoldBehavior = VPAutoHoldBehavior::AggressiveStrategy, .paytableType = 2});
    CHECK(player.vpConfig.paytableType == 2);
    CHECK(player.vpConfig.speed == VPPlaySpeed::Turbo);
    CHECK(player.vpConfig.doubleUpEnabled);
    CHECK(player.vpConfig.autoHoldBehavior == VPAutoHoldBehavior::AggressiveStrategy);
}

TEST_CASE_FIXTURE(Desk, "model: notifications come, change and go")
{
    NotificationEvent reward;
    reward.type = 5;
    reward.id = "n1";
    reward.title = "A gift";
    reward.details = RewardNotification{.credits = 500, .lobbySpins = 1};
    say(reward);
    REQUIRE(model.notifications.openRewards().size() == 1);
    CHECK(model.notifications.openRewards()[0]->reward()->rewardType() == RewardNotification::LobbySpins);

    reward.cause = NotificationCause::UserAction;
    reward.state = NotificationState::InProgress;
    reward.title.clear();
    say(reward);
    CHECK(model.notifications.openRewards().empty());
    CHECK(model.notifications.byId("n1")->title == "A gift");
    reward.details = RewardNotification{.vpSkinUnlockAnyCount = 2}; // the credits have been paid
    say(reward);
    CHECK(model.notifications.byId("n1")->reward()->credits == -1);
    reward.cause = NotificationCause::AutoReset;
    reward.state = NotificationState::Open;
    reward.details = RewardNotification(); // the server tells only the new state
    say(reward);
    REQUIRE(model.notifications.openRewards().size() == 1);
    CHECK(model.notifications.openRewards()[0]->reward()->vpSkinUnlockAnyCount == 2);
    reward.state = NotificationState::Closed;
    say(reward);
    CHECK(model.notifications.all().empty());

    ExpectedLog gone("isn't cached! type: 5, id: n1");
    say(reward);
    ExpectedLog strange("unsupported Notification type. Type: 99"),
        refused("NotificationEvent does not decode: unsupported type 99");
    reward.type = 99;
    int others = 0;
    link.transactionHandler.on(RECEIVED<NotificationEvent>, owner, [&] { ++others; });
    say(reward);
    CHECK(others == 0);
    auto event = accepted();
    event.notifications = {reward, Notification{.type = Notification::MESSAGE, .id = "n2"}};
    say(event);
    CHECK(model.notifications.all().size() == 1);

    std::string heard;
    player.on(AppEvent::PLAYER_CHANGE_SKINS, owner, [&] { heard += "skins "; });
    ask(RedeemRewardRequest{.notification = "n2", .vpSkin = 2}, {{}, 3000, 150, {3}, {}, -1, 2});
    CHECK(player.credits() == 3000);
    CHECK(player.lobbySpins == 150);
    CHECK(player.vpSkins() == std::vector{2});
    CHECK(model.catalogue.byId(3)->playerContext->gameState == GameState::Unlocked);
    CHECK(heard.empty());
}

TEST_CASE_FIXTURE(Desk, "model: whoever chooses one of two themes keeps the other choice, whether or not the server tells him so")
{
    for (const bool isTold : {false, true}) {
        NotificationEvent gift;
        gift.type = 5;
        gift.id = isTold ? "told" : "untold";
        gift.details = RewardNotification{.vpSkinUnlockAnyCount = 2};
        say(gift);
        link.transactionHandler.send(RedeemRewardRequest{.notification = gift.id, .vpSkin = 2});
        const auto asked = request();
        gift.cause = NotificationCause::UserAction;
        gift.details = RewardNotification{.vpSkinUnlockAnyCount = 1};
        if (isTold)
            say(gift);
        receive(encodeReply(RedeemRewardResponse{{.isSuccess = true}, -1, -1, {}, {}, -1, 2}, asked.type, asked.requestId));
        REQUIRE(model.notifications.byId(gift.id));
        CHECK(model.notifications.byId(gift.id)->reward()->vpSkinUnlockAnyCount == 1);
    }
}

TEST_CASE_FIXTURE(Desk, "model: friends are known by the login, and a game's start tells how they do there")
{
    ExpectedLog expected("a friend that the API doesn't know about! UserId=8");
    ask(VPInitRequest{2}, {{}, 0, {}, {}, GameInitContext{70, 6, {{7, true, 12}, {8, true, 1}}}});
    CHECK(model.catalogue.byId(2)->playerContext->gameExperience == 70);
    CHECK(player.levelForGame(2) == 6); // reached on another device
    CHECK(model.friends.at(0).online);
    CHECK(model.friends.at(0).gameLevels.at(2) == 12);
    login(); // after a lost link, with the game open
    CHECK_FALSE(model.friends.at(0).online);
    CHECK(model.friends.at(0).levelIn(2) == 12);
}
