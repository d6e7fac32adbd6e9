#include "core/console.h"
#include "poker/table/hand.h"
#include "poker/table_events.h"
#include "poker/text_keys.h"
#include "poker/timeline.h"
#include "testing/logged.h"
#include "testing/table_app.h"

namespace {
using Held = Hand::Held;
using Pays = Hand::Pays;
const std::vector<int> CARDS{37, 50, 2, 11, 24};

// A hand that has been laid face down.
struct Table : TableApp {
    explicit Table(FormFactor form = FormFactor::Phone)
        : TableApp(form)
    {
        hand.on(COMPLETE, hand.lifetime(), [this] { timeline.add("complete"); });
        hand.on(CLOSE, hand.lifetime(), [this] { timeline.add("close"); });
        hand.on(HELD_CHANGE, hand.lifetime(), [this] { ++changes; });
        hand.on(DEAL_OR_DRAW, hand.lifetime(), [this] { timeline.add("deal or draw"); });
        hand.setPosition(10, 222);
        frames(120);
        timeline.start();
    }
    Point middle(int slot) const { return {100 + 190.f * float(slot), 350}; } // of a phone's card
    void deal()
    {
        hand.setHand(CARDS, Held::Released, Pays::No);
        frames(130);
        hand.setHoldable(true);
        timeline.start();
    }

    Hand& hand = stage.insert(Node::make<Hand>(look, stage.stageSize().width - 20), 0);
    Timeline timeline{platform->loop().clock()};
    int changes = 0;
};
}

TEST_CASE("poker: cards start one after the other, each with its sound, and one end comes when all have turned")
{
    using enum VPPlaySpeed;
    struct Case {
        std::string what;
        VPPlaySpeed speed;
        std::function<void(Table&)> act;
        std::string timeline;
    };
    const auto deal = [](Table& t) { t.hand.setHand(CARDS, Held::Released, Pays::No); };
    const auto draw = [](std::vector<int> held) {
        return [held](Table& t) {
            t.hand.setHand(CARDS, Held::Released, Pays::No);
            t.hand.forceComplete();
            t.frames(1);
            t.hand.setAutoHoldIndices(held);
            t.timeline.start();
            t.hand.setHand({37, 0, 2, 1, 24}, Held::Kept, Pays::No);
        };
    };
    const auto pick = [](int chosen) {
        return [chosen](Table& t) {
            t.hand.setDoubleUp(7);
            t.frames(150);
            t.timeline.start();
            t.hand.setDoubleUp(Card::NONE, {1, 2, 3, 4}, Pays::No, chosen);
        };
    };
    const Case cases[]{
        {"deal", Normal, deal,
            "0 Card180Flip1, 200 Card180Flip2, 400 Card180Flip3, 600 Card180Flip4, 800 Card180Flip5, 1000 complete"},
        {"deal", Fast, deal,
            "0 Card180Flip1, 150 Card180Flip2, 300 Card180Flip3, 450 Card180Flip4, 600 Card180Flip5, 750 complete"},
        {"deal", Turbo, deal,
            "0 Card180Flip1, 100 Card180Flip2, 200 Card180Flip3, 300 Card180Flip4, 400 Card180Flip5, 400 complete"},
        {"draw of two", Normal, draw({0, 2, 4}), "0 Card360Flip1, 200 Card360Flip2, 600 complete"},
        {"draw of two", Turbo, draw({0, 2, 4}), "0 Card180Flip1, 100 Card180Flip2, 150 complete"},
        {"double-up", Normal, [](Table& t) { t.hand.setDoubleUp(7); }, "0 Card180Flip1, 200 DoubleUpCardBack, 800 complete"},
        {"pick 2", Normal, pick(2), "0 Card180Flip2, 250 Card180Flip1, 250 Card180Flip3, 250 Card180Flip4, 450 complete"},
        {"pick 4", Turbo, pick(4), "0 Card180Flip4, 250 Card180Flip1, 250 Card180Flip2, 250 Card180Flip3, 250 complete"},
        {"reset", Normal,
            [](Table& t) {
                t.deal();
                t.hand.reset();
            },
            "0 CardBack, 0 close"},
        {"reset, face down", Normal, [](Table& t) { t.hand.reset(); }, "0 close"},
        {"reset after a win", Normal,
            [](Table& t) {
                t.deal();
                t.hand.skipNextCardBackSound();
                t.hand.reset();
            },
            "0 Card180Flip1, 0 close, 200 Card180Flip2, 400 Card180Flip3, 600 Card180Flip4, 800 Card180Flip5"}};
    for (const auto& test : cases) {
        CAPTURE(test.what);
        CAPTURE(int(test.speed));
        Table table;
        table.look.choices().speed = test.speed;
        test.act(table);
        table.frames(160);
        CHECK(table.timeline.text() == test.timeline);
        CHECK(!table.stage.isMoving());
    }
}

TEST_CASE("poker: a draw keeps what is held, and nothing turns when all is")
{
    Table table;
    table.deal();
    table.hand.setAutoHoldIndices({0, 2, 4, 7});
    CHECK(table.hand.heldCardIndices() == std::vector{0, 2, 4});
    CHECK(table.changes == 0);
    table.hand.setHand({37, 0, 2, 1, 24}, Held::Kept, Pays::No);
    CHECK(table.hand.heldCardIndices().empty());
    table.frames(60);
    CHECK(table.hand.cardIds() == std::vector{37, 0, 2, 1, 24});

    table.hand.setAutoHoldIndices({0, 1, 2, 3, 4});
    table.timeline.start();
    table.hand.setHand({37, 0, 2, 1, 24}, Held::Kept, Pays::No);
    CHECK(table.timeline.text().empty()); // never inside the call
    table.frames(30);
    CHECK(table.timeline.text() == "0 complete");

    table.hand.setAutoHoldIndices({3});
    table.hand.setHand({5, 6, 7, 8, 9}, Held::Kept, Pays::No); // without the held one: it is replaced
    table.frames(120);
    CHECK(table.hand.cardIds() == std::vector{5, 6, 7, 8, 9});
}

TEST_CASE("poker: the end of an old turn is never taken for that of the new one")
{
    Table table;
    table.hand.setDoubleUp(7);
    table.frames(150);
    table.hand.setDoubleUp(Card::NONE, {1, 2, 3, 4}, Pays::No, 2);
    table.frames(10);
    table.timeline.start();
    table.hand.setHand(CARDS, Held::Released, Pays::No);
    table.frames(8);
    table.hand.setHand({5, 6, 7, 8, 9}, Held::Released, Pays::No);
    table.frames(150);
    const auto& text = table.timeline.text();
    CHECK(text.find("complete") == text.rfind("complete"));
    CHECK(text.ends_with("1100 complete")); // the second deal began after 128
    CHECK(table.hand.cardIds() == std::vector{5, 6, 7, 8, 9});

    table.hand.setHand(CARDS, Held::Released, Pays::No);
    table.frames(5);
    table.timeline.start();
    table.hand.reset();
    table.frames(200);
    CHECK(table.timeline.text().find("complete") == std::string::npos);
    CHECK(table.hand.cardIds() == std::vector(5, Card::NONE));
}

TEST_CASE("poker: a press while cards turn lays them there at once, once")
{
    Table table;
    table.hand.setHand(CARDS, Held::Released, Pays::No);
    table.frames(20);
    table.timeline.start();
    table.hand.forceComplete();
    table.hand.forceComplete();
    CHECK(table.hand.cardIds() == CARDS);
    table.frames(1);
    CHECK(table.timeline.text() == "0 complete");
    CHECK(!table.stage.isMoving());
    table.hand.forceComplete(); // all is done
    table.hand.setDoubleUp(7);
    table.hand.forceComplete(); // not in a double-up
    table.frames(10);
    CHECK(table.stage.isMoving());
}

TEST_CASE("poker: what is no card, and cards that are missing, are empty faces, and the turn still ends")
{
    Table table;
    {
        const ExpectedLog noCard("There is no card 52"), missing("No card came for place");
        table.hand.setHand({37, 52, -1}, Held::Released, Pays::No);
        table.frames(130);
    }
    CHECK(table.timeline.text().ends_with("1000 complete"));
    {
        const ExpectedLog missing("No card came for place");
        table.hand.setDoubleUp(7, {}, Pays::No, 9);
        table.frames(150);
    }
    CHECK(table.timeline.text().ends_with("complete"));
    table.hand.setCardFrontDimmed(5, true);
    table.hand.setCardHighlighted(-1, true);
}

TEST_CASE("poker: fingers hold cards by a tap and by sliding, each one for itself")
{
    Table table;
    auto& platform = *table.platform;
    platform.tap(table.middle(0));
    CHECK(table.hand.heldCardIndices().empty()); // not yet allowed
    table.deal();
    platform.press(table.middle(3), 1);
    platform.window().dispatch(POINTER, {1, PointerPhase::Cancelled, {}}); // the page around the game scrolls with it
    CHECK(table.hand.heldCardIndices().empty());
    table.changes = 0;
    platform.press(table.middle(0));
    CHECK(table.hand.heldCardIndices() == std::vector{0}); // so the next frame shows it
    platform.moveTo({table.middle(0).x + 20, 400});
    platform.moveTo(table.middle(1));
    platform.moveTo(table.middle(2));
    CHECK(table.hand.heldCardIndices() == std::vector{0, 1, 2});
    platform.moveTo({385, 350}); // a gap, and back
    platform.moveTo(table.middle(2));
    CHECK(table.hand.heldCardIndices() == std::vector{0, 1, 2});
    platform.press(table.middle(4), 2);
    platform.moveTo(table.middle(1));
    platform.release(table.middle(1));
    CHECK(table.hand.heldCardIndices() == std::vector{0, 2, 4});
    CHECK(table.changes == 5);
    platform.moveTo(table.middle(3));
    CHECK(table.changes == 5);
    table.hand.setHoldable(false);
    platform.moveTo(table.middle(3), 2);
    CHECK(table.changes == 5);

    table.hand.setDoubleUp(7);
    table.frames(150);
    table.hand.setHoldable(true);
    table.hand.on(HELD_CHANGE, table.hand.lifetime(), [&] { table.hand.setHoldable(true); }); // it is told so after each pick
    platform.press(table.middle(1));
    platform.moveTo(table.middle(3));
    CHECK(table.hand.heldCardIndices() == std::vector{3});
    platform.release(table.middle(3));
    platform.press(table.middle(1), 1);
    platform.moveTo(table.middle(2), 1);
    platform.window().dispatch(POINTER, {1, PointerPhase::Cancelled, {}});
    CHECK(table.hand.heldCardIndices() == std::vector{3});
}

TEST_CASE("poker: in a double-up one card is picked, never the dealer's; keys count unless a popup lies above")
{
    Table table(FormFactor::Web);
    const auto held = [&] { return table.hand.heldCardIndices(); };
    auto& platform = *table.platform;
    table.hand.setDoubleUp(7);
    table.frames(150);
    table.hand.setHoldable(true);
    table.timeline.start();
    platform.key('1', '1');
    CHECK(held() == std::vector{1});
    platform.key('3', '3');
    CHECK(held() == std::vector{3});
    platform.key('3', '3');
    platform.key('5', '5');
    platform.key('0', '0');
    platform.key('A', 'a');
    const auto dealer = table.hand.children()[0]->bounds(table.stage);
    platform.tap({dealer.x + 40, dealer.y + 40});
    CHECK(held().empty());
    CHECK(table.timeline.text() == "0 DoubleUpCardSelect, 0 DoubleUpCardSelect, 0 CancelHold");

    table.hand.setHand(CARDS, Held::Released, Pays::No);
    table.frames(130);
    table.hand.setHoldable(true);
    platform.key('1', '1');
    platform.key('5', '5');
    CHECK(held() == std::vector{0, 4});
    {
        const auto hold = table.stage.holdTouches();
        platform.key('2', '2');
    }
    table.popups.open(Node::make<Node>());
    platform.key('2', '2');
    CHECK(held() == std::vector{0, 4});
}

TEST_CASE("poker: commands tell the hand and hold cards")
{
    Table table;
    auto& console = table.resources.console;
    const auto answer = [&](const std::string& line) {
        const auto before = console.messages().size();
        console.enter(line);
        return console.messages().substr(before);
    };
    const auto says = [&](const std::string& line, const std::string& text) {
        CAPTURE(line);
        CHECK(answer(line).find(text) != std::string::npos);
    };
    says("clickAndHoldCard 1", "Cards are not currently clickable.");
    table.deal();
    says("getCardHand", "Current hand: 37, 50, 2, 11, 24");
    says("getCardHand x", "Unknown parameter 'x', did you mean to use 'q' for copy to clipboard?");
    says("clickAndHoldCard 0", "Index is out of bounds (must be 1-5): 0.");
    says("clickAndHoldCard 5", "Clicked card at index 5.");
    CHECK(table.hand.heldCardIndices() == std::vector{4});
    table.hand.setDoubleUp(7);
    says("clickAndHoldCard 5", "Valid card indices during double up are only 1-4.");
    says("clickAndHoldCard 4", "Clicked double up card at index 4.");
    CHECK(table.hand.heldCardIndices() == std::vector{4});
}

TEST_CASE("poker: ten seconds after the pill of a loss the cards turn back, if the player wants it and plays no further")
{
    struct Case {
        bool wanted;
        Pays pays;
        bool dealsAgain;
        bool turns;
    };
    for (const auto& [wanted, pays, dealsAgain, turns] : {Case{true, Pays::No, false, true}, {false, Pays::No, false, false},
             {true, Pays::Yes, false, false}, {true, Pays::No, true, false}}) {
        Table table;
        table.look.choices() = {.cardFlipAfterLose = wanted, .speed = VPPlaySpeed::Turbo};
        table.hand.setHand(CARDS, Held::Released, pays);
        table.hand.forceComplete();
        table.frames(60);
        table.hand.setMessageText("Play again");
        table.platform->pass(3000 + 9500);
        if (dealsAgain)
            table.hand.setHand(CARDS, Held::Released, Pays::Yes);
        CHECK(table.hand.cardIds() == CARDS);
        table.platform->pass(2000);
        CHECK((table.hand.cardIds() == std::vector(5, Card::NONE)) == turns);
    }
}
