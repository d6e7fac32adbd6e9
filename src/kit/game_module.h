#pragma once
#include "controls/control.h"
#include "messages/engine/game.h"
#include "platform/window.h"
#include <functional>
#include <optional>

// A kind of game, whatever is played in it. There is one object for each kind, which opens one game after the other; the
// main screen shows it while a game is open, and keeps it off the stage else. It tells what happens in the game by the events
// below "The table" in AppEvent. It never answers inside the call that asked.
class GameModule : public Node {
public:
    // It wants to be left, by the Back key or because it cannot go on.
    enum class Leave { IfPossible, Always };
    static constexpr EventType<Leave> LEAVE{"leaveGame"};

    struct OpenResult {
        std::string error; // for the log; empty: the table is there, as a child of this node
        std::function<void()> show; // or else it will be, after this call: the player shall read the rules first
    };
    using OnOpened = std::function<void(const OpenResult&)>;

    // How much of the stage's height is not its own; comes once, before any game.
    virtual void setHeaderHeight(float height) = 0;
    // Loads what is missing, then answers once, unless it is cancelled. `unfinished` is the hand that goes on.
    virtual void openGame(int gameId, std::optional<GameInstance> unfinished, OnOpened done) = 0;
    virtual void cancelOpen() = 0; // also of a game that waits to be shown
    // Of a table that is there: collects what was won, takes it down, and answers once. False: the player has gone on playing
    // meanwhile, and it stays.
    virtual void closeGame(std::function<void(bool isClosed)> done) = 0;
    virtual bool canBeClosed() const = 0;

    virtual int currentGameId() const = 0; // NOT_IN_GAME of Resources while there is no table
    virtual int latestGameId() const = 0; // or of the last one that was asked for; 0 or less: none yet
    virtual void openOptions() = 0;
    virtual void togglePaytable() = 0;
    // For the loading screen: the keys that play it, as high as its width asks for. None: there are none.
    virtual std::unique_ptr<Control> keys() { return nullptr; }

protected:
    void build() override
    {
        on(BACK, lifetime(), [this] { goBack(); });
    }
    virtual void goBack() { dispatch(LEAVE, Leave::IfPossible); } // the Back key; in a page, Escape
};
