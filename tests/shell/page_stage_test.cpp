#include "kit/keys.h"
#include "kit/notice.h"
#include "kit/text_keys.h"
#include "lobby/text_keys.h"
#include "shell/game_loading_screen.h"
#include "shell/page_stage.h"
#include "shell/splash.h"
#include "testing/game_app.h"

namespace {
struct Hosted : GameApp {
    Hosted()
        : GameApp({1245, 830}, chooseForm({1245, 830}, FormFactor::Web))
    {
    }
    HeadlessPage& page = *platform->hostPage();
    PageStage pageStage{resources, page};
};
}

TEST_CASE("shell: in a page the stage is as wide as that allows")
{
    Hosted game;
    int told = 0;
    game.stage.on(RESIZE, game.stage.lifetime(), [&] { ++told; });
    game.platform->resize(1000, 830);
    CHECK(game.stage.stageSize() == Size{1000, 830});
    CHECK(told > 0);
    game.platform->resize(380, 830);
    CHECK(game.stage.stageSize() == Size{760, 830});
    CHECK(game.stage.viewport() == Rectangle{0, 207.5f, 380, 415});
}

TEST_CASE("shell: in full screen the game fills the height or the width; a refusal leaves the page as it was")
{
    Hosted game;
    game.resources.screens.dispatch(Screens::FULL_SCREEN, true);
    CHECK(game.page.isAsked); // inside the click
    CHECK(game.popups.shown()); // a cover, until the browser has answered
    game.page.answerFullScreen(false);
    CHECK_FALSE(game.popups.shown());
    CHECK(game.stage.viewport() == Rectangle{0, 0, 1245, 830});

    game.resources.screens.dispatch(Screens::FULL_SCREEN, true);
    game.platform->resize(1920, 1080);
    game.page.answerFullScreen(true);
    CHECK_FALSE(game.popups.shown());
    const float header = 42, footer = 179;
    const auto shown = [&] { // of the stage, in window pixels
        const auto view = game.stage.viewport();
        const float scale = view.width / game.stage.stageSize().width;
        return std::array{view.y + header * scale, view.y + (830 - footer) * scale, view.x + (1245 - 760) / 2.f * scale};
    };
    CHECK(shown()[0] == doctest::Approx(0).epsilon(0.01));
    CHECK(shown()[1] == doctest::Approx(1080));
    game.platform->resize(1200, 1600);
    CHECK(shown()[0] + shown()[1] == doctest::Approx(1600)); // in the middle
    CHECK(shown()[2] == doctest::Approx(0).epsilon(0.01));

    game.platform->resize(1245, 830);
    game.page.answerFullScreen(false); // the Escape key: nobody has asked
    CHECK(game.stage.viewport() == Rectangle{0, 0, 1245, 830});
}

TEST_CASE("shell: what lies in the middle of a page stays there while that becomes wider")
{
    Hosted game;
    game.popups.open(failureNotice(game.resources, LobbyMessage::ERROR_INIT_GAME));
    game.windows.open(Node::make<GameLoadingScreen>(game.resources, 8));
    const auto& splash = game.stage.add<Splash>(game.resources);
    game.frames(1);
    game.platform->resize(1601, 830);
    game.frames(1);
    const auto isInMiddle = [&](const Node* node) {
        const auto place = node ? node->bounds(game.stage) : Rectangle{};
        return std::abs(place.x + place.width / 2 - 800.5f) < 2;
    };
    CHECK(isInMiddle(game.person.find(game.texts.get(GeneralUIMessage::TITLE_ERROR))));
    CHECK(isInMiddle(game.person.find(game.texts.get(GameRulesMessage::TITLE))));
    CHECK(isInMiddle(firstOf<Image>(splash)));
}
