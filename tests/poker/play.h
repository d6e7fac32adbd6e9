#pragma once
#include "poker/round.h"
#include "testing/seat.h"

inline constexpr int JACKS_OR_BETTER = 8;
inline constexpr std::int64_t BET = 500;
// The five cards of a deal and those that a draw may bring.
inline const Json JACKS{9, 22, 1, 15, 29, 3, 17, 31, 45, 20}, RUBBISH{0, 15, 30, 45, 10, 1, 16, 31, 46, 11};
inline constexpr auto DEALER_LOSES = "gaffe 1,2,3,4,5", DEALER_WINS = "gaffe 12,0,1,2,3", DEALER_TIES = "gaffe 0,13,26,39,1";

// A player at a table that shows nothing.
struct Play : Seat {
    Play()
    {
        setPlayer({{"developer", true}});
        player.vpConfig.doubleUpEnabled = true;
        sitDown();
    }
    void sitDown()
    {
        round.emplace(look, JACKS_OR_BETTER, paylines);
        const auto tell = [this](auto event, auto letter) {
            round->on(event, owner, [this, letter](const auto& data) { story += letter(data); });
        };
        tell(Round::DEALT, [this](const Round::Dealt& data) { return dealt = data, 'D'; });
        tell(Round::DRAWN, [this](const Round::Drawn& data) { return drawn = data, data.won > 0 ? 'W' : 'L'; });
        tell(Round::DOUBLE_UP_DEALT, [this](const Round::DoubleUpDealt& data) { return doubleUp = data, 'P'; });
        tell(Round::DECIDED, [this](const Round::Decided& data) {
            decided = data;
            return data.isPush ? '=' : data.won > 0 ? '+' : '-';
        });
        tell(Round::COLLECTED, [this](const Round::Collected& data) { return collected = data, 'C'; });
        tell(Round::RESET, [](Round::Cards cards) { return cards == Round::Cards::Stay ? 'r' : 'R'; });
        tell(Round::HURRY, [](::Nothing) { return 'H'; });
        tell(Round::CANNOT_PAY, [](::Nothing) { return '$'; });
        tell(Round::FAILED, [this](std::string_view text) { return notice = text, 'F'; });
        tell(AppEvent::VIBRATE, [](::Nothing) { return '~'; });
        round->on(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, owner, [this](const std::string& sound) { countSound = sound; });
        round->on(Round::CHANGED, owner, [this] { shown = offered(); });
        shown = offered();
    }
    // What a table shows of the round. It asks again only when the round tells of a change.
    std::vector<std::int64_t> offered() const
    {
        return {int(round->step()), round->canPress(), round->canHold(), round->canChangeBet(), round->canLeave(),
            round->canDoubleUp(), round->win(), round->stake()};
    }
    // What is told until the server has answered all that this brings.
    std::string after(const std::function<void()>& happens)
    {
        story.clear();
        happens();
        REQUIRE(waitFor([this] { return !round->isWaiting(); }));
        CHECK(shown == offered());
        return story;
    }
    std::string press()
    {
        return after([this] { round->press(BET); });
    }
    std::string turned()
    {
        return after([this] { round->turned(); });
    }

    Player& player = app.model.player;
    Settings& settings = app.resources.settings;
    TableFiles files{app.resources.app, app.resources.config, app.resources.languages, settings, app.resources.assets, player};
    TableLook look{app.resources, app.resources.skin, files};
    Paylines paylines{ask(VPInitRequest{JACKS_OR_BETTER}).paylines};
    std::optional<Round> round;
    std::vector<std::int64_t> shown; // what the table shows since the last change
    std::string story, countSound, notice;
    Round::Dealt dealt;
    Round::Drawn drawn;
    Round::DoubleUpDealt doubleUp;
    Round::Decided decided;
    Round::Collected collected;
};

// Where the player is when something happens to him.
enum class At { Ready, Dealt, Won, Picking, Doubled };
inline constexpr At EVERYWHERE[]{At::Ready, At::Dealt, At::Won, At::Picking, At::Doubled};

inline void go(Play& play, At place)
{
    if (place == At::Ready)
        return;
    play.setPlayer({{"cards", JACKS}});
    CHECK(play.press() == "D");
    play.turned();
    play.round->hold({0, 1});
    if (place == At::Dealt)
        return;
    CHECK(play.press() == "W");
    play.turned();
    if (place == At::Won)
        return;
    play.app.resources.console.enter(DEALER_LOSES);
    CHECK(play.after([&] { play.round->doubleUp(); }) == "P");
    play.round->hold({3});
    if (place == At::Picking)
        return;
    CHECK(play.press() == "+");
    play.turned();
}

// To the end of whatever hand is open.
inline void playOn(Play& play)
{
    for (int presses = 0; !play.round->canChangeBet() && presses < 10; ++presses) {
        if (!play.round->canPress())
            play.round->hold({1});
        play.press();
        play.turned();
        play.round->finish();
    }
    CHECK(play.round->canChangeBet());
}
