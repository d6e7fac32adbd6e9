#include "account/text_keys.h"
#include "kit/backdrops.h"
#include "kit/text_keys.h"
#include "lobby/text_keys.h"
#include "menu/text_keys.h"
#include "platform/sdl_device.h"
#include "shell/centre.h"
#include "shell/login.h"
#include "shell/main_screen.h"
#include "shell/other_apps.h"
#include "test_game.h"
#include "testing/game_app.h"
#include "testing/logged.h"
#include <set>

namespace {
// The main screen, without a server behind it.
struct Main {
    explicit Main(FormFactor form = FormFactor::Phone, const std::function<void(Services&)>& prepare = {})
        : game(form)
    {
        if (prepare)
            prepare(game.services);
        game.model.player.begin(AccountTypeId::NOLVAR);
        game.model.player.setCredits(128'450'000);
        game.stage.insert(lobbyBackground(game.resources), 0);
        screen = &game.stage.insert(Node::make<MainScreen>(game.services, login), 1);
        game.frames(1);
    }
    bool sees(std::string_view text) { return game.person.sees(text); }
    void press(std::string_view text) { game.person.press(text); }
    void pass() { game.platform->pass(400); } // longer than a drawer moves

    GameApp game;
    Login login{game.services};
    MainScreen* screen = nullptr;
};
}

TEST_CASE("shell: the side menu opens by its button and key, and closes by them, by Back and by a tap beside it")
{
    Main main;
    auto& platform = *main.game.platform;
    const auto isOpen = [&] { return main.sees("PLAYING AS GUEST"); };
    Point button; // the upper right one of those that a finger can reach
    for (const auto* candidate : buttonsOf(*main.screen))
        if (const auto place = middleOf(*candidate);
            main.game.stage.hit(place) && candidate->contains(*main.game.stage.hit(place)))
            button = place.x - place.y > button.x - button.y ? place : button;
    const auto beside = Point{button.x / 10, button.y * 10};
    CHECK_FALSE(isOpen());
    platform.tap(button);
    CHECK(isOpen());
    platform.back();
    CHECK_FALSE(isOpen());
    for (const bool open : {true, false}) {
        platform.window().dispatch(MENU);
        CHECK(isOpen() == open);
    }
    platform.tap(button);
    REQUIRE(isOpen());
    platform.tap(beside);
    CHECK_FALSE(isOpen());

    main.game.windows.add<Node>(); // such as a login
    platform.window().dispatch(MENU);
    CHECK_FALSE(isOpen());
}

TEST_CASE("shell: a double tap in the side menu leads to one screen, and reaches nothing below the menu")
{
    Main main;
    int asked = 0;
    main.game.resources.screens.on(Screens::RATE_APP, main.screen->lifetime(), [&] { ++asked; });
    main.game.platform->window().dispatch(MENU);
    const auto place = main.game.person.hold("RATE US");
    main.game.platform->release(place);
    for (int i = 0; i < 3; ++i) {
        main.game.platform->tap(place);
        main.game.frames(3);
    }
    CHECK(asked == 1);
}

TEST_CASE("shell: the side menu greets who has an account of his own, and lets him change its password")
{
    Main main;
    main.game.platform->window().dispatch(MENU);
    CHECK_FALSE(main.sees("CHANGE PASSWORD"));
    auto& identity = main.game.resources.identity;
    identity.email = "ann@example.com";
    identity.firstName = "Ann";
    identity.lastName = "Smith";
    main.game.model.player.dispatch(AppEvent::PLAYER_RECONNECT);
    main.pass();
    CHECK(main.sees(main.game.texts.get(MenuMessage::LOGGED_IN, {{"USER_NAME", "ANN S."}})));
    main.game.platform->picture().save("build/pictures/menu-account.png");
    main.press("CHANGE PASSWORD");
    CHECK(main.sees(main.game.texts.get(LoginMessage::NOLVAR_CHANGEPW_PW_NEW_CONFIRM)));
}

TEST_CASE("shell: every entry of the side menu leads somewhere, and closes the menu")
{
    Main main(FormFactor::Tablet);
    auto& game = main.game;
    game.resources.identity.email = "ann@example.com";
    game.model.player.dispatch(AppEvent::PLAYER_RECONNECT);
    const auto& opened = game.platform->device().opened;
    const struct {
        const char *text, *leadsTo; // a text there, or an address
    } entries[]{{"SETTINGS", "Notifications"}, {"CHANGE PASSWORD", "Repeat new password"}, {"HELP", "Write to us"},
        {"KIVOBAY SLOTS", "https://apps.kvb.example/slots"}, {"VANTO SLOTS", "https://apps.vtc.example/slots"},
        {"VANTO POKER", "https://apps.vtc.example/poker"}, {"RATE US", "https://apps.kvb.example/poker"}};
    for (const auto& entry : entries) {
        CAPTURE(entry.text);
        game.platform->window().dispatch(MENU);
        main.press(entry.text);
        main.pass();
        CHECK_FALSE(game.person.find("RATE US"));
        if (std::string_view(entry.leadsTo).find("://") != std::string_view::npos) {
            CHECK(opened.back() == entry.leadsTo);
        } else {
            CHECK(main.sees(entry.leadsTo));
            game.platform->back();
            main.pass();
        }
    }
    for (const auto& command : {Screens::SETTINGS, Screens::HELP}) // two quick taps
        game.resources.screens.dispatch(command);
    main.pass();
    CHECK(game.windows.children().size() == 1);
}

TEST_CASE("shell: who logs out from the side menu takes all that is his with him, and may choose another account")
{
    Main main;
    main.game.platform->window().dispatch(MENU);
    const auto counting = main.game.popups.hold();
    main.game.popups.open(Node::make<Notice>(main.game.resources, NoticeText{}));
    main.press(main.game.texts.get(MenuMessage::LOG_OUT));
    CHECK_FALSE(main.sees("PLAYING AS GUEST"));
    CHECK_FALSE(main.game.services.entrance.children().empty());
    CHECK(main.game.popups.isEmpty());
}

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
        const auto counting = main.game.popups.hold();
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

namespace {
struct MainWithGame : Main {
    explicit MainWithGame(FormFactor form = FormFactor::Phone)
        : Main(form, [](Services& services) {
            services.games[GameType::VideoPoker] = [&loop = services.platform.loop()] { return Node::make<TestGame>(loop); };
        })
    {
        auto& game3 = game.model.catalogue.add({.id = 3, .type = GameType::VideoPoker});
        game3.addIncomplete({"first", 3});
        game3.addIncomplete({"second", 3});
    }
    std::string state()
    {
        game.frames(1);
        static constexpr const char* NAMES[]{"lobby", "opening", "waiting", "game", "closing"};
        CHECK(!table->stage() == !open.hasTable());
        return NAMES[int(open.state())];
    }

    TestGame& latest() const { return static_cast<TestGame&>(*screen->game().modules().byType(GameType::VideoPoker)); }

    OpenGame& open = screen->game();
    TestGame* const table = &latest();
};
}

TEST_CASE_FIXTURE(MainWithGame, "shell: a game opens behind its loading screen, and the player goes home from it")
{
    CHECK(table->header > 0);
    open.open(GameType::VideoPoker, -1);
    CHECK(state() == "lobby");
    open.open(GameType::VideoPoker, 3);
    CHECK(state() == "opening");
    CHECK(table->unfinished == "first");
    CHECK(game.resources.gameId == 3);
    table->finish();
    CHECK(state() == "game");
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
    game.platform->back();
    CHECK(state() == "lobby");
    CHECK(game.resources.gameId == Resources::NOT_IN_GAME);

    open.openOptions();
    CHECK(state() == "lobby");
    open.openOptions(GameType::VideoPoker);
    CHECK(state() == "game");
    CHECK(table->options == 1);
    open.leave();
    CHECK(state() == "lobby");
}

TEST_CASE("shell: in a page the header leads to the slots once the table is closed, and no side menu opens")
{
    MainWithGame main(FormFactor::Web);
    auto& page = *main.game.platform->hostPage();
    page.functions["switchGame"] = [&](const std::string&) { return "null"; };
    main.game.platform->window().dispatch(MENU);
    CHECK_FALSE(main.sees(main.game.texts.get(MenuMessage::RATE_APP)));

    const auto slots = main.game.texts.get(HeaderMessage::BUTTON_SLOTS);
    main.open.open(GameType::VideoPoker, 3);
    main.table->finish();
    CHECK(main.state() == "game");
    main.table->isPlayedOn = true;
    main.press(slots);
    CHECK(main.state() == "game");
    CHECK(page.calls.empty());
    main.table->isPlayedOn = false;
    main.press(slots);
    CHECK(main.state() == "lobby");
    CHECK(page.calls == std::vector<std::string>{R"(switchGame["vtcPoker","vtcSlots"])"});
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
    table->finish({.error = "no such table"});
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
        CHECK(game.resources.gameId == Resources::NOT_IN_GAME);
        if (!isReady)
            module.done({.error = "too late"}); // nobody is told
        CHECK(game.popups.isEmpty());
        game.frames(1);
        screen = &game.stage.insert(Node::make<MainScreen>(game.services, login), 1);
    }
}

TEST_CASE_FIXTURE(MainWithGame, "shell: a game may wait until the player has read its rules")
{
    open.open(GameType::VideoPoker, 3);
    bool shown = false;
    table->finish({.show = [&] { shown = true; }});
    CHECK(state() == "waiting");
    pass();
    CHECK_FALSE(shown);
    press(game.texts.get(GameRulesMessage::PLAY_BUTTON));
    CHECK(shown);
    CHECK(state() == "game");
    CHECK(game.resources.settings.number(Setting::rulesViewed(3)) == 1);
}

TEST_CASE_FIXTURE(MainWithGame, "shell: music plays while a game loads its art, though not in the background")
{
    const auto startsWhen = [&](auto happens) {
        const LoggedLines log(LogLevel::Info);
        happens();
        return log.contain("Play sound 'Transitions/GameLoaderLoop.mp3'");
    };
    const auto leaveAndReturn = [&] {
        game.platform->setActive(false);
        game.platform->setActive(true);
    };
    open.open(GameType::VideoPoker, 3);
    CHECK(startsWhen([&] { table->dispatch(AppEvent::LOADING_START); }));
    CHECK(startsWhen(leaveAndReturn));
    table->finish();
    CHECK_FALSE(startsWhen(leaveAndReturn));
}

TEST_CASE_FIXTURE(MainWithGame, "shell: developers' commands refuse what makes no sense")
{
    const std::pair<const char*, const char*> cases[]{
        {"setPlayerLevel 0", "Cannot set player level to: 0\n"},
        {"setPlayerLevel 7", "Sending request to set player level to: 7\n"},
        {"setPlayerCredits -1", "Cannot set player credits to: -1\n"},
        {"setPlayerCredits 123456", "Sending request to set player credits to: $1,234\n"},
        {"setGameLevel 5", "Cannot set game level for game ID: -1\n"},
        {"setGameLevel 5,3", "Sending request to set game level for 3 to: 5\n"},
        {"fakeGameLevel", "Fake game level up pop-up opened.\n"},
        {"fakePlayerLevel", "Fake player level up pop-up opened.\n"},
        {"state", "Current state: disconnected\n"},
        {"state x", "did you mean to use 'q' for copy to clipboard?\nCurrent state: disconnected\n"},
    };
    auto& console = game.resources.console;
    for (const auto& [line, answer] : cases) {
        console.enter(line);
        CAPTURE(console.messages());
        CHECK(console.messages().ends_with(answer));
    }
    CHECK(sees("$100"));
    game.popups.shown()->remove();
    CHECK(sees("Higher maximum bet"));
}

TEST_CASE_FIXTURE(MainWithGame, "shell: the side menu knows the way home from a game, but not while a hand is played")
{
    const auto home = [&] { return sees("LOBBY"); };
    game.platform->window().dispatch(MENU);
    CHECK_FALSE(home());
    table->isReady = true;
    open.open(GameType::VideoPoker, 3);
    CHECK(home());
    game.resources.screens.dispatch(Screens::ALLOW_HOME, false);
    CHECK_FALSE(home());
    game.resources.screens.dispatch(Screens::ALLOW_HOME, true);
    REQUIRE(home());
    press("LOBBY");
    CHECK_FALSE(home());
    CHECK(state() == "lobby");
}

TEST_CASE("shell: another app is opened by its own address, or in the store where it is not installed")
{
    struct Phone final : SdlDevice {
        using SdlDevice::SdlDevice;
        std::string systemName() const override { return {}; }
        std::string systemVersion() const override { return {}; }
        std::uint64_t memoryUsed() const override { return 0; }
        std::uint64_t memoryTotal() const override { return 0; }
        bool openAddress(const std::string& address) override
        {
            const auto scheme = address.substr(0, address.find(':'));
            CHECK(allowed.contains(scheme));
            if (scheme != "https" && scheme != installed)
                return false;
            opened = address;
            return true;
        }
        void allowScheme(std::string scheme) override { allowed.insert(std::move(scheme)); }
        std::set<std::string> allowed;
        std::string installed, opened;
    };
    GameApp game;
    Phone phone(game.platform->files(), {});
    const auto& config = game.services.config;
    allowOtherApps(phone, config);
    CHECK(phone.allowed == std::set<std::string>{"https", "kvbpoker", "kvbslots", "vtcpoker", "vtcslots"});
    switchToApp(phone, config.edition(Edition::VTC).slots);
    CHECK(phone.opened == "https://apps.vtc.example/slots");
    phone.installed = "vtcslots";
    switchToApp(phone, config.edition(Edition::VTC).slots);
    CHECK(phone.opened == "vtcslots://loadApp");
}

TEST_CASE("shell: pictures of the side menu")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet}) {
        Main main(form);
        main.game.platform->window().dispatch(MENU);
        CHECK(main.sees("KIVOBAY SLOTS"));
        main.game.platform->picture().save(
            form == FormFactor::Phone ? "build/pictures/menu-phone.png" : "build/pictures/menu-tablet.png");
    }
}
