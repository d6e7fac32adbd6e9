#include "messages/casino/events.h"
#include "messages/casino/gaffe.h"
#include "messages/casino/requests.h"
#include "messages/engine/errors.h"
#include "messages/poker/messages.h"
#include "running.h"
#include <doctest/doctest.h>
#include <limits>

TEST_CASE("practice: a level-up goes one road: in the reply of a collected hand, in events after a lost one")
{
    for (const bool isWon : {true, false}) {
        CAPTURE(isWon);
        RunningServer server;
        Client client(server, "guest"), other(server, "guest");
        server.setPlayer(client.user, {{"level", 5}, {"games", {{"2", 3}}}, {"missing", 10}}); // which a bet of $10 brings
        const std::vector<int> cards = isWon ? std::vector<int>{9, 22, 1, 2, 3} : std::vector<int>{8, 22, 1, 2, 3};
        server.setPlayer(client.user, {{"cards", cards}});
        client.ping();
        other.ping();
        client.events.clear();
        other.events.clear();

        const auto id = client.ask(VPDealRequest{2, 1000, {}}).gameInstanceId;
        client.ask(VPDrawRequest{id, {}, std::vector<int>{0, 1, 2, 3, 4}, {}, {}});
        constexpr std::int64_t PlayerAward = 50'000, GameAward = 7500;
        const std::int64_t balance = 100'000 - 1000 + (isWon ? 1000 : 0) + PlayerAward + GameAward;
        if (isWon) {
            const auto reply = client.ask(VPCompleteGameRequest{id});
            CHECK(reply.credits == balance);
            const auto& update = *reply.casinoContext;
            CHECK(update.playerLevel == 5);
            CHECK(update.credits == PlayerAward);
            CHECK(update.playerLevelThresholds == std::vector<std::int64_t>{5000, 7500});
            CHECK(update.vpBetMultipliers == std::vector<std::int64_t>{25000});
            CHECK(update.gameLevel == 3);
            CHECK(update.gameCoins == GameAward);
            CHECK(update.harvest == 6000);
            CHECK(!client.event<PlayerLevelUpEvent>());
        } else {
            const auto player = client.event<PlayerLevelUpEvent>();
            REQUIRE(player);
            CHECK(player->credits == PlayerAward);
            CHECK(player->vpBetMultipliers == std::vector<std::int64_t>{25000});
            CHECK(client.event<GameLevelUpEvent>()->credits == GameAward);
            const auto update = client.event<PlayerUpdatedEvent>();
            CHECK(update->playerExperience == 5000);
            CHECK(update->credits == balance);
        }
        other.event<PlayerUpdatedEvent>(); // of the bet
        CHECK(other.event<PlayerLevelUpEvent>()->playerLevel == 5);
        CHECK(other.event<PlayerUpdatedEvent>()->credits == balance);
        CHECK(client.ask(PlayerCardRequest{client.user}).games.size() == 1); // no others that he has not played
        client.reconnect(server);
        CHECK(client.welcome.credits == balance);
        CHECK(client.ask(VPDealRequest{2, 25000, {}}).isSuccess); // the new bet
    }
}

TEST_CASE("practice: the tenth level of a game brings a theme of the player's choice, to be redeemed once")
{
    RunningServer server;
    Client client(server, "guest"), other(server, "guest");
    server.setPlayer(client.user, {{"games", {{"1", 10}}}, {"missing", 1}, {"cards", {8, 22, 1, 2, 3}}});
    const auto id = client.ask(VPDealRequest{1, 100, {}}).gameInstanceId;
    client.ask(VPDrawRequest{id, {}, std::vector<int>{0, 1, 2, 3, 4}, {}, {}});

    const auto reward = client.event<NotificationEvent>();
    REQUIRE(reward);
    CHECK(reward->reward()->vpSkinUnlockAnyCount == 1);
    CHECK(reward->session == client.session);
    CHECK(other.event<NotificationEvent>()->session == client.session); // not its own, so it shows no popup
    const auto redeem = [&](int theme) {
        RedeemRewardRequest request;
        request.notification = reward->id;
        request.vpSkin = theme;
        return client.ask(request);
    };
    CHECK(redeem(-1).errodCode == ServerError::MissingProtocolField);
    CHECK(redeem(0).errodCode == CGPError::SkinAlreadyUnlocked);
    CHECK(redeem(9).errodCode == CGPError::InvalidSkin);
    CHECK(redeem(3).vpSkin == 3);
    CHECK(!client.event<NotificationEvent>()); // the reply tells it
    CHECK(other.event<NotificationEvent>()->state == NotificationState::Closed);
    CHECK(other.event<VpSkinUnlockedEvent>()->vpSkins == 3);
    CHECK(redeem(2).errodCode == CGPError::InvalidNotification);
    client.reconnect(server);
    CHECK(client.welcome.player->vpSkins == std::vector<int>{0, 1, 3});
    CHECK(client.welcome.notifications.empty());
}

TEST_CASE("practice: a reward of several themes gives one for each redemption, as long as there are any, and its credits once")
{
    RunningServer server;
    Client client(server, "guest"), other(server, "guest");
    server.give(client.user, {{"themeChoices", 3}, {"credits", 700}});
    const auto reward = client.event<NotificationEvent>();
    REQUIRE(reward);
    RedeemRewardRequest request;
    request.notification = reward->id;
    request.vpSkin = 3;
    CHECK(client.ask(request).credits == 100'700);
    other.event<NotificationEvent>(); // of the gift
    CHECK(other.event<NotificationEvent>()->state == NotificationState::Open);
    client.reconnect(server);
    REQUIRE(client.welcome.notifications.size() == 1);
    CHECK(client.welcome.notifications[0].reward()->vpSkinUnlockAnyCount == 1);
    request.vpSkin = 2;
    CHECK(client.ask(request).credits == -1);
    CHECK(other.event<NotificationEvent>()->state == NotificationState::Closed);
}

TEST_CASE("practice: a round brings the lobby credits that were announced, whatever level is reached meanwhile")
{
    RunningServer server;
    Client client(server, "guest");
    server.turnSwitch("levelUp", {{"player", client.user}, {"game", 2}});
    constexpr std::int64_t Award = 5000;
    CHECK(client.ask(HarvestLobbyCreditsRequest{2, 1}).credits
        == 100'000 + Award + client.welcome.gameList[1].playerContext->credits);
    server.setPlayer(client.user, {{"forward", 600}});
    CHECK(client.event<LobbyUpdateEvent>()->gamesUpdated[1].credits == 5500);
}

TEST_CASE("practice: only developers choose cards, balance and levels")
{
    RunningServer server;
    Client client(server, "guest");
    const std::vector<int> royal{65, 9, 10, 11, 12};
    CHECK(client.ask(VPDealRequest{6, 100, royal}).errodCode == ServerError::InsufficientPermission);
    CHECK(client.ask(GaffePlayerCreditsRequest{5}).errodCode == CGPError::NoGaffePermission);
    CHECK(client.ask(GaffeLevelsRequest{5, -1, -1}).errodCode == CGPError::NoGaffePermission);
    CHECK(client.ask(GaffeRewardNotificationRequest{}).errodCode == CGPError::NoGaffePermission);

    server.setPlayer(client.user, {{"developer", true}});
    CHECK(client.ask(VPDealRequest{1, 100, royal}).errodCode == ServerError::InvalidCard); // no joker in this game
    CHECK(client.ask(VPDealRequest{6, 100, royal}).hand == royal);
    CHECK(client.ask(GaffeLevelsRequest{5, 3, 4}).playerExperience == 5000);
    client.ask(GaffeLevelsRequest{1, -1, -1});
    CHECK(client.ask(GaffeLevelsRequest{10, -1, -1}).vpBetMultipliers == std::vector<std::int64_t>{50000}); // it has the 25000
    CHECK(client.ask(GaffePlayerCreditsRequest{5}).isSuccess);
    client.reconnect(server);
    CHECK(client.welcome.credits == 5);
    CHECK(client.welcome.permissions == std::vector<int>{0, 1, 2});

    constexpr auto Most = std::numeric_limits<std::int64_t>::max();
    client.ask(GaffePlayerCreditsRequest{Most});
    client.ask(GaffeRewardNotificationRequest{.credits = Most});
    CHECK(client.ask(RedeemRewardRequest{client.event<NotificationEvent>()->id}).credits == Most);

    server.settings.developers = {"Ann@Test"}; // capitals do not matter in an address
    server.restartServer();
    for (const std::string name : {"ann@test", "eve@test"}) { // with any e-mail address in the account
        server.web("POST", "/accountService/v1/accounts",
            {{"accountTypeId", 1}, {"externalId", name}, {"emailAddress", "ann@test"}, {"externalPassword", name},
                {"firstName", "Ann"}});
        CHECK(server.login(name)["loginUser"]["permissions"].empty() == (name == "eve@test"));
    }
}
