#include "display/images.h"
#include "poker/paytable/bonus_digits.h"
#include "poker/paytable/classic_row.h"
#include "poker/paytable/small_card.h"
#include "poker/paytable_app.h"
#include "poker/text_keys.h"
#include "poker/timeline.h"
#include "testing/reference.h"
#include "testing/texts_fit.h"

namespace {
constexpr Point TWO_PAIR{500, 300};
}

TEST_CASE("poker: the paytable's style is the one that was chosen, or else the theme's")
{
    PaytableApp app;
    for (const auto& [choice, theme, isClassic] :
        {std::tuple{0, 0, false}, {0, 1, true}, {0, 2, false}, {2, 0, true}, {1, 1, false}, {7, 0, true}}) {
        app.look.choices().paytableType = choice;
        app.setTheme(theme);
        CHECK(bool(app.person.find("$1,250")) == isClassic); // straight flush at the highest of three bets
        CHECK(app.table->height() == 233);
    }
    app.look.choices().paytableType = PaytableChoice::HANDS;
    app.resources.skin.dispatch(RESKIN);
    CHECK(!app.person.find("$1,250"));
}

TEST_CASE("poker: a tap on another column of the classic paytable asks for its bet")
{
    struct Case {
        std::vector<std::int64_t> steps;
        std::int64_t bet;
        std::string asked; // by a tap on each column
    };
    PaytableApp app(FormFactor::Tablet, TableTheme::CLASSIC);
    std::string asked;
    app.model.player.on(
        AppEvent::PLAYER_SELECT_BET, app.table->lifetime(), [&](std::int64_t bet) { asked += std::to_string(bet) + " "; });
    const std::vector<std::int64_t> five{100, 200, 500, 1000, 5000};
    for (const auto& [steps, bet, expected] : {Case{five, 100, "200 5000 "}, {five, 500, "100 5000 "}, {five, 5000, "100 1000 "},
             {{100, 200}, 200, "100 100 "}, {{100}, 100, "100 100 "}, {{}, 100, "100 100 "}}) {
        app.model.player.setVpBetMultipliers(steps);
        app.table->setBet(bet);
        asked.clear();
        for (const float x : {554, 738, 922})
            app.platform->tap({x, 216});
        CHECK(asked == expected);
    }
}

TEST_CASE("poker: who may place a higher bet sees at once that only that one pays the bonus")
{
    for (const int theme : {TableTheme::CASINO, TableTheme::CLASSIC}) {
        PaytableApp app(FormFactor::Tablet, theme);
        app.table->setBet(5000);
        CHECK(!app.person.find("$12K"));
        app.model.player.setVpBetMultipliers({100, 200, 500, 1000, 5000, 10'000});
        CHECK(app.person.find("$12K"));
    }
}

TEST_CASE("poker: a tapped hand's cards rise one after the other, stay for four seconds and leave in the same order")
{
    PaytableApp app;
    Timeline timeline(app.platform->loop().clock());
    const auto watch = [&](int milliseconds) {
        std::vector<float> before;
        for (int passed = 0; passed < milliseconds; passed += 10) {
            app.platform->pass(10);
            std::vector<float> now;
            for (const auto* card : allOf<SmallCard>(*app.table))
                now.push_back(card->y());
            for (std::size_t i = 0; i < now.size() && i < before.size(); ++i)
                if (now[i] != before[i] && now[i] == -55)
                    timeline.add("up" + std::to_string(i));
            if (now.empty() && !before.empty())
                timeline.add("gone");
            before = now;
        }
    };
    app.platform->tap(TWO_PAIR);
    watch(6000);
    CHECK(timeline.text() == "0 CardsSlideUp, 500 up0, 550 up1, 600 up2, 650 up3, 4500 CardsSlideDown, 5100 gone");
    CHECK(!app.stage.isMoving());

    timeline.start(); // another tap sends them down, and they heed no third one
    app.platform->tap(TWO_PAIR);
    watch(300);
    app.platform->tap(TWO_PAIR);
    watch(100);
    app.platform->tap(TWO_PAIR);
    watch(6000);
    CHECK(timeline.text() == "0 CardsSlideUp, 300 CardsSlideDown, 900 gone");
}

TEST_CASE("poker: the cards of a win stay up until the next hand, and a new theme or a double-up puts them away")
{
    PaytableApp app;
    const std::vector<int> hand{11, 24, 37, 9, 22};
    const auto win = [&] {
        app.table->highlight(7, hand);
        app.platform->pass(10'000);
        CHECK(allOf<SmallCard>(*app.table).size() == 5);
        CHECK(!app.stage.isMoving());
    };
    win();
    app.table->highlight(-1);
    CHECK(allOf<SmallCard>(*app.table).empty());
    app.table->setBet(5000);
    win();
    app.table->setBet(5000); // as after each login
    CHECK(allOf<SmallCard>(*app.table).size() == 5);
    app.table->setBet(1000);
    CHECK(allOf<SmallCard>(*app.table).empty());
    win();
    app.setTheme(2);
    CHECK(allOf<SmallCard>(*app.table).empty());
    app.platform->tap({150, 245}); // the full house: it still shows the player's own
    app.platform->pass(1000);
    CHECK(allOf<SmallCard>(*app.table).size() == 5);
    win();
    auto& table = dynamic_cast<InlinePaytable&>(*app.table);
    table.setShown(false);
    table.setShown(true);
    CHECK(allOf<SmallCard>(*app.table).empty());
}

TEST_CASE("poker: the next hand puts a tapped hand's cards away, be it in the very frame in which they would leave")
{
    PaytableApp app;
    for (int milliseconds = 4480; milliseconds < 4700; milliseconds += 7) {
        app.platform->tap(TWO_PAIR);
        app.platform->pass(milliseconds);
        app.platform->loop().post([&] { app.table->highlight(-1); }); // as the server's answers come
        app.frames(1);
        CHECK(allOf<SmallCard>(*app.table).empty());
        app.platform->tap(TWO_PAIR);
        CHECK(allOf<SmallCard>(*app.table).size() == 4);
        app.table->highlight(-1);
        app.frames(20); // longer than a double tap
        CHECK(!app.stage.isMoving()); // nor does their background still come, which takes half a second
    }
}

TEST_CASE("poker: the digits of a bonus drop into place when it comes, and only then")
{
    PaytableApp app;
    app.open(paylinesOf(PaytableApp::JACKS_OR_BETTER, 1000));
    const auto digits = [&] {
        std::vector<Image*> images;
        for (const auto* each : allOf<BonusDigits>(*app.table))
            std::ranges::copy(allOf<Image>(*each), std::back_inserter(images));
        return images;
    };
    app.table->setBet(1000); // $8,000
    app.platform->pass(50);
    std::string seen;
    for (int i = 0; i < 10; ++i) {
        seen += std::to_string(digits().size());
        app.platform->pass(100);
    }
    CHECK(seen == "1234566666");
    CHECK(!app.stage.isMoving());
    const float rest = digits()[0]->y();
    app.table->setBet(5000); // $40K
    CHECK(digits().size() == 4);
    CHECK(digits()[3]->y() == rest);
    CHECK(!app.stage.isMoving());
    app.table->setBet(100);
    CHECK(digits().empty());
}

TEST_CASE("poker: whatever can be touched on a paytable shows it in the next frame")
{
    struct Case {
        FormFactor form;
        int theme;
        Point at;
    };
    for (const auto& [form, theme, at] :
        {Case{FormFactor::Tablet, 0, TWO_PAIR}, {FormFactor::Tablet, 1, {922, 216}}, {FormFactor::Phone, 0, {480, 600}}}) {
        PaytableApp app(form, theme);
        const auto before = app.platform->picture();
        app.platform->press(at);
        app.frames(1);
        CHECK(app.platform->picture().rgba != before.rgba);
    }
}

TEST_CASE("poker: the phone's paytable closes by its button")
{
    PaytableApp app(FormFactor::Phone);
    int closed = 0;
    app.table->on(CLOSE, app.table->lifetime(), [&] { ++closed; });
    app.person.press("RETURN TO GAME");
    CHECK(closed == 1);
}

TEST_CASE("poker: paytables of any length have room, in every language")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet, FormFactor::Web})
        for (const int theme : {TableTheme::CASINO, TableTheme::CLASSIC}) {
            PaytableApp app(form, theme);
            for (const std::size_t rows : {0, 1, 2, 4}) {
                auto few = app.paylines.rows();
                few.resize(rows);
                app.open(Paylines(few));
                app.table->highlight(18, {1, 2});
                app.platform->tap({100, 190});
                app.platform->pass(100);
                checkTextsFit(app.stage);
            }
            for (const auto& language : LANGUAGES) {
                app.loadTexts(language);
                for (int game = 1; game <= practice::VARIANTS; ++game) {
                    CAPTURE(language);
                    CAPTURE(game);
                    app.open(paylinesOf(game), 5000);
                    checkTextsFit(app.stage);
                    for (const auto* row : allOf<ClassicRow>(app.stage)) {
                        const auto texts = allOf<Label>(*row);
                        CHECK(texts.front()->toStage({}).y == texts.back()->toStage({}).y); // the name and an amount
                    }
                }
            }
        }
}

TEST_CASE("poker: a hand keeps its usual name where the service's shorter one is empty")
{
    constexpr int DoubleDoubleBonus = 4; // its grid has more than three columns, for which there are shorter names
    PaytableApp app;
    for (const auto* columns : {"4", "5"})
        app.texts.set(PaylineMessage::handName(18) + "." + columns, "");
    app.open(paylinesOf(DoubleDoubleBonus));
    CHECK(app.person.find("ROYAL FLUSH"));
}

TEST_CASE("poker: paytables look right, and a theme there and back gives the same picture")
{
    struct Case {
        const char* name;
        FormFactor form;
        int theme;
    };
    for (const auto& [name, form, theme] : {Case{"paytable-phone", FormFactor::Phone, 0},
             {"paytable-tablet", FormFactor::Tablet, 0}, {"paytable-classic", FormFactor::Tablet, 1}}) {
        PaytableApp app(form, theme);
        app.table->setBet(5000);
        app.table->highlight(7);
        app.platform->pass(1500);
        const auto before = app.platform->picture();
        CHECK(looksAsBefore(before, name));
        for (const int other : {theme == 0 ? 1 : 0, theme}) {
            app.setTheme(other);
            app.platform->pass(1500);
            CHECK((app.platform->picture().rgba == before.rgba) == (other == theme));
        }
    }
}
