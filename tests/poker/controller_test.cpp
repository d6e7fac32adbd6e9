#include "kit/text_keys.h"
#include "poker/footer/speed_button.h"
#include "poker/options/theme_choices.h"
#include "poker/options/theme_loading_screen.h"
#include "poker/paytable/classic_paytable.h"
#include "poker/paytable/paytable.h"
#include "poker/poker_controller.h"
#include "poker/table/hand.h"
#include "poker/table/level_row.h"
#include "poker/table_art_names.h"
#include "poker/table_sounds.h"
#include "poker/text_keys.h"
#include "popups/text_keys.h"
#include "testing/logged.h"
#include "testing/seat.h"

namespace {
// The module, as the shell uses it.
struct Shell : Seat {
    explicit Shell(FormFactor form = FormFactor::Phone)
        : Seat(form)
    {
        controller.setHeaderHeight(60);
        controller.on(AppEvent::LOADING_START, owner, [this] { ++loads; });
    }
    void open(int gameId = 8)
    {
        result.reset();
        controller.openGame(gameId, [this](const GameModule::OpenResult& opened) {
            result = opened;
            if (opened.error.empty())
                app.stage.insert(controller.take(), 0);
        });
        CHECK_FALSE(result.has_value());
    }
    bool opens(int gameId = 8)
    {
        open(gameId);
        REQUIRE(until([this] { return result.has_value(); }));
        return result->error.empty();
    }
    void close()
    {
        std::optional<bool> closed;
        controller.closeGame([&](bool isClosed) { closed = isClosed; });
        REQUIRE(until([&] { return closed == true; }));
        idle->add(controller.take());
    }
    bool sees(std::string_view text) { return app.person.sees(text); }

    std::unique_ptr<Node> idle = Node::make<Node>();
    ThemeLoader theme{app.resources};
    PokerController& controller = idle->add<PokerController>(app.resources, theme);
    std::optional<GameModule::OpenResult> result;
    int loads = 0; // of whole themes
};

int count(const LoggedLines& log, std::string_view text)
{
    return int(
        std::count_if(log.lines.begin(), log.lines.end(), [text](const auto& line) { return line.find(text) != line.npos; }));
}
}

TEST_CASE_FIXTURE(Shell, "poker: a table opens with its art, and another time without asking for anything again")
{
    const LoggedLines log;
    CHECK(opens());
    CHECK(controller.currentGameId() == 8);
    CHECK(loads == 1);
    app.platform->pass(1500);
    app.platform->picture().save("build/pictures/table-phone.png");
    close();
    CHECK(controller.currentGameId() == Resources::NOT_IN_GAME);
    CHECK(controller.latestGameId() == 8);
    CHECK(app.assets.findTexture(app.resources.artFiles.tableIcon(8).name));
    CHECK(opens());
    CHECK(loads == 1);
    CHECK(count(log, "[==> sending] VPInit\n") == 1);
    CHECK(count(log, "event: 80") == 2); // GameLoad
    CHECK(count(log, "event: 420") == 2); // GameLoadComplete
    CHECK(count(log, "event: 90") == 1); // GameUnload
}

TEST_CASE_FIXTURE(Shell, "poker: whoever does not wait for a table gets none, whenever he leaves")
{
    const auto leaveWhen = [this](const std::function<bool()>& isTime) {
        open();
        REQUIRE(waitFor(isTime));
        if (result)
            return close(); // the server was quicker than this machine, and there is nothing to be left
        controller.cancelOpen();
        until([this] { return !app.resources.loader.isLoading(); });
        ask(VPListGamesRequest{false});
        app.frames(2);
        CHECK_FALSE(result.has_value());
        CHECK(controller.children().empty());
    };
    leaveWhen([this] { return app.resources.loader.isLoading(); }); // the art
    const auto sent = [](const std::string& request) {
        return [request, log = std::make_shared<LoggedLines>()] { return count(*log, "[==> sending] " + request) > 0; };
    };
    leaveWhen(sent("VPInit"));
    const auto hand = ask(VPDealRequest{8, 500, {}}).gameInstanceId;
    leaveWhen(sent("VPGameState"));
    CHECK(opens());
    app.platform->pass(3000);
    CHECK(sees("DRAW")); // the hand has come back
    CHECK(sees("HELD") == !app.resources.settings.text(Setting::pokerHeld(hand)).empty());
}

TEST_CASE_FIXTURE(Shell, "poker: whoever opens a table again before the server has listed his hands finds his hand there")
{
    REQUIRE(opens());
    close();
    ask(VPDealRequest{8, 500, {}});
    auto& monitor = app.services.healthMonitor;
    monitor.reset();
    app.resources.server.pause();
    monitor.start(); // as after a login that has begun a new session
    open();
    app.frames(2);
    app.resources.server.resume();
    REQUIRE(until([this] { return result.has_value(); }));
    app.platform->pass(3000);
    CHECK(sees("DRAW"));
}

TEST_CASE_FIXTURE(Shell, "poker: whoever logs out in the very frame in which the cards have turned hears no more of them")
{
    REQUIRE(opens());
    firstOf<Hand>(app.stage)->on(
        COMPLETE, owner, [this] { app.stage.removeChildren(); }, BEFORE_OTHERS);
    app.person.press("DEAL");
    CHECK(until([this] { return !firstOf<Hand>(app.stage); }));
}

TEST_CASE("poker: a theme whose art can't be had gives way to the first one, and without any art no table opens")
{
    const ExpectedLog missing("Missing: "), again("required texture 'card_back");
    for (const bool hasOthers : {true, false}) {
        Shell shell;
        shell.app.resources.settings.set(Setting::POKER_SKIN_ID, 2);
        std::optional<ExpectedLog> failed;
        if (!hasOthers)
            failed.emplace("too many times");
        shell.world.turnSwitch("rest", {{"path", hasOthers ? "kvb_2_" : "/video-poker/"}, {"status", 500}, {"times", 1000}});
        const ExpectedLog lost("The art of theme 2 can't be had");
        CHECK(shell.opens() == hasOthers);
        CHECK(shell.sees(shell.app.texts.get(PopupMessage::WEAK_CONNECTION)) == hasOthers);
        CHECK(shell.theme.files().theme() == TableTheme::CASINO);
        CHECK(shell.theme.files().wanted().theme == 2); // it may come the next time
    }
}

TEST_CASE_FIXTURE(Shell, "poker: nobody waits for a theme that is no longer offered")
{
    app.resources.settings.set(Setting::POKER_SKIN_ID, 77);
    CHECK(opens());
    CHECK(theme.files().theme() == TableTheme::CASINO);
}

TEST_CASE_FIXTURE(Shell, "poker: no table opens while any of its pictures are missing")
{
    const ExpectedLog missing("Missing: kvb_poker_phone_x1_2"), again("will have to reload");
    world.turnSwitch("rest", {{"path", "kvb_poker_phone_x1_2.png"}, {"status", 500}});
    CHECK(opens());
    CHECK(app.assets.findTexture(TableArt::SUIT_HEART_LARGE));
}

TEST_CASE_FIXTURE(Shell, "poker: wild cards get their stripe, however late it comes")
{
    const ExpectedLog missing("Missing: wild_label");
    world.turnSwitch("rest", {{"path", "wild_label"}, {"status", 500}, {"times", 3}});
    bool isShown = false;
    app.resources.skin.on(RESKIN, owner, [&] { isShown = app.assets.findTexture(theme.files().wildLabel().name) != nullptr; });
    REQUIRE(opens());
    CHECK(until([&] { return isShown; })); // on a slow machine, that is so already
}

TEST_CASE_FIXTURE(Shell, "poker: the game's logo that a bad line has kept away comes to the open table")
{
    const ExpectedLog missing("Missing: video_poker_icon_8");
    world.turnSwitch("rest", {{"path", "video_poker_icon_8"}, {"status", 500}, {"times", 5}});
    const auto place = [this] { // that of the logo between the two meters
        const auto& parts = firstOf<LevelRow>(app.stage)->children();
        return parts.size() == 3 ? std::optional(parts.back()->y()) : std::nullopt;
    };
    REQUIRE(opens());
    REQUIRE(until([&] { return place().has_value(); })); // on a slow machine, it is there already
    const auto late = place();
    close();
    REQUIRE(opens());
    CHECK(place() == late);
}

TEST_CASE_FIXTURE(Shell, "poker: sounds, colours and animations that a bad line has kept away come all the same")
{
    const ExpectedLog missing("Missing: "), again("required texture"), failed("too many times");
    const auto usual = std::exchange(
        AssetSource::decoder, [](std::string_view, AssetKind, Bytes) -> Result<Asset> { return Failure{"cut off"}; });
    CHECK_FALSE(opens());
    AssetSource::decoder = [](std::string_view url, AssetKind kind, Bytes bytes) -> Result<Asset> {
        const bool isExtra = url.find("_animation") != url.npos || url.find(".mp3") != url.npos;
        return isExtra ? Failure{"cut off"} : decode(url, kind, std::move(bytes));
    };
    CHECK(opens()); // it does not wait for these
    CHECK(app.assets.xml(TableFiles::SKIN_FILE));
    CHECK(app.assets.textures(TableArt::PILL_PREFIX).empty());
    AssetSource::decoder = usual;
    CHECK(until([this] {
        return app.resources.audio.play(TableSound::DEAL) && app.resources.audio.play(TableSound::DOUBLE_UP_MUSIC)
            && !app.assets.textures(TableArt::PILL_PREFIX).empty();
    }));
}

TEST_CASE_FIXTURE(Shell, "poker: who held his cards in a way that is no more chooses another one")
{
    const auto& texts = app.texts;
    auto& behaviour = app.model.player.vpConfig.autoHoldBehavior;
    for (const bool isWanted : {false, true}) {
        behaviour = VPAutoHoldBehavior(1);
        REQUIRE(opens());
        CHECK(behaviour == VPAutoHoldBehavior::AggressiveStrategy);
        REQUIRE(sees(texts.get(GameOptionMessage::AUTOHOLD_AUTOSWAP_TITLE)));
        if (isWanted) {
            app.person.press(texts.get(GeneralUIMessage::BUTTON_YES));
            REQUIRE(sees(texts.get(GameOptionMessage::AUTOHOLD_SUBTITLE)));
        }
        app.platform->back(); // means no; in the options, that he keeps what is chosen there
        logIn();
        CHECK(behaviour == (isWanted ? VPAutoHoldBehavior::AggressiveStrategy : VPAutoHoldBehavior::None));
        close();
    }
}

TEST_CASE_FIXTURE(Shell, "poker: what is chosen in the options still counts when the link is lost before or after that")
{
    const auto& behaviour = app.model.player.vpConfig.autoHoldBehavior;
    REQUIRE(behaviour != VPAutoHoldBehavior::None);
    REQUIRE(opens());
    controller.openOptions(TableOptions::Tab::AutoHold);
    app.person.press("Off");
    logIn();
    CHECK(behaviour == VPAutoHoldBehavior::None);
    app.services.healthMonitor.stop();
    app.person.press(app.texts.get(GameOptionMessage::AUTOHOLD_AGGRESSIVE));
    logIn();
    CHECK(behaviour == VPAutoHoldBehavior::AggressiveStrategy);
}

TEST_CASE_FIXTURE(Shell, "poker: a theme whose gift is refused stays locked, and the player is told")
{
    const ExpectedLog refused("RedeemReward failed! ");
    REQUIRE(opens());
    app.model.notifications.add({.id = "gift", .details = RewardNotification{.vpSkinUnlockAnyCount = 2}});
    controller.openOptions(TableOptions::Tab::Themes);
    app.person.press("Peacock"); // The server does not know this gift.
    CHECK(until([this] { return app.person.find(app.texts.get(LobbyMessage::ERROR_COLLECT_CREDITS)); }));
    CHECK_FALSE(ThemeChoices(app.resources, theme.files()).isOwned(2));
}

TEST_CASE("poker: after a login, the open table shows what the player has chosen on another device")
{
    Shell shell(FormFactor::Tablet);
    REQUIRE(shell.opens());
    auto& stage = shell.app.stage;
    const auto speed = [&] {
        shell.app.platform->pass(400);
        return stage.picture(firstOf<SpeedButton>(stage)->bounds(stage)).rgba;
    };
    const auto before = speed();
    shell.ask(UpdateConfigurationRequest{.speed = VPPlaySpeed::Turbo, .paytableType = PaytableChoice::CLASSIC});
    shell.logIn();
    CHECK(speed() != before);
    CHECK(firstOf<ClassicPaytable>(stage));
}

TEST_CASE_FIXTURE(
    Shell, "poker: options that change nothing leave the table as it is, and the shell hears of another theme's art")
{
    REQUIRE(opens());
    int reskins = 0, stops = 0;
    app.resources.skin.on(RESKIN, owner, [&] { ++reskins; });
    controller.on(AppEvent::LOADING_STOP, owner, [&] { ++stops; });
    const auto leaveOptions = [this](TableOptions::Tab tab, std::string_view choice) {
        controller.openOptions(tab);
        app.person.press(app.texts.get(choice));
        app.platform->back();
    };
    leaveOptions(TableOptions::Tab::Paytable, GameOptionMessage::PAYTABLE_DEFAULT);
    CHECK(reskins == 0);
    leaveOptions(TableOptions::Tab::Paytable, GameOptionMessage::PAYTABLE_CLASSIC);
    CHECK(reskins == 1);

    CHECK(loads == 1);
    controller.openOptions(TableOptions::Tab::Themes);
    app.person.press(app.texts.get(GameOptionMessage::SKIN_CLASSIC));
    app.person.press(app.texts.get(GeneralUIMessage::BUTTON_YES));
    CHECK(loads == 2);
    REQUIRE(until([&] { return stops == 1; }));
    CHECK(reskins == 2);
    CHECK(theme.isComplete());
    app.frames(1);
    CHECK(firstOf<Hand>(app.stage));
    CHECK_FALSE(firstOf<ThemeLoadingScreen>(app.stage));

    const ExpectedLog missing("Missing: "), again("will have to reload"), lost("can't be had");
    world.turnSwitch("rest", {{"path", "/video-poker/"}, {"status", 500}, {"times", 1000}});
    app.model.player.addVpSkin(2);
    for (const int stop : {2, 3}) { // he can choose it again, since he does not see it
        controller.openOptions(TableOptions::Tab::Themes);
        app.person.press("Peacock");
        app.person.press(app.texts.get(GeneralUIMessage::BUTTON_YES));
        REQUIRE(until([&] { return stops == stop; }));
        CHECK(sees(app.texts.get(PopupMessage::WEAK_CONNECTION)));
        app.platform->back();
        app.platform->pass(500);
    }
    controller.openOptions(TableOptions::Tab::Rules);
    app.platform->pass(500);
    app.platform->back();
    CHECK_FALSE(firstOf<ThemeLoadingScreen>(app.stage)); // this table does not try again
    close();
    CHECK(opens()); // but the next one does
    CHECK(sees(app.texts.get(PopupMessage::WEAK_CONNECTION)));
    CHECK(theme.files().theme() == TableTheme::CLASSIC);
}

TEST_CASE_FIXTURE(Shell, "poker: another theme brings only what differs, and what it does not use goes")
{
    const auto load = [this](int id) {
        app.resources.settings.set(Setting::POKER_SKIN_ID, id);
        bool isDone = false;
        theme.load(owner, [&](bool isComplete) { isDone = isComplete; });
        REQUIRE(until([&] { return isDone; }));
        std::vector<std::string> names;
        for (const auto& files : {theme.files().atlases(), theme.files().cardAnimation(), theme.files().pillAnimation()})
            for (const auto& file : files) {
                CHECK(app.assets.holdsAtlas(file.name));
                names.push_back(file.name);
            }
        return names;
    };
    const auto first = load(TableTheme::CASINO);
    const auto back = app.assets.texture(TableArt::GAME_BACKGROUND);
    int reskins = 0;
    app.resources.skin.on(RESKIN, owner, [&] { ++reskins; });
    for (const int id : {int(TableTheme::CLASSIC), 2}) {
        {
            app.resources.settings.set(Setting::POKER_SKIN_ID, 3);
            const Lifetime impatient;
            theme.load(impatient, [](bool) {});
        }
        const auto second = load(id);
        CHECK(app.assets.texture(TableArt::GAME_BACKGROUND) != back);
        for (const auto& name : first) {
            const bool isShared = std::find(second.begin(), second.end(), name) != second.end();
            CHECK(app.assets.holdsAtlas(name) == isShared);
        }
        load(TableTheme::CASINO);
    }
    CHECK(reskins == 4);

    const auto before = app.assets.texture(TableArt::GAME_BACKGROUND);
    app.resources.settings.set(Setting::POKER_SKIN_ID, int(TableTheme::CLASSIC));
    {
        const Lifetime impatient;
        theme.load(impatient, [](bool) {});
        REQUIRE(until([&] { return app.assets.texture(TableArt::GAME_BACKGROUND) != before; }));
    }
    app.resources.settings.set(Setting::POKER_SKIN_ID, int(TableTheme::CASINO));
    REQUIRE(until([this] { return !app.resources.loader.isLoading(); }));
    CHECK_FALSE(theme.isComplete()); // some of its pictures are those of the other theme now
    load(TableTheme::CASINO);

    app.resources.settings.set(Setting::POKER_SKIN_ID, 3); // in another window, while the table here is open
    CHECK(app.assets.findTexture(theme.files().cardBack()));
    bool isDone = false;
    theme.load(owner, [&](bool isComplete) { isDone = isComplete; });
    app.assets.setArtScale(2); // a page on a sharper screen
    app.resources.skin.dispatch(RESKIN); // its own art has come
    CHECK(until([&] { return isDone; }));
    CHECK(app.assets.findTexture(TableArt::CARD_FRONT));
    CHECK(until([&] { return app.assets.texture(TableArt::CARD_FRONT)->scale == 2 && theme.isComplete(); }));
}
