#include "kit/art_names.h"
#include "messages/casino/requests.h"
#include "messages/engine/errors.h"
#include "testing/logged.h"
#include "testing/started_game.h"

namespace {
constexpr int THEME = 2;
constexpr std::int64_t CREDITS = 25'000;
const struct Gift {
    std::string name;
    Json parts;
    std::string text; // of its first notice
    bool hasCredits, hasTheme;
} GIFTS[]{
    {"credits", {{"credits", CREDITS}}, "A gift from the house", true, false},
    {"a theme", {{"theme", THEME}}, "A new look for your table", false, true},
    {"both", {{"credits", CREDITS}, {"theme", THEME}}, "A gift from the house", true, true},
    {"credits and a theme that is not offered", {{"credits", CREDITS}, {"theme", 9}}, "A gift from the house", true, false},
};
constexpr auto COMES_AGAIN = "bring it back at your next login.", GONE = "This gift is no longer available.";

// A guest who gets a gift, and closes its notice.
struct GiftedGuest : StartedGame {
    GiftedGuest() { comeIn(); }
    Player& player() { return services().link.model.player; }
    void failReply(const Json& code) { turnSwitch("reply", {{"type", RedeemRewardRequest::MESSAGE_TYPE.id}, {"code", code}}); }
    bool ownsTheme() { return std::ranges::count(player().vpSkins(), THEME) == 1; }
    void closeAll()
    {
        auto& popups = services().popups;
        REQUIRE(until([&] {
            if (!popups.isEmpty())
                platform->back();
            return popups.isEmpty();
        }));
    }
    bool staysAway(std::string_view text)
    {
        platform->waitFor([] { return false; }, 300);
        return !person->sees(text);
    }
    void restart()
    {
        start();
        REQUIRE(until([&] { return player().state() == PlayerState::LoggedIn; }));
        platform->pass(1000);
    }
};

const struct {
    std::string name;
    std::function<void(GiftedGuest&)> happen; // while the notice is shown
} TROUBLES[]{
    {"none", [](GiftedGuest& guest) { guest.platform->back(); }},
    {"the server refuses once",
        [](GiftedGuest& guest) {
            guest.failReply(CGPError::WalletError);
            guest.platform->back();
            CHECK(guest.shows(COMES_AGAIN));
            guest.closeAll();
        }},
    {"the reply is lost",
        [](GiftedGuest& guest) {
            guest.failReply("lost");
            guest.platform->back();
            REQUIRE(guest.until([&] { return guest.services().link.transactionHandler.isHeld(); }));
        }},
    {"the app is killed", [](GiftedGuest&) {}},
    {"he gets the theme in another way",
        [](GiftedGuest& guest) {
            guest.setPlayer({{"theme", THEME}});
            REQUIRE(guest.until([&] { return guest.ownsTheme(); }));
            guest.platform->back();
            CHECK(guest.staysAway("Please note"));
        }},
};
}

TEST_CASE("popups: whatever happens to a gift, the player gets it once, and reads no more of it")
{
    const PossibleLog warnings("WARN "), errors("ERROR ");
    for (const auto& gift : GIFTS)
        for (const auto& trouble : TROUBLES) {
            CAPTURE(gift.name);
            CAPTURE(trouble.name);
            GiftedGuest guest;
            guest.give(gift.parts);
            REQUIRE(guest.shows(gift.text));
            trouble.happen(guest);
            guest.restart();
            guest.closeAll();
            guest.restart();
            CHECK(guest.services().popups.isEmpty());
            CHECK(guest.player().credits() == 100'000 + (gift.hasCredits ? CREDITS : 0));
            CHECK(guest.ownsTheme() == (gift.hasTheme || &trouble == std::end(TROUBLES) - 1));
        }
}

TEST_CASE_FIXTURE(
    GiftedGuest, "popups: a theme that the server will never grant is told of once, one that the player owns not at all")
{
    const PossibleLog warnings("WARN ");
    for (const int refusal : {CGPError::InvalidSkin, CGPError::NotificationNotFound}) {
        give({{"theme", THEME}});
        REQUIRE(shows("A new look for your table"));
        failReply(refusal);
        platform->back();
        CHECK(shows(GONE));
        restart();
        CHECK(services().popups.isEmpty());
    }

    setPlayer({{"theme", THEME}});
    give({{"theme", THEME}});
    CHECK(staysAway("A new look for your table"));
}

TEST_CASE_FIXTURE(GiftedGuest, "popups: who has taken a gift's credits in another window does not read that he gets them later")
{
    give({{"credits", CREDITS}, {"themeChoices", 1}}); // the theme of his choice stays at the server
    REQUIRE(shows("A gift from the house"));
    const RedeemRewardRequest other{.notification = services().link.model.notifications.all().front().id};
    services().resources.server.send(other, services().stage.lifetime(), [](const RedeemRewardResponse&) {});
    REQUIRE(until([&] { return player().credits() == 100'000 + CREDITS; }));
    const auto* notice = services().popups.shown();
    platform->back();
    CHECK(services().popups.shown() != notice); // it closes without a request, since its credits have been taken
}

TEST_CASE("popups: a gift has coins to show while the art of new levels is still on its way")
{
    const PossibleLog missing("kvb_phone_x1_4-0"); // unless the test ends before the game looks for it
    StartedGame game;
    const auto art = game.world.folder.path / "package/assets";
    std::filesystem::remove(art); // the link to all art
    std::filesystem::copy("build/package/assets", art, std::filesystem::copy_options::recursive);
    REQUIRE(std::filesystem::remove(art / "atlases/kvb/phone/kvb_phone_x1_4-0.png"));
    game.comeIn();
    for (const auto coin : {Art::POPUP_CREDITS_COIN1, Art::POPUP_CREDITS_COIN2})
        CHECK(game.services().assets.findTexture(coin));
}
