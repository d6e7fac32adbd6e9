#include "messages/casino/events.h"
#include "messages/casino/requests.h"
#include "messages/engine/errors.h"
#include "messages/poker/messages.h"
#include "practice/game/notices.h"
#include "practice/secrets.h"
#include "running.h"
#include "testing/logged.h"
#include <doctest/doctest.h>
#include <filesystem>

namespace {
std::string dealtHand(Client& client, int game = 1, std::int64_t bet = 100)
{
    const auto deal = client.ask(VPDealRequest{game, bet, {}});
    REQUIRE(deal.isSuccess);
    return deal.gameInstanceId;
}
}

TEST_CASE("practice: a request whose reply is lost has been carried out, and does nothing if it comes again")
{
    RunningServer server;
    server.turnSwitch("reply", {{"type", PlayerCardRequest::MESSAGE_TYPE.id}, {"times", -1}}); // no fault at all
    for (int lost : {100, 0, -10, -11, -16, -17, -15}) { // the types of the requests below; none has 100
        CAPTURE(lost);
        Client client(server, "player" + std::to_string(lost));
        server.setPlayer(client.user, {{"developer", true}});
        server.turnSwitch("reply", {{"type", lost}, {"code", "lost"}});
        const auto ask = [&]<class Request>(const Request& request) {
            const auto reply = client.ask(request);
            CHECK(reply.isSuccess == (Request::MESSAGE_TYPE.id != lost));
            if (reply.isSuccess)
                return;
            client.reconnect(server);
            if (lost != VPDealRequest::MESSAGE_TYPE.id) // another deal is another hand
                CHECK(client.ask(request).isRefused());
            lost = 100;
        };
        ask(HarvestLobbyCreditsRequest{-1, 1});
        ask(VPDealRequest{1, 500, std::vector<int>{0, 1, 2, 3, 17}}); // a straight
        const auto id = client.ask(VPListGamesRequest{false}).gameList.at(0).gameInstanceId;
        ask(VPDrawRequest{id, {}, std::vector<int>{0, 1, 2, 3, 4}, {}, {}});
        CHECK(client.ask(VPGameStateRequest{id}).creditsWon == 2000);
        for (const auto& cards : {std::vector{0, 13, 26, 39, 1}, std::vector{1, 2, 3, 4, 5}}) { // a tie, then a win
            ask(VPDoubleUpDealRequest{id, cards});
            ask(VPDoubleUpSelectRequest{id, 1});
        }
        ask(VPCompleteGameRequest{id});
        CHECK(client.ask(PlayerCardRequest{client.user}).games.at(0).doubleUpWins == 1);
        client.reconnect(server);
        CHECK(client.welcome.player->playerExperience == 5);
        CHECK(client.welcome.credits == 100'000 + 8 * 5000 - 500 + 4000);
    }
}

TEST_CASE("practice: a hand belongs to one session, and to whoever asks for it first when that one has ended")
{
    RunningServer server;
    Client phone(server, "guest"), tablet(server, "guest");
    CHECK(tablet.welcome.sessions == 2);
    const auto id = dealtHand(phone, 3);
    CHECK(tablet.ask(VPListGamesRequest{false}).gameList.at(0).session == phone.session);
    CHECK(tablet.ask(VPResumeGameRequest{id}).errodCode == ServerError::SessionStillActive);

    const auto session = phone.session;
    phone.disconnect();
    server.moveClock(80 * SECOND);
    tablet.ping();
    phone.reconnect(server);
    CHECK(phone.session == session);
    CHECK(phone.ask(VPListGamesRequest{false}).gameList.at(0).session == session);

    phone.disconnect();
    server.moveClock(91 * SECOND);
    CHECK(tablet.event<VpGameAbandonedEvent>()->gameInstanceId == id);
    CHECK(tablet.ask(VPListGamesRequest{false}).gameList.at(0).session.empty());
    phone.reconnect(server);
    CHECK(phone.session != session);
    CHECK(phone.ask(VPResumeGameRequest{id}).hand.size() == 5);
    CHECK(tablet.event<VpGameResumedEvent>()->session == phone.session);
    CHECK(tablet.ask(VPDrawRequest{id}).errodCode == ServerError::InvalidGameState);

    Client stranger(server, "stranger");
    CHECK(stranger.ask(VPGameStateRequest{id}).errodCode == ServerError::GameNotInProgress);

    // A third device takes it and leaves it behind.
    Client third(server, "guest");
    phone.disconnect();
    server.moveClock(91 * SECOND);
    third.ask(VPResumeGameRequest{id});
    phone.reconnect(server);
    third.disconnect();
    tablet.ping();
    server.moveClock(91 * SECOND);
    CHECK(phone.event<VpGameAbandonedEvent>().value_or(VpGameAbandonedEvent{}).gameInstanceId == id);
    CHECK(tablet.ask(VPListGamesRequest{false}).gameList.size() == 1);
}

TEST_CASE("practice: whoever was without a network goes on with his hand, unless the server is literal")
{
    const BothManners manners;
    RunningServer server;
    Client before(server, "guest"); // the server hears no end of this link
    const auto id = dealtHand(before);
    server.moveClock(70 * SECOND); // after a minute, clients begin a new session
    Client after(server, "guest");
    CHECK(after.ask(VPResumeGameRequest{id}).isSuccess == !server.settings.isLiteral);
}

TEST_CASE("practice: whatever a player has in hundreds comes in parts, so that nobody waits for it")
{
    RunningServer server;
    Client phone(server, "guest"), tablet(server, "guest");
    server.server.reset();
    const auto change = [&](const auto& work) {
        practice::Database data(server.settings.dataFile);
        practice::Database::Transaction transaction(data);
        work(data);
        transaction.commit();
    };
    const auto sessionKey = practice::digest(phone.session);
    const auto now = server.clock.sinceEpoch();
    change([&](practice::Database& data) {
        for (int i = 0; i < 250; ++i) {
            const auto id = std::to_string(i);
            data.save(practice::NoticeRow{.id = id, .user = phone.user, .type = practice::Notices::Purchase, .credits = 100});
            practice::PlayedHand hand{.id = "open" + id, .user = phone.user, .game = 1, .bet = 100, .session = sessionKey};
            hand.stage = practice::PlayedHand::Drawn;
            data.save(hand);
            hand.id = "closed" + id;
            hand.closedAt = 1;
            data.save(hand);
        }
        data.save(practice::PlayedHand{.id = "lost",
            .user = phone.user,
            .game = 1,
            .session = sessionKey,
            .stage = practice::PlayedHand::Drawn,
            .closedAt = now});
    });
    server.restartServer();
    tablet.reconnect(server);
    CHECK(tablet.welcome.notifications.size() == 100);
    server.moveClock(91 * SECOND); // the phone does not come back
    tablet.ping();
    CHECK(tablet.events.size() == 100);
    CHECK(tablet.ask(VPGameStateRequest{"lost"}).complete);
    CHECK(tablet.ask(VPListGamesRequest{false}).gameList.size() == 250);

    server.moveClock(3600 * SECOND);
    tablet.reconnect(server);
    dealtHand(tablet);
    server.server.reset();
    change([&](practice::Database& data) { CHECK(data.all<practice::PlayedHand>("closedAt > 0").size() == 251 - 100); });
}

TEST_CASE("practice: what time does: silent links close, lobby credits come, tokens end, but a lost hand still answers")
{
    RunningServer server;
    Client client(server, "guest");
    CHECK(client.ask(HarvestLobbyCreditsRequest{-1, 1}).secondsToCoins == 600);
    CHECK(client.ask(HarvestLobbyCreditsRequest{-1, 1}).errodCode == CGPError::NoCoinsAvailableToHarvest);
    for (int i = 0; i < 6; ++i) {
        server.moveClock(100 * SECOND);
        client.ping(); // keeps the link
    }
    const auto round = client.event<LobbyUpdateEvent>();
    REQUIRE(round);
    CHECK(round->gamesUpdated.size() == 8);
    CHECK(round->gamesUpdated[0].credits == 5000);
    CHECK(client.ask(HarvestLobbyCreditsRequest{3, 1}).credits == 100'000 + 9 * 5000);

    server.setPlayer(client.user, {{"cards", {0, 15, 30, 45, 8, 1, 16, 31, 46, 10}}}); // nothing, twice
    const auto id = dealtHand(client);
    CHECK(client.ask(VPDrawRequest{id}).creditsWon == 0);
    CHECK(client.ask(VPGameStateRequest{id}).complete);
    server.moveClock(119 * SECOND);
    client.ping();
    server.moveClock(121 * SECOND);
    CHECK(!client.receive());

    const auto token = server.login("guest")["applicationToken"]["encryptedToken"].get<std::string>();
    server.moveClock(3600 * SECOND);
    CHECK(server.web("GET", "/routerService/v1/gameserver/3", {}, token).first == 401);
    client.reconnect(server);
    CHECK(client.ask(VPGameStateRequest{id}).complete);
}

TEST_CASE("practice: after a disk that was full for a while the rounds of lobby credits go on")
{
    RunningServer server;
    server.settings.lobbySeconds = 60;
    server.restartServer();
    Client client(server, "guest");
    {
        const ExpectedLog fault("Uncaught error");
        const FullDisk full;
        server.moveClock(30 * SECOND);
        server.moveClock(30 * SECOND);
    }
    server.moveClock(30 * SECOND);
    CHECK(client.event<LobbyUpdateEvent>());
}

TEST_CASE("practice: when the server's clock is set back, lobby credits come again, and the countdown starts anew")
{
    RunningServer server;
    server.settings.lobbySeconds = 30;
    server.restartServer();
    server.clock.setAhead = 3600 * SECOND;
    Client client(server, "guest");
    CHECK(client.ask(HarvestLobbyCreditsRequest{-1, 1}).isSuccess);
    server.clock.setAhead = 0;
    server.moveClock(30 * SECOND);
    const auto round = client.event<LobbyUpdateEvent>();
    REQUIRE(round);
    CHECK(round->gamesUpdated[0].credits == 5000);
    server.clock.setAhead = -10 * SECOND;
    server.moveClock(30 * SECOND); // the same round
    CHECK(client.event<LobbyUpdateEvent>().value_or(LobbyUpdateEvent{}).secondsToCoins == 10);
}

TEST_CASE("practice: a server that has ended while the disk was full starts again with all that was saved")
{
    RunningServer server;
    server.newAccount("guest");
    {
        const FullDisk full(std::filesystem::file_size(server.settings.dataFile));
        server.server.reset();
        CHECK_NOTHROW(server.restartServer()); // while it is still full
    }
    server.restartServer();
    CHECK(server.login("guest").contains("loginUser"));
}

TEST_CASE("practice: a hand whose session has ended while the disk was full is offered again")
{
    RunningServer server;
    Client client(server, "guest");
    const auto id = dealtHand(client);
    client.disconnect();
    {
        const ExpectedLog fault("Uncaught error");
        const FullDisk full;
        server.moveClock(91 * SECOND);
    }
    client.reconnect(server);
    const auto hands = client.ask(VPListGamesRequest{false}).gameList;
    REQUIRE(hands.size() == 1);
    CHECK(hands[0].session.empty());
    CHECK(client.ask(VPResumeGameRequest{id}).isSuccess);
    CHECK(client.ask(VPListGamesRequest{false}).gameList.at(0).session == client.session);
}

TEST_CASE("practice: lobby credits that one device has collected are offered on no other")
{
    RunningServer server;
    Client phone(server, "guest"), tablet(server, "guest");
    const auto balance = phone.ask(HarvestLobbyCreditsRequest{3, 1}).credits;
    const auto lobby = tablet.event<LobbyUpdateEvent>();
    REQUIRE(lobby);
    CHECK(lobby->credits == balance);
    for (const auto& game : lobby->gamesUpdated)
        CHECK(game.credits == (game.gameId == 3 ? 0 : 5000));
}

TEST_CASE("practice: a setting of old clients is kept, and nothing that comes with it is lost")
{
    RunningServer server;
    Client client(server, "guest");
    server.setPlayer(client.user, {{"autoHold", 1}});
    client.reconnect(server);
    UpdateConfigurationRequest request;
    request.autoHoldBehavior = client.welcome.player->autoHoldBehavior;
    request.doubleUpEnabled = false;
    CHECK(client.ask(request).isSuccess);
    client.reconnect(server);
    CHECK(static_cast<int>(client.welcome.player->autoHoldBehavior) == 1);
    CHECK(!client.welcome.player->doubleUpEnabled);
}
