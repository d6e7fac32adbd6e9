#include "poker/table/hand_message.h"
#include "poker/table_events.h"
#include "poker/timeline.h"
#include "testing/table_app.h"

namespace {
struct Pill : TableApp {
    Pill()
    {
        message.setPosition(120, 300);
        message.on(COMPLETE, message.lifetime(), [this] { timeline.add("complete"); });
        message.on(CLOSE, message.lifetime(), [this] { timeline.add("close"); });
        message.on(DEAL_OR_DRAW, message.lifetime(), [this] { timeline.add("deal or draw"); });
    }
    HandMessage& message = stage.add<HandMessage>(look, 720.f);
    Timeline timeline{platform->loop().clock()};
};
}

TEST_CASE("poker: the pill comes, tells its text with its sound, stays three seconds and goes")
{
    struct Case {
        PillType type;
        PillSounds pillSounds;
        VPPlaySpeed speed;
        int theme;
        std::string timeline;
    };
    using enum VPPlaySpeed;
    // 20 pictures come at 48 a second and go at 24.
    const Case cases[]{
        {PillType::Win, PillSounds::Yes, Normal, 0, "0 WinIntro, 400 PlayAgain, 400 complete, 3400 WinEnd, 4200 close"},
        {PillType::Win, PillSounds::No, Fast, 2, "0 PlayAgain, 400 complete, 4200 close"},
        {PillType::Win, PillSounds::Yes, Turbo, 0, "0 PlayAgain, 0 complete, 3000 close"},
        {PillType::Win, PillSounds::Yes, Normal, 1, "0 PlayAgain, 0 complete, 3000 close"},
        {PillType::Push, PillSounds::Yes, Normal, 0, "0 PlayAgain, 0 complete, 3000 close"},
        {PillType::Lose, PillSounds::No, Normal, 0, "0 PlayAgain, 0 complete, 3000 close"}};
    for (const auto& test : cases) {
        Pill pill;
        pill.setTheme(test.theme);
        pill.look.choices().speed = test.speed;
        pill.message.setMessageSound("Gameplay/PlayAgain.mp3", test.pillSounds);
        pill.timeline.start();
        pill.message.setText("YOU", test.type);
        pill.platform->pass(200);
        CHECK(pill.person.find("YOU")); // also while the pill still comes
        pill.platform->pass(1800);
        CHECK(pill.person.find("YOU"));
        CHECK(!pill.stage.isMoving());
        pill.platform->pass(4000);
        CHECK(pill.timeline.text() == test.timeline);
        CHECK(!pill.person.find("YOU"));
        CHECK(!pill.stage.isMoving());
    }
}

TEST_CASE("poker: another text takes the pill's place, an empty one takes it away, and neither raises CLOSE")
{
    Pill pill;
    pill.message.setText("ONE");
    pill.platform->pass(200);
    pill.message.setText("TWO", PillType::Lose);
    pill.platform->pass(2000);
    pill.message.setText("THREE");
    pill.platform->pass(2000);
    CHECK(pill.person.find("THREE"));
    pill.message.setText("");
    pill.platform->pass(4000);
    CHECK(pill.timeline.text() == "200 complete, 2600 complete");
}

TEST_CASE("poker: only the interactive pill can be tapped, while it is there, also before it has quite come")
{
    Pill pill;
    const auto tap = [&](Point at = {400, 340}) { pill.platform->tap(at); };
    pill.message.setText("ONE");
    tap();
    pill.message.setPillInteractive(true);
    tap({400, 290});
    CHECK(pill.timeline.text().empty());
    tap();
    pill.platform->pass(1000);
    tap({130, 340});
    pill.platform->press({400, 340}); // and thinks better of it
    pill.platform->release({400, 200});
    pill.message.setText("");
    tap();
    CHECK(pill.timeline.text() == "0 deal or draw, 400 complete, 1000 deal or draw");
}

TEST_CASE("poker: a theme there and back gives the same pill, and the classic one ends what it cannot animate")
{
    Pill pill;
    pill.message.setText("LOST", PillType::Lose, "AGAIN");
    pill.nextPicture();
    const auto before = pill.platform->picture();
    pill.setTheme(TableTheme::CLASSIC);
    pill.nextPicture();
    CHECK(pill.platform->picture().rgba != before.rgba);
    CHECK(pill.person.find("LOST"));
    pill.setTheme(TableTheme::CASINO);
    pill.nextPicture();
    CHECK(pill.platform->picture().rgba == before.rgba);

    pill.timeline.start();
    pill.message.setText("WON");
    pill.platform->pass(1000);
    pill.setTheme(TableTheme::CLASSIC);
    CHECK(pill.timeline.text() == "400 complete, 1000 close");
    CHECK(!pill.person.find("WON"));
    pill.nextPicture();
    CHECK(!pill.stage.isMoving()); // nor do its sparks fly on
}
