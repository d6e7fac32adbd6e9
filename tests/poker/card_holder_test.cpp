#include "poker/table/card_holder.h"
#include "testing/logged.h"
#include "testing/table_app.h"

namespace {
// One place on the table after the other.
struct Places : TableApp {
    using TableApp::TableApp;
    CardHolder* card = nullptr;
    int ends = 0;
    CardHolder::End end = [this] { ++ends; };

    void layNew()
    {
        if (card)
            card->remove();
        card = &stage.add<CardHolder>(look);
        ends = 0;
    }
    template <class Part> Part* find() const { return firstOf<Part>(*card); }
    std::string layers() const // the lowest first
    {
        std::string names;
        for (const auto& layer : card->children()[0]->children())
            if (const Node* part = layer.get(); part->isVisible())
                names += dynamic_cast<const CardFront*>(part)   ? "face "
                    : dynamic_cast<const CardBack*>(part)       ? "back "
                    : dynamic_cast<const CardFrontHeld*>(part)  ? "badge "
                    : dynamic_cast<const FrameAnimation*>(part) ? "animation "
                                                                : "glow ";
        return names;
    }
    // Whether the turn ends `time` milliseconds after `start`, or up to 40 later, since its end comes with a frame.
    bool endsAfter(int time, std::int64_t start)
    {
        for (const int before = ends; ends == before && now() < start + 2000;)
            frames(1);
        return now() >= start + time && now() <= start + time + 40;
    }
    std::int64_t now() { return platform->loop().clock().now(); }
};
constexpr int KING = 37, ACE = 51;
}

TEST_CASE("poker: what lies on what after each turn of a card, by speed and theme, with the badge behind and in front")
{
    enum Step { Back, Front, Forced };
    using enum VPPlaySpeed;
    struct Case {
        std::vector<Step> steps;
        VPPlaySpeed speed;
        int theme;
        std::string layers, withBadgeInFront;
    };
    const Case cases[]{{{}, Normal, 0, "badge ", "badge "}, //
        {{Front, Back}, Normal, 0, "glow back ", "glow back badge "}, //
        {{Front, Back}, Turbo, 0, "glow back ", "glow back badge "}, {{Front}, Normal, 0, "face badge glow ", "face badge glow "},
        {{Front, Front}, Fast, 0, "face badge glow ", "face badge glow "},
        {{Back, Front}, Turbo, 0, "glow face badge ", "glow face badge "},
        {{Back, Forced}, Normal, 0, "glow face badge ", "glow face badge "},
        {{Front, Back}, Fast, 1, "badge back glow ", "back badge glow "}};
    Places places;
    for (const auto& test : cases)
        for (const bool isInFront : {false, true}) {
            if (places.files.theme() != test.theme)
                places.setTheme(test.theme);
            places.look.choices().speed = test.speed;
            places.layNew();
            places.card->setHeldInFront(isInFront);
            for (const auto step : test.steps) {
                step == Back        ? places.card->turnToBack()
                    : step == Front ? places.card->turnToFront(KING)
                                    : places.card->forceTo(KING);
                places.frames(100);
            }
            CAPTURE(test.steps.size());
            CHECK(places.layers() == (isInFront ? test.withBadgeInFront : test.layers));
            CHECK(!places.stage.isMoving());
        }
}

TEST_CASE("poker: a card turns in two halves, its near edge grows by an eighth, and one lying face up turns all the way round")
{
    Places places;
    places.layNew();
    auto start = places.now();
    places.card->turnToFront(KING, places.end);
    places.platform->pass(50);
    const auto* back = places.find<CardBack>();
    REQUIRE(back);
    const auto seen = back->bounds(*back->parent());
    CHECK(seen.width == doctest::Approx(96));
    CHECK(seen.y == doctest::Approx(-272 / 16.f));
    CHECK(seen.height == doctest::Approx(272 * 1.125f));
    places.frames(4);
    CHECK(places.layers() == "face badge ");
    CHECK(places.endsAfter(200, start));

    start = places.now();
    places.card->turnToFront(ACE, places.end);
    CHECK(places.card->card() == ACE);
    places.frames(3);
    CHECK(places.find<CardFront>()->card() == KING);
    places.frames(6);
    CHECK(places.layers() == "badge back ");
    CHECK(places.endsAfter(400, start));
    CHECK(places.find<CardFront>()->card() == ACE);

    places.look.choices().speed = VPPlaySpeed::Fast;
    places.card->turnToBack();
    places.frames(70);
    start = places.now();
    places.card->turnToFront(ACE, places.end);
    CHECK(places.endsAfter(150, start));

    places.look.choices().speed = VPPlaySpeed::Turbo;
    start = places.now();
    places.card->turnToFront(KING, places.end);
    places.frames(2);
    CHECK(places.layers() == "badge back ");
    CHECK(places.endsAfter(50, start));
    places.card->turnToBack(places.end);
    places.card->turnToFront(ACE, places.end);
    CHECK(places.ends == 6); // both at once
}

TEST_CASE("poker: a new turn stops the last one, whatever it was, and its end never comes")
{
    Places places;
    int oldEnds = 0;
    const auto old = [&] { ++oldEnds; };
    places.layNew();
    places.card->turnToFront(KING, old);
    places.frames(4);
    places.card->turnToBack(old); // the animation
    places.frames(20);
    CHECK(places.layers() == "animation ");
    places.card->turnToFront(ACE, old);
    places.frames(8);
    places.card->turnToFront(KING, old); // round
    places.frames(14);
    places.card->forceTo(ACE);
    const auto layers = places.layers();
    places.frames(100);
    CHECK(oldEnds == 0);
    CHECK(places.layers() == layers);
    CHECK(places.find<CardFront>()->card() == ACE);
    CHECK(std::abs(places.find<CardFront>()->flipLocation()) == 1);

    // A held card that is seen already stays as it is.
    places.card->setHeld(true);
    places.card->turnToFront(ACE, places.end);
    CHECK(places.ends == 1);
}

TEST_CASE("poker: a card turns to its back in 24 pictures, below whose last ones the back comes in; a new theme ends that")
{
    Places places;
    places.layNew();
    places.card->forceTo(KING);
    places.card->turnToBack(places.end);
    places.frames(40); // 16 pictures
    CHECK(places.layers() == "animation ");
    places.frames(7); // the nineteenth is shown
    CHECK(places.layers() == "back animation ");
    CHECK(places.find<CardBack>()->alpha() == doctest::Approx(0.2f));
    places.frames(10);
    CHECK(places.find<CardBack>()->alpha() == 1);
    places.frames(5);
    CHECK(places.ends == 1);
    CHECK(places.layers() == "glow back ");

    places.card->forceTo(KING);
    places.card->turnToBack(places.end);
    places.frames(10);
    places.setTheme(TableTheme::CLASSIC);
    CHECK(places.ends == 2);
    CHECK(places.layers() == "glow back ");
}

TEST_CASE("poker: a wild card sparkles while its face is seen, and only then")
{
    Places places;
    places.look.wildCards = {KING, Card::JOKER};
    places.layNew();
    places.card->turnToFront(KING);
    places.frames(3);
    const Node& sparks = *places.card->children()[1];
    CHECK(!sparks.isVisible());
    places.frames(30);
    CHECK(sparks.isVisible());
    CHECK(places.stage.isMoving());
    places.card->turnToFront(ACE);
    places.frames(30);
    CHECK(!sparks.isVisible());
    CHECK(!places.stage.isMoving());
    places.card->turnToFront(KING);
    places.frames(3);
    CHECK(!sparks.isVisible()); // the ace still turns away, and nothing tells what follows it
    places.frames(30);
    CHECK(sparks.isVisible());
    places.card->forceTo(Card::JOKER);
    CHECK(sparks.isVisible());
    places.card->turnToBack();
    CHECK(!sparks.isVisible());
    places.frames(70);
    CHECK(!places.stage.isMoving());
}
