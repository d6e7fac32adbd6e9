#include "kit/balance_text.h"
#include "kit/screens.h"
#include "messages/engine/errors.h"
#include "poker/footer/deal_collect_button.h"
#include "poker/footer/win_meter.h"
#include "poker/open_table.h"
#include "poker/paytable/bet_columns.h"
#include "poker/table/hand.h"
#include "poker/table/level_row.h"
#include "poker/table_sounds.h"
#include "poker/text_keys.h"
#include "popups/text_keys.h"
#include "testing/logged.h"
#include "testing/reference.h"
#include "testing/started_game.h"

namespace {
// A table at which the cards are known.
struct OpenedTable : StartedGame {
    explicit OpenedTable(bool isTablet = false)
        : StartedGame(
            {.width = isTablet ? 1024 : 960, .height = isTablet ? 768 : 640, .tablet = isTablet, .arguments = {"--gameId=8"}})
    {
        comeIn();
        REQUIRE(shows("DEAL"));
        setPlayer({{"developer", true}});
    }
    void win()
    {
        services().console.enter("fourOfAKind");
        press("DEAL");
        press("DRAW");
        REQUIRE(shows("COLLECT"));
        platform->pass(1500);
    }
    bool isAtRest()
    {
        platform->picture();
        const int drawn = platform->framesDrawn();
        platform->pass(1000);
        return platform->framesDrawn() == drawn;
    }
};
}

TEST_CASE("table: the first card turns in the frame after the answer, and when nothing moves nothing is drawn")
{
    OpenedTable table;
    auto& platform = *table.platform;
    const Lifetime meanwhile;
    bool hasAllArt = false;
    table.services().loader.whenTried(meanwhile, [&] { hasAllArt = true; });
    REQUIRE(table.until([&] { return hasAllArt && table.isAtRest(); }));
    for (int times = 0; times < 2; ++times) {
        table.services().console.enter("maxBet"); // its meter glows
        CHECK_FALSE(table.isAtRest());
        table.services().link.model.player.dispatch(AppEvent::PLAYER_SELECT_BET, 100);
        CHECK(table.isAtRest());
    }
    const auto firstCard = [&] {
        const auto picture = platform.picture();
        const auto row = picture.rgba.begin() + 350 * picture.width * 4;
        return std::vector<std::uint8_t>(row, row + 195 * 4);
    };
    const auto before = firstCard();
    const LoggedLines log;
    table.person->press("DEAL");
    REQUIRE(platform.waitFor([&] { return log.contain("[<== receiving] VPDeal"); }));
    CHECK(firstCard() == before);
    platform.pass(17);
    CHECK(firstCard() != before);
    REQUIRE(table.shows("DRAW"));
    platform.pass(1000);
    CHECK(table.isAtRest());

    const auto& button = *firstOf<DealCollectButton>(table.services().stage);
    const ExpectedLog drawn("VPDraw failed! error=InvalidGameState"); // when it comes again
    table.turnSwitch("link", {{"player", table.services().link.model.player.userId}, {"do", "mute"}});
    table.person->press("DRAW");
    platform.pass(400);
    CHECK(button.isEnabled());
    platform.pass(200);
    CHECK_FALSE(button.isEnabled()); // the game waits
    CHECK(table.until([&] { return button.isEnabled(); }));
}

TEST_CASE("table: of two taps that hurry the cards, the second neither draws nor takes a bet, and no other tap is lost")
{
    OpenedTable table;
    auto& stage = table.services().stage;
    const auto button = middleOf(*firstOf<DealCollectButton>(stage));
    const auto asks = [&] { // the server
        table.platform->tap(button);
        return !stage.takesTouches();
    };
    table.setPlayer({{"cards", {0, 15, 30, 45, 10, 1, 16, 31, 46, 11}}}); // they win nothing
    for (const auto* next : {"DRAW", "DEAL"}) {
        CHECK(asks());
        REQUIRE(table.until([&] { return stage.takesTouches(); }));
        CHECK_FALSE(asks()); // the cards still turn
        table.platform->pass(50);
        CHECK(table.person->find(next));
        CHECK_FALSE(asks());
        table.platform->tap(middleOf(*firstOf<Hand>(stage))); // "PLAY AGAIN?" has just come there
        CHECK(stage.takesTouches());
        table.platform->pass(300);
    }
    CHECK(asks());
}

TEST_CASE("table: a double tap on its button opens the paytable, and another one shuts it")
{
    OpenedTable table;
    REQUIRE(table.until([&] { return table.isAtRest(); }));
    const auto shut = table.platform->picture().rgba;
    const auto button = table.person->hold("PAYTABLE");
    table.platform->release(button);
    for (const bool opens : {true, false}) {
        table.platform->pass(100);
        table.platform->tap(button);
        table.platform->pass(2000);
        CHECK((table.platform->picture().rgba != shut) == opens);
        table.platform->tap(button);
    }
}

TEST_CASE("table: a collected win falls as the balance rises, both in a second, and coins fly from one to the other")
{
    OpenedTable table;
    table.win();
    table.press("COLLECT");
    auto& platform = *table.platform;
    REQUIRE(platform.waitFor([&] { return !table.services().effects.children().empty(); }));
    const auto amount = [](std::string text) {
        std::erase_if(text, [](char character) { return character < '0' || character > '9'; });
        return std::stoi(text);
    };
    const auto left = [&] { return amount(firstOf<Label>(*firstOf<WinMeter>(table.services().stage))->text()); };
    const auto balance = [&] { return amount(firstOf<BalanceText>(table.services().stage)->text()); };
    CHECK(left() == 1250);
    platform.pass(500);
    CHECK(left() == doctest::Approx(625).epsilon(0.1));
    CHECK(left() + balance() == 2200);
    platform.pass(550);
    CHECK(left() == 0);
    CHECK(balance() == 2200);
    platform.pass(300);
    CHECK(table.services().effects.children().empty());
}

TEST_CASE("table: a win that was not collected waits for its owner")
{
    OpenedTable table;
    table.win();
    const auto& texts = table.services().texts;
    {
        const LoggedLines log;
        table.services().screens.dispatch(Screens::LOG_OUT);
        table.platform->pass(1000);
        CHECK_FALSE(log.contain("[==> sending]"));
        CHECK(log.contain("event: 90")); // the table is gone
    }
    CHECK_FALSE(table.person->find("COLLECT"));
    CHECK(table.services().popups.isEmpty());
    table.press("No, thanks");
    table.platform->pass(400);
    table.services().launched.game = "8";
    table.press(CHOOSE_GUEST);
    REQUIRE(table.shows("COLLECT"));
    CHECK(table.shows(texts.get(HandResultMessage::WON_AMOUNT, {{"WIN", "$1,250"}})));
    table.press("COLLECT");
    CHECK(table.shows("$2,200"));
    CHECK(table.shows("DEAL"));
}

TEST_CASE("table: who comes back to a double-up finds his card picked, or the one that he takes before all have turned")
{
    OpenedTable table;
    table.win();
    auto& stage = table.services().stage;
    auto& console = table.services().console;
    const auto picked = [&] { return firstOf<Hand>(stage)->heldCardIndices(); };
    table.press("DOUBLE IT?");
    REQUIRE(table.shows("REVEAL"));
    console.enter("clickAndHoldCard 1");
    for (const bool takesAnother : {false, true}) {
        table.platform->back();
        REQUIRE(table.until([&] { return !firstOf<Hand>(stage); }));
        table.services().screens.dispatch(Screens::GAME, {GameType::VideoPoker, 8});
        REQUIRE(table.until([&] { return firstOf<Hand>(stage) != nullptr; }));
        const auto& round = firstOf<OpenTable>(stage)->round();
        CHECK_FALSE(round.canPress());
        if (takesAnother)
            console.enter("clickAndHoldCard 2");
        table.platform->pass(2000);
        CHECK(picked() == std::vector{takesAnother ? 2 : 1});
        CHECK(round.canPress());
    }
}

TEST_CASE("table: a double-up leaves no words, no music and no lit win behind, and the next win can be doubled, too")
{
    OpenedTable table(true);
    table.services().link.model.player.vpConfig.cardFlipAfterLose = true;
    const auto litRows = [&] {
        const auto rows = buttonsOf(table.services().stage);
        return std::count_if(rows.begin(), rows.end(), [](const Button* row) { return row->isSelected(); });
    };
    table.win();
    CHECK(litRows() == 1);
    auto music = table.services().audio.play(TableSound::DOUBLE_UP_MUSIC); // there is one of each name
    REQUIRE(table.until(
        [&] { return music || (music = table.services().audio.play(TableSound::DOUBLE_UP_MUSIC)); })); // it loads late
    music->stop();
    table.services().console.enter("gaffe 12,0,1,2,3");
    table.press("DOUBLE IT?");
    REQUIRE(table.platform->waitFor([&] { return table.person->find("REVEAL"); }));
    CHECK(table.services().stage.isDissolving()); // logo, meters and footer change softly
    CHECK(table.person->find("DOUBLE YOUR WINNINGS"));
    CHECK(music->isPlaying());
    table.platform->setActive(false);
    const auto heard = music->position();
    table.platform->pass(100);
    CHECK(music->position() == heard);
    Console console;
    Settings(table.platform->files(), table.services().app, console).set(Setting::VOLUME_MUSIC, 0); // in another window
    table.platform->setActive(true);
    table.platform->pass(100);
    CHECK(music->position() == doctest::Approx(heard + 100).epsilon(0.01));
    CHECK(music->globalTransform().volume == 0);
    table.services().console.enter("clickAndHoldCard 1");
    table.press("REVEAL");
    REQUIRE(table.shows(table.services().texts.get(HandResultMessage::LOSE)));
    table.platform->pass(15'000);
    CHECK_FALSE(table.person->find("DOUBLE YOUR WINNINGS"));
    CHECK(litRows() == 0);
    CHECK_FALSE(music->isPlaying());

    table.win();
    table.services().console.enter("gaffe 1,2,3,4,5");
    table.press("DOUBLE IT?");
    REQUIRE(table.shows("REVEAL"));
    table.services().console.enter("clickAndHoldCard 1");
    table.press("REVEAL");
    table.press("COLLECT");
    REQUIRE(table.shows("DEAL"));
    CHECK_FALSE(table.person->find("DOUBLE YOUR WINNINGS"));
    CHECK_FALSE(music->isPlaying());

    table.services().link.model.player.vpConfig.doubleUpEnabled = false; // a win collects itself, and is seen until the next hand
    table.services().console.enter("fourOfAKind");
    table.press("DEAL");
    table.press("DRAW");
    REQUIRE(table.shows("DEAL"));
    const auto& hand = *firstOf<Hand>(table.services().stage);
    CHECK(litRows() == 1);
    CHECK_FALSE(hand.highlightedIds().empty());
    table.services().console.enter("gaffe 0,15,30,45,21");
    table.press("DEAL");
    REQUIRE(table.shows("DRAW"));
    CHECK(litRows() == 0);
    CHECK(hand.highlightedIds().empty());
}

TEST_CASE("table: whoever chooses another theme in a double-up hears the music of that theme")
{
    OpenedTable table;
    auto& services = table.services();
    std::shared_ptr<SoundController> music;
    REQUIRE(table.until([&] { return music || (music = services.audio.play(TableSound::DOUBLE_UP_MUSIC)); })); // it loads late
    music->stop();
    table.win();
    table.press("DOUBLE IT?");
    REQUIRE(table.shows("REVEAL"));
    const auto length = music->length();
    services.screens.dispatch(Screens::OPTIONS, {});
    table.press("Classic Poker");
    table.press("Yes");
    CHECK(table.until([&] { return music->isPlaying() && music->length() != length; }));
}

TEST_CASE("table: who can't pay his bet plays for less, and the whole hand shows for how much")
{
    OpenedTable table;
    table.setPlayer({{"balance", 2500}});
    REQUIRE(table.shows("$25"));
    const ExpectedLog refused("VPDeal failed! error=InsufficientCredits");
    table.press("DEAL");
    REQUIRE(table.shows(table.services().texts.get(PopupMessage::CREDITS_TEXT)));
    table.platform->picture().save("build/pictures/credits-low.png");
    table.platform->pass(500);
    table.platform->back();
    CHECK(table.shows("$25"));
    table.press("DEAL");
    REQUIRE(table.shows("DRAW"));
    CHECK(table.person->find("$25"));
}

TEST_CASE("table: pictures of a hand and of a double-up")
{
    for (const bool isTablet : {false, true}) {
        OpenedTable table(isTablet);
        const std::string form = isTablet ? "tablet" : "phone";
        table.services().console.enter("fullHouse");
        table.press("DEAL");
        REQUIRE(table.shows("DRAW"));
        table.platform->pass(2000);
        CHECK(looksAsBefore(table.platform->picture(), "table-dealt-" + form));
        table.press("DRAW");
        REQUIRE(table.shows("COLLECT"));
        table.platform->pass(1500);
        table.platform->picture().save("build/pictures/table-won-" + form + ".png"); // the offer pulses
        table.services().console.enter("gaffe 1,2,3,4,5");
        table.press("DOUBLE IT?");
        REQUIRE(table.shows("REVEAL"));
        table.platform->pass(2000);
        CHECK(looksAsBefore(table.platform->picture(), "table-double-" + form));
    }
}

TEST_CASE("table: on a tablet the logo stands free above the classic paytable, also where that is long")
{
    StartedGame game({.width = 1024, .height = 768, .tablet = true});
    game.comeIn();
    game.services().settings.set(Setting::POKER_SKIN_ID, TableTheme::CLASSIC);
    constexpr int DoubleDoubleBonusPoker = 4; // thirteen rows
    game.services().screens.dispatch(Screens::GAME, {GameType::VideoPoker, DoubleDoubleBonusPoker});
    REQUIRE(game.shows("DEAL"));
    const auto& stage = game.services().stage;
    const auto& logo = *firstOf<LevelRow>(stage)->children().back();
    const auto& frame = *firstOf<BetColumns>(stage)->children().front();
    CHECK(logo.bounds(stage).bottom() <= frame.bounds(stage).y);
}
