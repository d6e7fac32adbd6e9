#include "lobby_app.h"
#include "model/preprocessor.h"
#include "services/settings.h"

namespace {
std::string order(const LobbyGames& games)
{
    std::string ids;
    for (const auto& game : games.all())
        ids += std::to_string(game.id);
    return ids;
}
}

TEST_CASE("lobby: the highest level comes first and new games last, or all by their names; the choice is kept")
{
    LobbyApp app;
    auto& settings = app.resources.settings;
    settings.setPlayer(1);
    {
        LobbyGames games(app.resources);
        CHECK(order(games) == "84137562");
        app.game(2).playerContext->gameLevel = 99; // new all the same
        app.game(5).playerContext->gameLevel = app.game(4).playerContext->gameLevel; // equal levels: by name
        app.game(6).playerContext->gameLevel = app.game(4).playerContext->gameLevel;
        app.game(6).playerContext->gameExperience = 51;
        games.setOrder(LobbyGames::Order::ByLevel);
        CHECK(order(games) == "86541372");
        games.setOrder(LobbyGames::Order::ByName);
    }
    LobbyGames games(app.resources);
    CHECK(order(games) == "12534867");
    settings.set(Setting::SORTING_METHOD, 0); // in the page's settings
    app.resources.screens.dispatch(Screens::SORT_CHANGE);
    CHECK(order(games) == "86541372");
    // Older versions may have kept other numbers than 0 and 1.
    for (const auto& [stored, isByName] : {std::pair{3, true}, {-1, true}, {-2, false}, {0, false}}) {
        settings.set(Setting::SORTING_METHOD, stored);
        CHECK((LobbyGames(app.resources).order() == LobbyGames::Order::ByName) == isByName);
    }
}

TEST_CASE("lobby: what the server tells of levels moves the games, unless they stand by their names")
{
    LobbyApp app;
    auto& server = app.resources.server;
    LobbyGames games(app.resources);
    int moves = 0;
    const Lifetime owner;
    games.on(LobbyGames::SORTED, owner, [&] { ++moves; });
    const auto reach = [&](int level) {
        app.game(6).playerContext->gameLevel = level;
        server.dispatch(RECEIVED<GameLevelUpEvent>, GameLevelUpEvent{.gameLevel = level, .gameId = 6});
    };
    reach(5);
    CHECK(moves == 0);
    reach(50);
    CHECK(order(games) == "68413752");
    app.game(4).playerContext->gameLevel = 60;
    server.dispatch(RECEIVED<PlayerUpdatedEvent>, PlayerUpdatedEvent{.credits = 5});
    CHECK(moves == 1);
    server.dispatch(RECEIVED<PlayerUpdatedEvent>, PlayerUpdatedEvent{.gameId = 4, .gameExperience = 60});
    CHECK(order(games) == "46813752");
    games.setOrder(LobbyGames::Order::ByName);
    moves = 0;
    reach(70);
    CHECK(moves == 0);
}

TEST_CASE("lobby: held cards of many old hands are forgotten, but only once the server has listed those that are open")
{
    LobbyApp app;
    auto& resources = app.resources;
    resources.settings.setPlayer(1);
    const LobbyGames games(resources);
    const auto heldAfter = [&](bool isListed) {
        app.model.catalogue.setHandsListed(isListed);
        app.model.player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES);
        return resources.settings.parts(Setting::POKER_HELD).size();
    };
    const auto hold = [&](const std::string& hand) { resources.settings.set(Setting::pokerHeld(hand), "0,3"); };
    hold("hand");
    hold("old");
    CHECK(heldAfter(true) == 2); // another window may play the old one
    for (int i = 0; i < 20; ++i)
        hold(std::to_string(i));
    CHECK(heldAfter(false) == 22);
    CHECK(heldAfter(true) == 1);
}
