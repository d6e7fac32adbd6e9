#pragma once
#include "kit/backdrops.h"
#include "shell/login.h"
#include "shell/main_screen.h"
#include "test_game.h"
#include "testing/game_app.h"

// The main screen, without a server behind it.
struct Main {
    explicit Main(FormFactor form = FormFactor::Phone, const std::function<void(Services&)>& prepare = {})
        : game(form)
    {
        if (prepare)
            prepare(game.services);
        game.model.player.begin(AccountTypeId::NOLVAR);
        game.model.player.setCredits(128'450'000);
        game.stage.insert(lobbyBackground(game.resources), 0);
        screen = &game.stage.insert(Node::make<MainScreen>(game.services, login), 1);
        pass();
    }
    bool sees(std::string_view text) { return game.person.sees(text); }
    void press(std::string_view text) { game.person.press(text); }
    void pass() { game.platform->pass(400); } // longer than a drawer moves

    GameApp game;
    Login login{game.services};
    MainScreen* screen = nullptr;
};

struct MainWithGame : Main {
    explicit MainWithGame(FormFactor form = FormFactor::Phone)
        : Main(form, [](Services& services) {
            services.games[GameType::VideoPoker] = [&loop = services.platform.loop()] { return Node::make<TestGame>(loop); };
        })
    {
    }
    std::string state()
    {
        game.frames(1);
        static constexpr const char* Names[]{"lobby", "opening", "waiting", "game", "closing"};
        CHECK(!table->stage() == !open.hasTable());
        return Names[int(open.state())];
    }

    TestGame& latest() const { return static_cast<TestGame&>(*screen->game().modules().byType(GameType::VideoPoker)); }

    OpenGame& open = screen->game();
    TestGame* const table = &latest();
};
