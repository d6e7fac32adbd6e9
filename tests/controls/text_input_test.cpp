#include "controls/text_input.h"
#include "display/fonts.h"
#include "display/images.h"
#include "testing/person.h"
#include "testing/screen.h"
#include <SDL.h>
#include <doctest/doctest.h>

TEST_CASE("controls: a text is edited by characters, within its limit and without what is refused")
{
    EditedText text;
    text.setLimit(6);
    text.refuse(U"`");
    CHECK(text.write("`Zü`\n下"));
    CHECK(text.text() == "Zü下");
    CHECK(!text.write("`"));
    text.setCaret(1);
    CHECK(text.write("abcdef"));
    CHECK(text.text() == "Zabcü下");
    CHECK(text.caret() == 4);
    CHECK(!text.write("x"));
    CHECK(text.erase(1));
    CHECK(text.erase(-1));
    CHECK(text.text() == "Zab下");
    text.setCaret(0);
    CHECK(!text.erase(-1));
    text.setLimit(-1);
    CHECK(text.set("as long as it likes"));
    CHECK(text.write("!"));
    CHECK(!text.set("as long as it likes!"));
}

namespace {
struct InputScreen : Screen {
    InputScreen()
        : Screen(400, 300)
    {
        for (auto* input : {&name, &password}) {
            input->setSize(200, 40);
            input->setPadding({10, 0, 10, 0});
            input->on(CHANGE, stage.lifetime(), [this, input] { changes += input->text() + '/'; });
        }
        password.setY(100);
        frames(1);
    }
    void keys(std::initializer_list<int> codes)
    {
        for (const int code : codes)
            platform->key(code);
    }
    Fonts fonts{platform->files()};
    TextInput& name = stage.add<TextInput>(fonts, TextFormat{.size = 20, .colour = 0xFFFFFF});
    TextInput& password = stage.add<TextInput>(fonts, TextFormat{.size = 20, .colour = 0xFFFFFF}, TextInputKind::Password);
    std::string changes;
};
constexpr int BACKSPACE = 8, ENTER = 13, LEFT = 37;
}

TEST_CASE_FIXTURE(InputScreen, "controls: a tap opens the keyboard, and each edit is a change")
{
    platform->type("lost");
    platform->tap({50, 20});
    CHECK(name.isFocused());
    platform->type("Ana");
    keys({LEFT, BACKSPACE});
    platform->type("d");
    CHECK(changes == "Ana/Aa/Ada/");
    platform->tap({50, 120});
    CHECK(!name.isFocused());
    keys({KeyCode::TAB}); // nobody leads to another field
    platform->type("pw");
    CHECK(password.text() == "pw");
    keys({ENTER});
    CHECK(!password.isFocused());
    platform->type("lost");
    CHECK(name.text() == "Ada");
    CHECK(password.text() == "pw");
}

TEST_CASE_FIXTURE(InputScreen,
    "controls: while one writes, keys reach nobody else, and Back only closes the keyboard, unless something lies on top")
{
    int heard = 0;
    platform->window().on(KEY, stage.lifetime(), [&] { ++heard; });
    auto& screen = stage.insert(Node::make<Node>(), 0);
    screen.on(BACK, screen.lifetime(), [&] { ++heard; });
    name.focus();
    keys({32});
    platform->back();
    platform->back(); // the second press of two
    CHECK(heard == 0);
    CHECK(!name.isFocused());
    frames(20);
    platform->back();
    CHECK(heard == 1);
    name.focus();
    auto& popup = stage.add<Node>();
    popup.on(BACK, popup.lifetime(), [&] { popup.remove(); });
    frames(20);
    CHECK(!name.isFocused());
    platform->back();
    CHECK(stage.hit({0, 0}) != &popup);
    password.focus();
    password.remove();
    keys({32});
    CHECK(heard == 3); // the key's press and its release
    name.focus();
    keys({KeyCode::ESCAPE}); // which is also Back
    CHECK(!name.isFocused());
}

TEST_CASE_FIXTURE(InputScreen, "controls: letters that come at once after the change to another field are not lost")
{
    name.focus();
    SDL_Event letter{.type = SDL_TEXTINPUT};
    SDL_PushEvent(&letter);
    password.focus();
    CHECK(SDL_HasEvent(SDL_TEXTINPUT));
    password.blur();
}

TEST_CASE_FIXTURE(InputScreen, "controls: the caret is seen in a long text, and a tap puts it between two letters")
{
    name.setText("A name that is much longer than its field is wide");
    name.focus();
    nextPicture();
    const auto caretX = [this] {
        int found = -1;
        for (int x = 0; x < 200; ++x) // above the letters only the caret shows
            if (pixel(x, 9) == 0xFFFFFF)
                found = x;
        return found;
    };
    CHECK(caretX() == 189);
    for (int i = 0; i < 100; ++i)
        keys({LEFT});
    nextPicture();
    CHECK(caretX() == 11);
    name.setText("iiiiWWWW");
    nextPicture();
    platform->tap({31, 20}); // four narrow letters fit before it
    platform->type("|");
    CHECK(name.text() == "iiii|WWWW");
    name.blur();
    nextPicture();
    CHECK(caretX() == -1);
}

TEST_CASE_FIXTURE(InputScreen, "controls: a field of several lines breaks them, and shows the one that is written")
{
    auto& comment = stage.add<TextInput>(fonts, TextFormat{.size = 20, .colour = 0xFFFFFF}, TextInputKind::Lines);
    comment.setPosition(0, 200);
    comment.setSize(100, 50); // for two lines
    const auto& label = *firstOf<Label>(comment);
    comment.focus();
    for (const auto& [written, lines] : {std::pair{"Three kings", 1}, {" came by", 2}, {" last night", 3}}) {
        platform->type(written);
        nextPicture();
        CHECK(label.height() == doctest::Approx(lines * 23.44f));
        const float end = label.y() + label.height();
        CHECK(end <= 50.1f);
        CHECK(end >= std::min(lines, 2) * 23.4f);
    }
    platform->tap({2, 245}); // in the last line
    platform->type("|");
    CHECK(comment.text() == "Three kings came by |last night");
}

TEST_CASE_FIXTURE(
    InputScreen, "controls: a text is selected, copied, cut and pasted by the usual keys, but a password is never copied")
{
    const auto press = [this](char letter) { platform->window().dispatch(KEY, {.code = letter, .control = true}); };
    platform->window().setClipboard("before");
    name.focus();
    platform->type("Ann");
    press('C'); // nothing is selected
    press('V');
    CHECK(name.text() == "Annbefore");
    press('A');
    press('X');
    CHECK(name.text().empty());
    press('V');
    press('V');
    CHECK(name.text() == "AnnbeforeAnnbefore");
    press('A');
    platform->type("Eve");
    CHECK(name.text() == "Eve");
    press('A');
    password.focus();
    name.focus();
    platform->type("lyn"); // the selection has ended with the focus
    CHECK(name.text() == "Evelyn");
    password.focus();
    press('V');
    platform->type("!");
    press('A');
    press('C');
    press('X');
    CHECK(password.text() == "Annbefore!");
    keys({BACKSPACE});
    CHECK(password.text().empty());
    press('V');
    CHECK(password.text() == "Annbefore");
}
