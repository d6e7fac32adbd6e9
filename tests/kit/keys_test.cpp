#include "controls/control.h"
#include "kit/keys.h"
#include "testing/game_app.h"

TEST_CASE("kit: a key reaches what lies on top, once; not what that has covered until then")
{
    GameApp game(FormFactor::Web);
    std::string heard;
    const auto listen
        = [&](Node& node, char name) { game.resources.keys.on(node, [&heard, name](const KeyEvent&) { heard += name; }); };
    const auto pressAtOnce = [&] {
        heard.clear();
        game.platform->key(32, ' ');
        return heard;
    };
    const auto press = [&] {
        game.platform->pass(400); // he looks at it first
        return pressAtOnce();
    };
    auto& screen = game.stage.insert(Node::make<Node>(), 0);
    listen(screen, 's');
    CHECK(press() == "s");
    game.platform->window().dispatch(KEY, {.code = 32, .repeated = true});
    CHECK(heard == "s");

    auto window = Node::make<Node>();
    listen(*window, 'w');
    const auto opened = game.windows.open(std::move(window));
    CHECK(press() == "w");
    const auto payment = game.services.dialogs.open(Node::make<Node>());
    CHECK(press().empty());
    payment.close();
    auto popup = Node::make<Node>();
    game.resources.keys.on(*popup, [&, closing = popup.get()](const KeyEvent&) { closing->dispatch(CLOSE); });
    game.popups.open(std::move(popup));
    CHECK(press().empty()); // it closes the popup, and does nothing more
    CHECK_FALSE(game.popups.shown());
    CHECK(pressAtOnce().empty()); // the second of two
    CHECK(press() == "w");
    opened.close();
    screen.setVisible(false);
    CHECK(press().empty());
    screen.setVisible(true);

    for (const bool takesKeys : {false, true}) { // what the page shows over the game
        game.resources.keys.rest();
        CHECK(press().empty());
        takesKeys ? game.platform->window().dispatch(KEYS_LEFT) : game.platform->tap({5, 5});
        CHECK(press() == "s");
    }
}
