#include "lobby/collect_box.h"
#include "lobby_app.h"
#include "messages/engine/errors.h"
#include "model/preprocessor.h"
#include "shell/login.h"
#include "shell/main_screen.h"
#include "shell/test_game.h"
#include "testing/logged.h"
#include "testing/seat.h"

namespace {
// A guest in the lobby. Every game holds credits, and he has reached a level of his own in two of them.
struct Visit : Seat {
    Visit()
    {
        app.services.games[GameType::VideoPoker] = [this] { return Node::make<TestGame>(app.platform->loop()); };
        app.resources.settings.set(Setting::GUEST_WARNING, 1); // he knows what it means to be one
        setPlayer({{"games", {{"1", 21}, {"8", 11}}}});
        app.services.connectionFlow.logOut();
        logIn();
        app.stage.insert(lobbyBackground(app.resources), 0);
        screen = &app.stage.insert(Node::make<MainScreen>(app.services, login), 1);
    }
    std::int64_t balance() const { return app.model.player.credits(); }
    std::int64_t waiting(int game) const { return app.model.catalogue.byId(game)->playerContext->credits; }
    bool sees(std::string_view text) { return app.person.sees(text); }
    void press(std::string_view text) { app.person.press(text); }
    void awaitRound() { setPlayer({{"forward", 600}}); }
    bool isInLobby() const { return screen->game().state() == OpenGame::State::Lobby; }

    Login login{app.services};
    MainScreen* screen = nullptr;
    const std::string collect = app.texts.get(LobbyMessage::COLLECT_CREDITS);
    static constexpr std::string_view COUNTDOWN = "0:00"; // "NEXT BONUS IN\n00:10:00"
};
}

TEST_CASE_FIXTURE(Visit, "lobby: a tap on a tile with credits collects just what it shows, the next one opens the game")
{
    awaitRound(); // which brings more at higher levels
    REQUIRE(until([&] { return waiting(1) == 150'00; }));
    const auto before = balance();
    LoggedLines log;
    press("$150");
    REQUIRE(until([&] { return balance() == before + 150'00; }));
    CHECK_FALSE(app.resources.effects.children().empty()); // coins on their way to the balance
    CHECK(log.contain("CoinCollect"));
    CHECK(isInLobby());
    CHECK_FALSE(sees("$150"));
    CHECK(waiting(8) == 100'00);

    press("21"); // its level
    CHECK(screen->game().gameId() == 1);
    screen->game().leave();
    CHECK(isInLobby());
    CHECK(sees("$100"));
}

TEST_CASE_FIXTURE(Visit, "lobby: the button says what it does and how much there is, then makes room for the countdown")
{
    awaitRound();
    REQUIRE(until([&] { return waiting(1) == 150'00; }));
    const auto before = balance();
    CHECK(sees(collect));
    app.platform->pass(3000);
    CHECK(sees("$550"));
    press("$550");
    REQUIRE(until([&] { return balance() == before + 550'00; }));
    app.frames(1);
    CHECK(app.person.find("00:10:00"));
    app.platform->pass(1000);
    CHECK(sees("00:09:59"));
    app.platform->setActive(false);
    app.platform->setActive(true);
    app.platform->pass(1000);
    CHECK_FALSE(sees("00:09:59"));
    awaitRound();
    REQUIRE(until([&] { return waiting(1) > 0; }));
    CHECK(sees(collect));
}

TEST_CASE_FIXTURE(Visit, "lobby: credits that cannot be had are told of, unless they have been collected already")
{
    const ExpectedLog failed("HarvestLobbyCoins failed!");
    const auto title = app.texts.get(LobbyMessage::ERROR_COLLECT_CREDITS);
    failNext<HarvestLobbyCreditsRequest>(1);
    press(collect);
    REQUIRE(until([&] { return app.person.find(title); }));
    app.back();
    CHECK(waiting(1) > 0);
    app.platform->pass(600); // the button stays bright, since nobody waits any more
    failNext<HarvestLobbyCreditsRequest>(CGPError::NoCoinsAvailableToHarvest);
    press(collect);
    // They are gone only for a moment: the server has kept them, and the game soon asks it again.
    REQUIRE(until([&] { return waiting(1) == 0 && !app.person.find("$50"); }));
    CHECK_FALSE(sees(title));
    CHECK(app.popups.isEmpty());
}

TEST_CASE_FIXTURE(Visit, "lobby: a game whose credits are refused opens with the next tap")
{
    const ExpectedLog failed("HarvestLobbyCoins failed!");
    failNext<HarvestLobbyCreditsRequest>(1, 9);
    const auto isRefused = [&](std::string_view level) {
        press(level);
        const bool isTold = isInLobby() && until([&] { return app.popups.shown() != nullptr; });
        app.back();
        return isTold;
    };
    REQUIRE(isRefused("21"));
    REQUIRE(isRefused("11")); // the other one's credits say nothing about these
    awaitRound();
    REQUIRE(until([&] { return waiting(8) > 50'00; }));
    REQUIRE(isRefused("11")); // nor do the old ones about new ones
    press("11");
    CHECK(screen->game().gameId() == 8);
}

TEST_CASE_FIXTURE(Visit, "lobby: without an answer, nobody reads that his credits couldn't be collected")
{
    const ExpectedLog lost("HarvestLobbyCoins failed! error=, errorString=ConnectionLost");
    auto& server = app.resources.server;
    server.hold();
    press(collect);
    server.giveUp(server.takeOpenRequests());
    CHECK_FALSE(sees(app.texts.get(LobbyMessage::ERROR_COLLECT_CREDITS)));
}

TEST_CASE_FIXTURE(Visit, "lobby: credits that were paid although the answer was a failure come into the balance")
{
    const ExpectedLog failed("HarvestLobbyCoins failed!");
    const auto before = balance();
    ask(HarvestLobbyCreditsRequest{.gameId = 1, .gameType = int(GameType::VideoPoker)});
    const auto paid = balance();
    CHECK(paid > before);
    app.model.player.setCredits(before);
    app.model.catalogue.byId(1)->playerContext->credits = paid - before;
    failNext<HarvestLobbyCreditsRequest>(1);
    press(collect);
    REQUIRE(until([&] { return app.popups.shown() != nullptr; }));
    app.back();
    press(collect);
    CHECK(until([&] { return balance() >= paid; }));
}

TEST_CASE_FIXTURE(Visit, "lobby: over a silent link only the lobby waits, and the credits arrive once")
{
    const ExpectedLog paid("HarvestLobbyCoins failed! error=NoCoinsAvailableToHarvest"); // when it comes again
    const auto before = balance();
    world.turnSwitch("link", {{"player", app.model.player.userId}, {"do", "mute"}});
    const auto& button = *firstOf<ClickButton>(*firstOf<CollectBox>(app.stage));
    press("$50");
    CHECK(button.isEnabled());
    app.platform->pass(600);
    CHECK_FALSE(button.isEnabled()); // the lobby waits
    press("11");
    CHECK(isInLobby());
    CHECK(waiting(8) > 0);
    app.platform->window().dispatch(MENU);
    CHECK(sees("PLAYING AS GUEST"));
    app.platform->window().dispatch(MENU);
    REQUIRE(until([&] { return balance() > before; }));
    CHECK(balance() == before + 50'00);
    CHECK(until([&] { return button.isEnabled(); }));
    press("11");
    CHECK(balance() == before + 50'00);
}

TEST_CASE_FIXTURE(Visit, "lobby: more credits than can be counted are as many as can")
{
    for (auto* game : app.model.catalogue.byType(GameType::VideoPoker))
        game->playerContext->credits = std::numeric_limits<std::int64_t>::max();
    app.model.player.dispatch(AppEvent::PLAYER_RECONNECT);
    app.platform->pass(3000);
    CHECK(sees("$92,233,720,368,547,758"));
}

TEST_CASE_FIXTURE(Visit, "lobby: an answer that comes after the player has opened a game still counts")
{
    const auto before = balance();
    press(collect);
    app.resources.console.enter("load 8");
    CHECK(screen->game().gameId() == 8);
    REQUIRE(until([&] { return balance() == before + 400'00; }));
    CHECK(app.stage.takesTouches());
    screen->game().leave();
    CHECK(sees(COUNTDOWN));
}
