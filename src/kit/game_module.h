#pragma once
#include "controls/control.h"
#include "platform/window.h"
#include <functional>
#include <optional>

// A kind of game, such as video poker. There is one object for each kind, which opens one game after the other. The main screen
// keeps it on the stage only while a game is open. The object reports what happens in the game by the events below "The table"
// in AppEvent. It never answers inside the call that asked.
class GameModule : public Node {
public:
    // Asks the main screen to leave the game: IfPossible after the Back key, Always because the game cannot go on.
    enum class Leave { IfPossible, Always };
    static constexpr EventType<Leave> LEAVE{"leaveGame"};

    struct OpenResult {
        std::string error; // for the log; empty: the game has opened, and its table is a child of this node
        std::function<void()> show; // if set, the table comes only when this is called: the player shall read the rules first
    };
    using OnOpened = std::function<void(const OpenResult&)>;

    // Tells how much of the stage's height the header takes. It is called once, before any game opens.
    virtual void setHeaderHeight(float height) = 0;
    // Loads what is missing, then answers once, unless it is cancelled.
    virtual void openGame(int gameId, OnOpened done) = 0;
    virtual void cancelOpen() = 0; // also cancels a game that has loaded and waits for `show`
    // Closes the open table: collects what was won, removes the table, and answers once. False: the player has gone on playing
    // meanwhile, and the table stays.
    virtual void closeGame(std::function<void(bool isClosed)> done) = 0;
    virtual bool canBeClosed() const = 0;

    virtual int currentGameId() const = 0; // NOT_IN_GAME of Resources while there is no table
    virtual int latestGameId() const = 0; // the game that is open or was asked for last; 0 or less: none yet
    virtual void openOptions() = 0;
    virtual void togglePaytable() = 0;
    // Makes a picture of the keys that play the game, for the loading screen, which sets its width. Null: the game has no keys.
    virtual std::unique_ptr<Control> keysPicture() { return nullptr; }

protected:
    void build() override
    {
        on(BACK, lifetime(), [this] { goBack(); });
    }
    virtual void goBack() { dispatch(LEAVE, Leave::IfPossible); } // called for the Back key or, in a page, for Escape
};
