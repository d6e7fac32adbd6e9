#include "account/account_choice.h"
#include "account/guest_notices.h"
#include "account/sign_up_form.h"
#include "kit/backdrops.h"
#include "kit/notice.h"
#include "shell/game_loading_screen.h"
#include "shell/login.h"
#include "shell/main_screen.h"
#include "shell/splash.h"
#include "testing/game_app.h"
#include "testing/texts_fit.h"

namespace {
const struct Shape {
    std::string name;
    Size screen;
    bool isTablet;
} SHAPES[]{{"1600x480", {1600, 480}, false}, {"800x780", {800, 780}, false}, {"2208x1840", {2208, 1840}, false},
    {"2340x1080", {2340, 1080}, false}, {"2732x2048", {2732, 2048}, true}};

const struct ShapeScene {
    std::string name;
    std::unique_ptr<Node> (*make)(GameApp& game, Login& login);
} SCENES[]{
    {"splash", [](GameApp& game, Login&) -> std::unique_ptr<Node> { return Node::make<Splash>(game.resources); }},
    {"choice",
        [](GameApp& game, Login&) -> std::unique_ptr<Node> {
            return Node::make<AccountChoice>(game.resources, AccountChoice::Reason::First, true);
        }},
    {"sign-up",
        [](GameApp& game, Login&) -> std::unique_ptr<Node> {
            return Node::make<SignUpForm>(game.resources, SignUpForm::LogInLink::Shown);
        }},
    {"guest", [](GameApp& game, Login&) -> std::unique_ptr<Node> { return firstGuestNotice(game.resources, true, [] {}); }},
    {"loading", [](GameApp& game, Login&) -> std::unique_ptr<Node> { return Node::make<GameLoadingScreen>(game.resources, 8); }},
    {"main",
        [](GameApp& game, Login& login) -> std::unique_ptr<Node> {
            auto screen = lobbyBackground(game.resources);
            screen->add<MainScreen>(game.services, login);
            return screen;
        }},
};
}

TEST_CASE("shell: the start on windows of every shape")
{
    for (const auto& shape : SHAPES) {
        CAPTURE(shape.name);
        GameApp game(shape.screen, chooseForm(shape.screen, shape.isTablet ? FormFactor::Tablet : FormFactor::Phone));
        Login login(game.services);
        game.model.player.begin(AccountTypeId::NOLVAR);
        for (const auto& scene : SCENES) {
            CAPTURE(scene.name);
            auto& node = game.stage.insert(scene.make(game, login), 0);
            game.frames(2);
            checkTextsFit(node);
            CHECK(game.platform->picture().save(std::string("build/pictures/shape-") + shape.name + "-" + scene.name + ".png"));
            node.remove();
        }
    }
}

TEST_CASE("shell: the metal behind popups has no seam, however high the stage is")
{
    const Size screen{800, 780};
    GameApp game(screen, chooseForm(screen, FormFactor::Phone));
    game.windows.add<Notice>(game.resources, NoticeText{"A title", "A text"});
    game.frames(1);
    const auto picture = game.platform->picture();
    const auto brightness = [&](int firstRow) { // of a strip beside the texts
        constexpr int Rows = 20, Left = 60, Right = 160;
        int sum = 0;
        for (int y = firstRow; y < firstRow + Rows; ++y)
            for (int x = Left; x < Right; ++x)
                sum += picture.rgba[std::size_t((y * picture.width + x) * 4)];
        return sum / (Rows * (Right - Left));
    };
    for (int row = 60; row < 700; row += 20) {
        CAPTURE(row);
        CHECK(std::abs(brightness(row) - brightness(row + 20)) < 6);
    }
}
