#include "shell/console_view.h"
#include "testing/game_app.h"

TEST_CASE("shell: developers open the console, and what they write reaches it alone")
{
    GameApp game;
    auto& console = game.resources.console;
    auto& view = game.stage.add<ConsoleView>(game.resources, game.services.consoles);
    int keys = 0;
    game.platform->window().on(KEY, view.lifetime(), [&](const KeyEvent& event) { keys += event.down; });
    game.platform->key(KeyCode::BACK_QUOTE, '`');
    CHECK_FALSE(view.isOpen());
    game.services.consoles.setLevel(ConsoleLevel::System);
    game.platform->key(KeyCode::BACK_QUOTE, '`');
    CHECK(view.isOpen());

    std::string said;
    console.add("say", "Says it", view.lifetime(), [&](const std::string& text) { said += text; });
    for (const char* line : {"say `A", "say B"}) {
        game.platform->key(KeyCode::TAB);
        game.platform->type(line);
        view.toggle(); // looks at the game
        view.toggle();
        game.platform->key(KeyCode::ENTER);
    }
    game.platform->key(KeyCode::UP);
    game.platform->key(KeyCode::UP);
    game.platform->key(KeyCode::ENTER);
    game.platform->key(KeyCode::UP);
    game.platform->key(KeyCode::DOWN);
    game.platform->key(KeyCode::ENTER);
    game.platform->tap({500, 500}); // takes the focus from the line
    game.platform->key('A', 'a');
    CHECK(said == "ABAA");
    for (int i = 0; i < 5; ++i)
        console.enter("help");
    console.enter("view.height 0.5");
    game.frames(1);
    CHECK(game.platform->picture().save("build/pictures/kit-console.png"));

    auto& window = game.platform->window();
    const auto pressWithControl = [&](int code) { window.dispatch(KEY, KeyEvent{.code = code, .control = true}); };
    pressWithControl(KeyCode::BACK_QUOTE);
    CHECK(window.clipboard() == console.messages());
    game.services.consoles.get("Other").addMessage("hello");
    pressWithControl(KeyCode::RIGHT);
    game.platform->type("c");
    game.platform->key(KeyCode::ENTER);
    CHECK(window.clipboard() == "hello\n");
    game.services.consoles.setLevel(ConsoleLevel::None);
    CHECK_FALSE(view.isOpen());
    CHECK(keys == 0);
    console.addMessage("more");
    pressWithControl(KeyCode::BACK_QUOTE);
    CHECK(window.clipboard() == "hello\n"); // a player's clipboard is his own
    keys = 0;
    game.platform->key('A', 'a');
    CHECK(keys == 1);
}

TEST_CASE("shell: who reads in the console keeps his place, copies a message with a tap, and leaves the game alone")
{
    GameApp game;
    auto& console = game.resources.console;
    auto& view = game.stage.add<ConsoleView>(game.resources, game.services.consoles);
    game.services.consoles.setLevel(ConsoleLevel::System);
    auto& window = game.platform->window();
    int keys = 0;
    auto& screen = game.stage.insert(Node::make<Node>(), 0);
    screen.on(BACK, screen.lifetime(), [&] { ++keys; });
    view.toggle();
    game.platform->pass(400);
    for (int i = 0; i < 60; ++i)
        console.addMessage("message " + std::to_string(i) + (i == 9 ? " is 2 lines long" + std::string(180, '.') : ""));
    console.enter("autoScroll off");
    game.platform->press({500, 200});
    for (int y = 200; y <= 2000; y += 100)
        game.platform->moveTo({500, float(y)});
    game.platform->release({500, 2000});
    game.platform->pass(2000); // it is at the top
    window.setClipboard("");
    const auto copied = [&](float y) {
        game.platform->pass(400);
        game.platform->tap({100, y});
        return window.clipboard();
    };
    CHECK(copied(5) == "message 0");
    console.enter("view.height 1");
    for (const auto* nothing : {"view.height nan", "view.height -inf", "view.opacity x"})
        console.enter(nothing);
    game.frames(1);
    CHECK(copied(5) == "message 0");
    const float line = 16 * 1.172f;
    CHECK(copied(10.5f * line).starts_with("message 9 is 2 lines"));
    CHECK(copied(11.5f * line) == "message 10");
    CHECK(firstOf<TextInput>(view)->isFocused());
    game.platform->press({500, 500});
    for (int y = 500; y >= 100; y -= 100)
        game.platform->moveTo({500, float(y)});
    game.platform->release({500, 100});
    game.platform->pass(2000);
    const auto first = copied(5);
    CHECK(first != "message 0");
    view.toggle();
    view.toggle();
    game.frames(1);
    CHECK(copied(5) == first);
    console.enter("cls");
    console.addMessage("short");
    CHECK(copied(5) == "short");
    game.platform->type("cls");
    game.platform->key(KeyCode::ENTER);
    CHECK(console.messages().empty());
    for (int i = 0; i < 2; ++i) {
        game.platform->back();
        game.platform->pass(400);
    }
    CHECK_FALSE(game.stage.takesKey(screen, KeyCode::MENU));
    CHECK(keys == 0);
    CHECK(view.isOpen());
    view.toggle();
    game.platform->pass(400);
    game.platform->back();
    CHECK(keys == 1);
}

TEST_CASE("shell: three fingers open and close the console, once each time they are drawn over the screen")
{
    GameApp game;
    auto& view = game.stage.add<ConsoleView>(game.resources, game.services.consoles);
    game.services.consoles.setLevel(ConsoleLevel::System);
    const auto draw = [&](int fingers) {
        for (int finger = 1; finger <= fingers; ++finger)
            game.platform->press({100.f * float(finger), 500}, finger);
        for (const float y : {510.f, 520.f, 530.f})
            for (int finger = 1; finger <= fingers; ++finger)
                game.platform->moveTo({100.f * float(finger), y}, finger);
        for (int finger = 1; finger <= fingers; ++finger)
            game.platform->release({100.f * float(finger), 530}, finger);
    };
    draw(2);
    CHECK_FALSE(view.isOpen());
    draw(3);
    CHECK(view.isOpen());
    draw(3);
    CHECK_FALSE(view.isOpen());
}
