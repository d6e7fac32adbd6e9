#include "shell/open_game.h"
#include "test_game.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>

namespace {
struct Games {
    Games()
    {
        game.on(OpenGame::ENTERED, owner, [this](OpenGame::State state) { story += "LOWPC"[int(state)]; });
    }
    std::string after(const std::function<void()>& happens)
    {
        story.clear();
        happens();
        loop.turn();
        return story;
    }
    void play(GameType type = GameType::VideoPoker, int id = 3)
    {
        game.open(type, id);
        loop.turn();
        CHECK(game.state() == OpenGame::State::Playing);
    }

    TestClock clock;
    Loop loop{clock};
    Lifetime owner;
    const std::function<std::unique_ptr<GameModule>()> make = [this] { return Node::make<TestGame>(loop); };
    OpenGame game{{{GameType::VideoPoker, make}, {GameType::Slots, make}}};
    TestGame& poker = static_cast<TestGame&>(*game.modules().byType(GameType::VideoPoker));
    TestGame& slots = static_cast<TestGame&>(*game.modules().byType(GameType::Slots));
    std::string story; // the states' first letters
};
}

TEST_CASE_FIXTURE(Games, "shell: whatever happens to an opening, the player ends at the table or in the lobby")
{
    const auto open = [&] { game.open(GameType::VideoPoker, 3); };
    CHECK(after(open) == "O");
    const auto late = poker.done;
    CHECK(after([&] { game.leave(); }) == "L");
    CHECK(after([&] { late({}); }).empty());

    poker.isFree = false; // no table is there yet that could keep him
    const ExpectedLog failed("no such table");
    CHECK(after(open) == "O");
    CHECK(after([&] { poker.finishOpening({.error = "no such table"}); }) == "L");
    CHECK(after(open) == "O");
    CHECK(after([&] { poker.finishOpening({.show = [] {}}); }) == "W");
    CHECK(after([&] { game.leave(); }) == "L");
}

TEST_CASE_FIXTURE(Games, "shell: a table that closes may be played on")
{
    poker.isReady = slots.isReady = poker.isPlayedOn = true;
    play();
    CHECK(after([&] { game.leave(); }) == "CP");
    poker.isPlayedOn = false;
    CHECK(after([&] {
        game.leave();
        game.leave();
    }) == "CL");
    play();
    CHECK(after([&] { game.openOptions(GameType::Slots); }) == "CO");
    loop.turn();
    CHECK(slots.options == 1);
    CHECK(game.module() == &slots);
}

TEST_CASE_FIXTURE(Games, "shell: options that are asked for while a game opens follow it")
{
    game.open(GameType::VideoPoker, 3);
    game.openOptions(GameType::VideoPoker);
    CHECK(poker.options == 0);
    poker.finishOpening();
    CHECK(poker.options == 1);

    game.leave();
    loop.turn();
    game.open(GameType::VideoPoker, 3);
    poker.finishOpening({.show = [] {}});
    game.openOptions(GameType::VideoPoker);
    CHECK(poker.options == 1);
    game.play();
    CHECK(poker.options == 2);
}
