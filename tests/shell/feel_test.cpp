#include "account/account_choice.h"
#include "account/connecting_screen.h"
#include "account/log_in_form.h"
#include "kit/backdrops.h"
#include "menu/help_popup.h"
#include "menu/side_menu.h"
#include "testing/game_app.h"

// How screens answer a finger. All of it also lies in build/pictures/, to be looked at.

namespace {
std::string file(FormFactor form, const std::string& name)
{
    return "build/pictures/feel-" + name + (form == FormFactor::Phone ? "-phone.png" : "-tablet.png");
}
}

TEST_CASE("shell: what opens appears within a moment, and can be touched as soon as anybody can have seen it")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet}) {
        GameApp game(form);
        game.stage.insert(lobbyBackground(game.resources), 0);
        game.frames(1);
        const auto open = [&] {
            return game.windows.open(Node::make<LogInForm>(game.resources, Credentials{"ann@example.org", "a long password"}));
        };
        game.platform->picture();
        const auto form1 = open();
        std::vector<Screenshot> pictures;
        for (int i = 1; i <= 12; ++i) {
            game.frames(1);
            pictures.push_back(game.platform->picture());
            pictures.back().save(file(form, "open-" + std::to_string(i)));
        }
        CHECK(pictures[0].rgba != pictures[1].rgba);
        CHECK(pictures[10].rgba == pictures[11].rgba);
        form1.close();

        const auto second = open();
        bool isPressed = false;
        second->on(LogInForm::LOG_IN, second->lifetime(), [&] { isPressed = true; });
        game.frames(1);
        const auto button = game.person.find(game.texts.get(LoginMessage::NOLVAR_LOGIN_BUTTON))->bounds(game.stage);
        for (const bool hasSeen : {false, true}) {
            game.platform->tap({button.x + 5, button.y + 5});
            CHECK(isPressed == hasSeen);
            game.platform->pass(350);
        }
        CHECK_FALSE(game.stage.isMoving());
    }
}

TEST_CASE("shell: everything that can be touched shows it within a frame")
{
    using Make = std::function<std::unique_ptr<Node>(Resources&)>;
    const Make choice = [](Resources& r) { return Node::make<AccountChoice>(r, AccountChoice::Reason::First, true); };
    const Make logIn = [](Resources& r) { return Node::make<LogInForm>(r, Credentials{"ann@example.org", ""}); };
    const Make menu = [](Resources& r) { return Node::make<SideMenu>(r); };
    const Make help = [](Resources& r) { return Node::make<HelpPopup>(r); };
    const struct {
        std::string name;
        Make make;
        std::string_view text;
    } cases[]{
        {"tile", choice, "a guest account"},
        {"link", choice, "Create an account"},
        {"forgotten", logIn, "Forgot your password?"},
        {"field", logIn, "ann@example.org"},
        {"row", menu, "SETTINGS"},
        {"log-out", menu, "LOG OUT"},
        {"stars", menu, "RATE US"},
        {"contact", help, "Write to us"},
    };
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet}) {
        GameApp game(form);
        game.stage.insert(lobbyBackground(game.resources), 0);
        for (const auto& touched : cases) {
            CAPTURE(touched.name);
            auto& screen = game.windows.add(touched.make(game.resources));
            game.person.sees(touched.text);
            const auto before = game.platform->picture();
            const auto finger = game.person.hold(touched.text);
            game.frames(1);
            const auto held = game.platform->picture();
            held.save(file(form, touched.name));
            CHECK(held.rgba != before.rgba);
            game.platform->moveTo({0, finger.y}); // aside: up or down it would drag the list
            game.platform->release({0, finger.y});
            game.frames(1);
            CHECK(game.platform->picture().rgba == before.rgba);
            screen.remove();
        }
    }
}

TEST_CASE("shell: who is connected in a moment sees no screen for it, but can touch nothing below meanwhile")
{
    GameApp game;
    const auto form = game.windows.open(Node::make<LogInForm>(game.resources, Credentials{"ann@example.org", "a long password"}));
    game.person.sees("Log in");
    const auto before = game.platform->picture();
    int sent = 0;
    form->on(LogInForm::LOG_IN, form->lifetime(), [&] {
        ++sent;
        game.windows.open(Node::make<ConnectingScreen>(game.resources, "Connecting"));
    });
    const auto button = game.person.hold("Log in");
    game.platform->release(button);
    game.platform->pass(280);
    CHECK(game.platform->picture().rgba == before.rgba);
    game.platform->tap(button);
    CHECK(sent == 1);
    game.platform->pass(200);
    CHECK(game.platform->picture().rgba != before.rgba);
}
