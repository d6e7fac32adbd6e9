#include "kit/screens.h"
#include "kit/text_keys.h"
#include "lobby/game_tile.h"
#include "lobby/text_keys.h"
#include "main_app.h"
#include "menu/text_keys.h"
#include "page/page_header.h"
#include "page/settings_menu.h"
#include "popups/text_keys.h"
#include "testing/logged.h"

TEST_CASE("shell: Back in the lobby asks first, and ends the app only after a yes")
{
    Main main;
    auto& platform = *main.game.platform;
    const auto& texts = main.game.texts;
    platform.back();
    REQUIRE(main.sees(texts.get(LobbyMessage::CLOSE_CONFIRM_TITLE)));
    platform.back(); // means no
    main.pass();
    CHECK(main.game.popups.isEmpty());
    {
        const auto hold = main.game.popups.hold();
        platform.back();
        platform.back();
    }
    main.pass();
    CHECK(main.game.popups.isEmpty());
    CHECK_FALSE(platform.hasEnded());
    platform.back();
    main.press(texts.get(LobbyMessage::CLOSE_CONFIRM_BTN_YES));
    CHECK(platform.hasEnded());
}

TEST_CASE_FIXTURE(MainWithGame, "shell: who opens a game before the lobby has asked whether he leaves is not asked at the table")
{
    const auto hold = game.popups.hold();
    game.platform->back();
    CHECK_FALSE(game.popups.isEmpty());
    open.open(GameType::VideoPoker, 3);
    table->finishOpening();
    CHECK(state() == "game");
    CHECK(game.popups.isEmpty());
}

TEST_CASE_FIXTURE(MainWithGame, "shell: a game opens behind its loading screen, and the player goes home from it")
{
    const auto hasTablesHeader = [&] { return game.person.find(game.texts.get(HeaderMessage::PAYTABLE)) != nullptr; };
    CHECK(table->header > 0);
    open.open(GameType::VideoPoker, -1);
    CHECK(state() == "lobby");
    open.open(GameType::VideoPoker, 3);
    CHECK(state() == "opening");
    CHECK(open.gameId() == 3);
    CHECK_FALSE(hasTablesHeader()); // the lobby is still seen
    table->finishOpening();
    CHECK(state() == "game");
    CHECK(hasTablesHeader());
    table->dispatch(AppEvent::TWEEN_COINS, table);
    CHECK_FALSE(game.resources.effects.children().empty());
    {
        const ExpectedLog refused("already open"), kept("Cannot close game");
        open.open(GameType::VideoPoker, 4);
        CHECK(table->asked == 3);
        table->isFree = false;
        table->dispatch(GameModule::LEAVE, GameModule::Leave::IfPossible);
        CHECK(state() == "game");
    }
    table->isPlayedOn = true;
    table->dispatch(GameModule::LEAVE, GameModule::Leave::Always);
    CHECK(open.state() == OpenGame::State::Closing);
    CHECK(state() == "game");
    table->isPlayedOn = false;
    open.leave(GameModule::Leave::Always);
    CHECK(state() == "lobby");
    table->isFree = table->isReady = true;
    open.open(GameType::VideoPoker, 3);
    CHECK(state() == "game");
    pass();
    game.platform->back();
    CHECK(state() == "lobby");
    CHECK(open.gameId() == Resources::NOT_IN_GAME);

    open.openOptions();
    CHECK(state() == "lobby");
    open.openOptions(GameType::VideoPoker);
    CHECK(state() == "game");
    CHECK(table->options == 1);
    open.leave();
    CHECK(state() == "lobby");
}

TEST_CASE_FIXTURE(MainWithGame, "shell: a tap on what comes need not wait until what was there has dissolved")
{
    const auto& first = *firstOf<GameTile>(*screen);
    game.model.catalogue.add({.id = first.gameId(), .type = GameType::VideoPoker});
    const auto tile = middleOf(first);
    game.resources.screens.dispatch(Screens::SETTINGS);
    pass();
    game.platform->back();
    game.frames(1);
    CHECK(game.stage.isDissolving());
    game.platform->tap(tile);
    CHECK(state() == "opening");
}

TEST_CASE("shell: the second click of two on a game, or on Home, reaches nothing that has come in its place")
{
    MainWithGame main(FormFactor::Web);
    auto& stage = main.game.stage;
    const auto& tile = *firstOf<GameTile>(*main.screen);
    main.game.model.catalogue.add({.id = tile.gameId(), .type = GameType::VideoPoker});
    main.table->isReady = true;
    bool isPressed = false;
    main.table->add<Box>(760.f, 600.f, 0u).on(TOUCH, main.table->lifetime(), [&](const TouchEvent& event) {
        isPressed |= event.find(TouchPhase::Began) != nullptr;
    });
    const auto clickTwice = [&](const Node& node, const char* leadsTo) {
        const auto place = middleOf(node);
        main.game.platform->tap(place);
        CHECK(main.state() == leadsTo);
        main.game.platform->tap(place);
        main.pass();
    };
    clickTwice(tile, "game");
    CHECK_FALSE(isPressed);
    clickTwice(*buttonsOf(*firstOf<PageHeader>(stage)).back(), "lobby");
    CHECK_FALSE(firstOf<SettingsMenu>(stage));
}

TEST_CASE_FIXTURE(MainWithGame, "shell: a game that does not open, or is not waited for, leaves the player in the lobby")
{
    open.open(GameType::VideoPoker, 3);
    pass();
    game.platform->back();
    CHECK(state() == "lobby");
    CHECK_FALSE(table->done);

    table->isFree = false; // there is no table to keep him
    const ExpectedLog failed("Game failed to open because of this reason: no such table"), unknown("No GameController found");
    open.open(GameType::VideoPoker, 3);
    table->finishOpening({.error = "no such table"});
    CHECK(state() == "lobby");
    CHECK(sees(game.texts.get(LobbyMessage::ERROR_INIT_GAME)));
    open.open(GameType::Slots, 3);
    CHECK(state() == "lobby");
}

TEST_CASE_FIXTURE(MainWithGame, "shell: a log-out ends the open game, even one that can't be closed")
{
    for (const bool isReady : {true, false}) {
        auto& module = latest();
        module.isReady = isReady;
        module.isFree = false;
        const auto stay = screen->lifetime().watch(), play = module.lifetime().watch();
        screen->game().open(GameType::VideoPoker, 3);
        game.frames(1);
        CHECK(screen->game().hasTable() == isReady);
        login.logOut();
        CHECK(stay.expired());
        CHECK(play.expired());
        CHECK(game.windows.children().empty());
        CHECK_FALSE(module.done); // a game that still loaded has been called off
        CHECK(game.popups.isEmpty());
        game.frames(1);
        screen = &game.stage.insert(Node::make<MainScreen>(game.services, login), 1);
    }
}

TEST_CASE_FIXTURE(MainWithGame, "shell: a game may wait until the player has read its rules")
{
    open.open(GameType::VideoPoker, 3);
    bool shown = false;
    table->finishOpening({.show = [&] { shown = true; }});
    CHECK(state() == "waiting");
    pass();
    CHECK_FALSE(shown);
    press(game.texts.get(GameRulesMessage::PLAY_BUTTON));
    CHECK(shown);
    CHECK(state() == "game");
    CHECK(game.resources.settings.number(Setting::rulesViewed(3)) == 1);
}

TEST_CASE_FIXTURE(MainWithGame, "shell: music plays while a game loads its art")
{
    open.open(GameType::VideoPoker, 3);
    std::shared_ptr<SoundController> music; // there is one of each name, and this one loads late
    REQUIRE(game.platform->waitFor([&] { return !!(music = game.resources.audio.play(AppSound::GAME_LOADER_LOOP)); }));
    music->stop();
    table->dispatch(AppEvent::LOADING_START);
    CHECK(music->isPlaying());
    table->finishOpening();
    CHECK_FALSE(music->isPlaying());
}

TEST_CASE_FIXTURE(MainWithGame, "shell: who waits long for a game reads why, and need not wait; the time away does not count")
{
    const auto weak = game.texts.get(PopupMessage::WEAK_CONNECTION);
    open.open(GameType::VideoPoker, 3);
    table->dispatch(AppEvent::LOADING_START);
    game.stage.setRunning(false); // as in the background
    game.platform->pass(20'000);
    game.stage.setRunning(true);
    CHECK_FALSE(sees(weak));
    for (int i = 0; i < 2; ++i) { // Whoever waits on can give it up later.
        game.platform->pass(15'000);
        REQUIRE(sees(weak));
        if (i == 0)
            press(game.texts.get(GeneralUIMessage::BUTTON_CONTINUE));
    }
    press(game.texts.get(GeneralUIMessage::BUTTON_CANCEL));
    CHECK(state() == "lobby");
    CHECK_FALSE(sees(weak));
}

TEST_CASE_FIXTURE(MainWithGame, "shell: developers' commands refuse what makes no sense")
{
    const std::pair<const char*, const char*> cases[]{
        {"setPlayerLevel 0", "Cannot set player level to: 0\n"},
        {"setPlayerLevel 7", "Sending request to set player level to: 7\n"},
        {"setPlayerCredits -1", "Cannot set player credits to: -1\n"},
        {"setPlayerCredits 123456", "Sending request to set player credits to: $1,234\n"},
        {"setGameLevel 5", "Cannot set game level for game ID: -1\n"},
        {"setGameLevel 5,0", "Cannot set game level for game ID: 0\n"},
        {"setGameLevel 5,3", "Sending request to set game level for 3 to: 5\n"},
        {"fakeGameLevel", "Fake game level up pop-up opened.\n"},
        {"fakePlayerLevel", "Fake player level up pop-up opened.\n"},
        {"state", "Current state: disconnected\n"},
        {"state x", "did you mean to use 'q' for copy to clipboard?\nCurrent state: disconnected\n"},
    };
    auto& console = game.resources.console;
    open.open(GameType::VideoPoker, 3); // a game that still opens has no table whose level could be meant
    for (const auto& [line, answer] : cases) {
        console.enter(line);
        CAPTURE(console.messages());
        CHECK(console.messages().ends_with(answer));
    }
    CHECK(sees("$100"));
    game.popups.shown()->remove();
    CHECK(sees("Higher maximum bet"));
}
