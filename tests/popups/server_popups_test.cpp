#include "gallery.h"
#include "link/transaction_handler.h"
#include "popups/server_popups.h"
#include "services/other_window.h"
#include "services/settings.h"
#include "testing/logged.h"

namespace {
Notification reward(std::string id, RewardNotification details, std::string session = {})
{
    return {.id = std::move(id), .session = std::move(session), .details = std::move(details)};
}
Notification credits(std::string id, std::int64_t amount = 5'000'000)
{
    return reward(std::move(id), {.credits = amount});
}
Notification invitation(std::string id, std::int64_t amount)
{
    return reward(std::move(id), {.credits = amount, .friendId = 7});
}

template <class Kind> bool is(const Node& popup)
{
    return dynamic_cast<const Kind*>(&popup);
}
constexpr std::pair<const char*, bool (*)(const Node&)> KINDS[]{{"credits", is<PromoCreditsPopup>},
    {"invitation", is<InvitationPopup>}, {"theme", is<ThemePopup>}, {"choice", is<ThemeChoicePopup>},
    {"slots", is<SlotsUnlockPopup>}, {"game", is<GameLevelUpPopup>}, {"player", is<PlayerLevelUpPopup>}};

struct Told {
    Told()
    {
        game.model.player.session = "mine";
        game.model.player.vpSkinsList = {{.id = 2, .title = "Reward.Own.PeacockTitle"}};
        game.load({.images = {game.resources.artFiles.themePicture(2)}});
    }
    void logIn(std::vector<Notification> listed) { notifications.replace(std::move(listed)); }
    std::string seen() { return game.resources.settings.text(Setting::SEEN_NOTIFICATIONS); }
    void closeElsewhere(const std::string& id) { notifications.update({.id = id, .state = NotificationState::Closed}); }

    // All popups, the one that is shown first.
    std::string all()
    {
        std::string names;
        const auto add = [&](const Node& popup) {
            for (const auto& [name, isKind] : KINDS)
                if (isKind(popup))
                    names += names.empty() ? name : std::string(" ") + name;
        };
        if (game.popups.shown())
            add(*game.popups.shown());
        for (const auto& popup : game.popups.waiting())
            add(*popup);
        return names;
    }
    bool shows(std::string_view text)
    {
        game.frames(1);
        return game.person.find(text);
    }

    GameApp game;
    Notifications& notifications = game.model.notifications;
};
}

TEST_CASE_FIXTURE(Told, "popups: each reward has its popups, as it comes or with the login")
{
    const auto level = NotificationSource::RewardSystem;
    const struct {
        Notification notification;
        const char *live, *listed;
    } cases[]{
        {credits("a"), "credits", "credits"},
        {invitation("a", 5000), "invitation", "invitation"},
        {reward("a", {.credits = 5000, .vpSkin = 2}), "credits theme", "credits theme"},
        {reward("a", {.vpSkinUnlockAnyCount = 2}), "theme", "theme"},
        {reward("a", {.source = level, .vpSkinUnlockAnyCount = 2}, "mine"), "choice", ""},
        {reward("a", {.source = level, .vpSkinUnlockAnyCount = 2}, "another"), "", ""},
        {reward("a", {.unlockAnyGameCount = 1, .source = level}), "slots", ""},
        {reward("a", {.unlockAnyGameCount = 1}), "", ""},
        {{.id = "a", .details = PurchaseCompleteNotification{.credits = 5000}}, "", ""},
        {{.type = Notification::MESSAGE, .id = "a"}, "", ""},
    };
    for (const auto& each : cases) {
        CAPTURE(&each - cases);
        {
            const ServerPopups popups(game.resources);
            notifications.add(each.notification);
            CHECK(all() == each.live);
        }
        game.popups.closeAll();
        const ServerPopups popups(game.resources);
        CHECK(all() == each.listed);
        game.popups.closeAll();
        logIn({});
    }
    const ExpectedLog unknown("Rewarded theme is not supported by the current version of the app: 9");
    const ServerPopups popups(game.resources);
    notifications.add(reward("a", {.vpSkin = 9}));
    CHECK(all() == "");
    logIn({invitation("a", 5000), {.type = Notification::MESSAGE, .id = "a"}}); // the later one counts, which is no reward
    CHECK(all() == "");
}

TEST_CASE_FIXTURE(Told, "popups: new levels are told of, whatever their awards, but not those of slot games")
{
    const ServerPopups popups(game.resources);
    game.model.catalogue.add({.id = 3, .type = GameType::VideoPoker});
    game.model.catalogue.add({.id = 101, .type = GameType::Slots});
    auto& server = game.resources.server;
    server.dispatch(
        RECEIVED<GameLevelUpEvent>, {.credits = 800'000'000'000, .gameLevel = 1234, .gameId = 3, .harvest = 700'000'000'000});
    for (const int other : {101, 42})
        server.dispatch(RECEIVED<GameLevelUpEvent>, {.gameLevel = 2, .gameId = other});
    server.dispatch(RECEIVED<PlayerLevelUpEvent>, {.credits = 99, .playerLevel = 12345, .vpBetMultipliers = {500}});
    server.dispatch(RECEIVED<PlayerLevelUpEvent>, {.playerLevel = 6});
    CHECK(all() == "game player player");
    for (const char* text : {"1,234", "$8,000M", "$7,000M"})
        CHECK(shows(text));
    game.platform->pass(PanelPopup::LEVEL_UP_MILLISECONDS);
    for (const char* text : {"12,345", "$0", "Higher maximum bet"})
        CHECK(shows(text));
    game.platform->pass(PanelPopup::LEVEL_UP_MILLISECONDS);
    CHECK(shows("6"));
    CHECK_FALSE(shows("$0"));
    CHECK_FALSE(shows("Higher maximum bet"));
}

TEST_CASE_FIXTURE(Told, "popups: a login that lists a reward again tells of it no second time, nor of one that is gone")
{
    notifications.add(credits("before"));
    {
        const ServerPopups popups(game.resources);
        notifications.add(credits("live"));
        const Notification paid{.id = "paid", .details = PurchaseCompleteNotification{.credits = 500}};
        logIn({paid, credits("before"), credits("live"), invitation("b", 100'000), invitation("c", 200'000),
            invitation("d", 300'000)});
        CHECK(all() == "credits credits invitation");
        logIn({credits("before"), invitation("b", 100'000), invitation("d", 300'000)}); // "live" and "c" were taken elsewhere
        CHECK(all() == "credits invitation");
        closeElsewhere("b");
        CHECK(all() == "credits invitation");
        closeElsewhere("before"); // it is shown: the player has got them
        CHECK(all() == "credits invitation");
        game.back();
        CHECK(shows("$3,000"));
        CHECK_FALSE(shows("+1"));
    }
    notifications.add(credits("nobody is there"));
    CHECK(all() == "invitation");
}

TEST_CASE_FIXTURE(Told, "popups: themes of the player's choice add up while they wait, and lead to the options")
{
    const auto choice = [](std::string id, int themes) {
        return reward(std::move(id), {.source = NotificationSource::RewardSystem, .vpSkinUnlockAnyCount = themes}, "mine");
    };
    const ServerPopups popups(game.resources);
    for (int themes = 1; themes <= 4; ++themes)
        notifications.add(choice(std::to_string(themes), themes));
    CHECK(all() == "choice choice");
    CHECK(shows("Themes to unlock: 1"));
    game.back();
    CHECK(shows("Themes to unlock: 9"));
    closeElsewhere("3"); // too late: he has been told
    std::optional<GameType> asked;
    game.resources.screens.on(Screens::OPTIONS, game.stage.lifetime(), [&](std::optional<GameType> type) { asked = type; });
    game.person.press("UNLOCK NOW");
    CHECK(asked == GameType::VideoPoker);
    CHECK(game.popups.isEmpty());
}

TEST_CASE_FIXTURE(Told, "popups: a theme counts as seen once the server has answered, not when it is silent or the link ends")
{
    const ExpectedLog unseen("RedeemReward failed! error=, errorString=ConnectionLost"); // asked by a popup that has closed
    const auto theme = reward("t", {.vpSkin = 2});
    const ServerPopups popups(game.resources);
    auto& server = game.resources.server;
    server.release();
    logIn({theme});
    game.back();
    game.back();
    game.frames(1);
    CHECK(all() == "theme"); // until the server has answered
    server.hold();
    CHECK(all() == "");
    logIn({theme});
    CHECK(all() == "theme");
    game.back(); // there is nobody to ask
    CHECK(all() == "");

    server.release();
    logIn({theme});
    game.back();
    game.platform->pass(14'000);
    CHECK(all() == "theme");
    game.platform->pass(2000);
    CHECK(all() == "");
    CHECK(seen() == "");
}

TEST_CASE_FIXTURE(Told, "popups: a theme that came with credits is told of, even if the reply is lost that grants both")
{
    const ServerPopups popups(game.resources);
    game.resources.server.release();
    logIn({reward("both", {.credits = 5000, .vpSkin = 2})});
    game.back();
    closeElsewhere("both"); // the server has granted it
    game.resources.server.hold();
    CHECK(all() == "theme");
    game.back();
    CHECK(game.popups.isEmpty());
}

TEST_CASE_FIXTURE(Told, "popups: what the player has seen is told of no second time, here or in another window")
{
    const auto choice = reward("c", {.vpSkinUnlockAnyCount = 2}), theme = reward("t", {.vpSkin = 2});
    const ServerPopups popups(game.resources);
    logIn({choice}); // it asks the server for nothing
    CHECK(all() == "theme");
    game.back();
    CHECK(seen() == "c");
    logIn({choice, theme});
    CHECK(all() == "theme");
    logIn({theme});
    CHECK(seen() == "");

    game.back();
    CHECK(all() == "");
    OtherWindow(game.platform->files()).settings.set(Setting::SEEN_NOTIFICATIONS, "t");
    logIn({theme});
    CHECK(all() == "");
}

TEST_CASE_FIXTURE(Told, "popups: the text of a new theme stands still when the theme's picture comes")
{
    const auto text = gallery::inWords(game.resources, "Reward.Own.ThemeTitle", "Reward.Own.ThemeMessage");
    game.popups.open(Node::make<ThemePopup>(game.resources, text, 3, "t"));
    const auto place = [&] {
        game.stage.validate();
        const auto bounds = game.person.find(text.text)->bounds(game.stage);
        return std::tuple(bounds.x, bounds.y, bounds.height);
    };
    const auto picture = game.resources.artFiles.themePicture(3).name;
    const auto before = place();
    CHECK_FALSE(game.assets.findTexture(picture));
    REQUIRE(game.platform->waitFor([&] { return game.assets.findTexture(picture) != nullptr; }));
    game.frames(1);
    CHECK(place() == before);
}

TEST_CASE_FIXTURE(Told, "popups: with low credits the player goes on for less, or to the store")
{
    int played = 0, bought = 0;
    const auto open = [&] { game.popups.open(Node::make<CreditsLowPopup>(game.resources, [&] { ++played; })); };
    open();
    game.back();
    game.resources.screens.on(Screens::STORE, game.stage.lifetime(), [&] { ++bought; });
    open();
    game.person.press("BUY MORE");
    CHECK(game.popups.isEmpty());
    CHECK(played == 1);
    CHECK(bought == 1);

    game.model.player.setVpBetMultipliers({100});
    open();
    CHECK_FALSE(game.person.sees("PLAY")); // no bet is small enough
    game.person.press("OK");
    CHECK(played == 2);
}
