#include "kit/screens.h"
#include "popups/rating_prompt.h"
#include "services/fake_device.h"
#include "testing/game_app.h"
#include "testing/logged.h"

namespace {
struct RatedDevice : FakeDevice {
    struct Dialog final : RatingDialog {
        explicit Dialog(int& events_)
            : events(events_)
        {
        }
        void countEvent() override { ++events; }
        int& events;
    };
    std::unique_ptr<RatingDialog> ratingDialog(const RatingDialog::Setup& wanted) override
    {
        setup = wanted;
        return std::make_unique<Dialog>(events);
    }
    RatingDialog::Setup setup;
    int events = 0;
};
}

TEST_CASE("popups: big wins count towards the device's question for a rating, where it has one")
{
    GameApp game;
    auto& screens = game.resources.screens;
    RatedDevice device;
    const RatingPrompt prompt(device, game.resources.config, game.texts, screens);
    FakeDevice without;
    const RatingPrompt none(without, game.resources.config, game.texts, screens);
    CHECK(device.setup.title == "Having a good time?");
    CHECK(device.setup.appId == game.resources.config.current().pokerIosId);
    CHECK(device.setup.events == 2);
    CHECK(device.setup.coolDownDays == 3);
    CHECK(device.events == 0);
    screens.dispatch(Screens::BIG_WIN);
    CHECK(device.events == 1);
    const LoggedLines log;
    device.setup.notice(RatingDialog::Notice::Shown);
    CHECK(log.contain("onRateDisplayed"));
}
