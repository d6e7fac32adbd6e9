#include "account/text_keys.h"
#include "lobby/text_keys.h"
#include "main_app.h"
#include "menu/text_keys.h"
#include "platform/sdl_device.h"
#include "shell/other_apps.h"
#include <set>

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
    const auto hold = main.game.popups.hold();
    main.game.popups.open(Node::make<Notice>(main.game.resources, NoticeText{})); // waits unseen
    for (const bool open : {true, false}) {
        platform.window().dispatch(MENU);
        CHECK(isOpen() == open);
    }
    platform.tap(button);
    REQUIRE(isOpen());
    platform.tap(beside);
    CHECK_FALSE(isOpen());

    auto& services = main.game.services;
    for (auto* layer : {&services.windows, &services.entrance, &services.dialogs}) {
        const auto cover = layer->open(Node::make<Node>());
        platform.window().dispatch(MENU);
        CHECK_FALSE(isOpen());
        cover.close();
    }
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
    const auto hold = main.game.popups.hold();
    main.game.popups.open(Node::make<Notice>(main.game.resources, NoticeText{}));
    main.press(main.game.texts.get(MenuMessage::LOG_OUT));
    CHECK_FALSE(main.sees("PLAYING AS GUEST"));
    CHECK_FALSE(main.game.services.entrance.children().empty());
    CHECK(main.game.popups.isEmpty());
}

TEST_CASE("shell: in a page the slots follow at once from the lobby, from a game when its table is closed; no side menu opens")
{
    MainWithGame main(FormFactor::Web);
    auto& page = *main.game.platform->hostPage();
    page.functions["switchGame"] = [&](const std::string&) { return "null"; };
    main.game.platform->window().dispatch(MENU);
    CHECK_FALSE(main.sees(main.game.texts.get(MenuMessage::RATE_APP)));

    const auto slots = main.game.texts.get(HeaderMessage::BUTTON_SLOTS);
    main.open.open(GameType::VideoPoker, 3);
    main.table->finishOpening();
    CHECK(main.state() == "game");
    main.table->isPlayedOn = true;
    main.press(slots);
    CHECK(main.state() == "game");
    CHECK(page.calls.empty());
    main.table->isPlayedOn = false;
    main.press(slots);
    CHECK(main.state() == "lobby");
    const std::string told = R"(switchGame["vtcPoker","vtcSlots"])";
    CHECK(page.calls == std::vector{told});

    main.pass();
    bool isNewLobby = false;
    main.open.on(OpenGame::ENTERED, main.screen->lifetime(), [&] { isNewLobby = true; });
    main.press(main.game.texts.get(LobbyMessage::SWITCH_TO_SLOTS));
    CHECK(page.calls == std::vector{told, told});
    CHECK_FALSE(isNewLobby);
}

TEST_CASE_FIXTURE(MainWithGame, "shell: the side menu knows the way home from a game, but not while a hand is played")
{
    const auto home = [&] { return sees("LOBBY"); };
    game.platform->window().dispatch(MENU);
    CHECK_FALSE(home());
    game.platform->window().dispatch(WHEEL, {{900, 300}, -20}); // to the last entries
    table->isReady = true;
    open.open(GameType::VideoPoker, 3);
    CHECK(home());
    game.resources.screens.dispatch(Screens::ALLOW_HOME, false);
    CHECK_FALSE(home());
    game.resources.screens.dispatch(Screens::ALLOW_HOME, true);
    REQUIRE(home());
    press("LOBBY");
    game.frames(2);
    CHECK_FALSE(game.person.find("RATE US")); // the menu dissolves together with the game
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
        bool launch(const std::string&) override { return false; }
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
