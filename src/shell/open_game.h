#pragma once
#include "core/resources.h"
#include "shell/game_modules.h"

// Knows whether the player is in the lobby or in a game, and how far a game has been opened or closed. It draws nothing: Centre
// shows it.
class OpenGame final : public EventDispatcher {
public:
    enum class State {
        Lobby,
        Opening,
        Waiting, // the game is ready, but the player shall read its rules first
        Playing,
        Closing // the table is still there and collects what was won; the player can still go on playing
    };
    static constexpr EventType<State> ENTERED{"entered"}; // also when the lobby is opened from the lobby
    static constexpr EventType<> FAILED{"failed"}; // a game has failed to open; the lobby follows

    explicit OpenGame(const GameKinds& kinds)
        : m_games(kinds)
    {
    }
    State state() const { return m_now.state; }
    bool hasTable() const { return m_now.state >= State::Playing; }
    GameModule* module() const { return m_now.module; } // null in the lobby
    int gameId() const { return m_now.gameId; } // NOT_IN_GAME of Resources in the lobby

    void open(GameType type, int gameId);
    void play(); // starts the game that waits for the player
    using Leave = GameModule::Leave;
    using Task = std::function<void()>;
    // Leaves the game for the lobby, and then calls `next`. The table may refuse.
    void leave(Leave leave = Leave::IfPossible, Task next = nullptr);
    // Opens the options of the open game as soon as its table is there, or those of the latest game of that type, which is opened
    // for it. Does nothing while that game closes.
    void openOptions(std::optional<GameType> type = {});

    const GameModules& modules() const { return m_games; }
    void end(); // called when the player leaves, whatever is open; no module answers afterwards

private:
    struct Now {
        State state = State::Lobby;
        GameModule* module = nullptr;
        int gameId = Resources::NOT_IN_GAME;
        Task next = nullptr; // called once the game has opened or closed; dropped if it does neither
    };
    void enter(Now now);
    void start(GameType type, int gameId, Task next = nullptr);
    void opened(const GameModule::OpenResult& result);
    void close(Task next);
    void putAway(Task next);

    Logger m_log{"CenterContent"};
    GameModules m_games;
    Now m_now;
    std::optional<Lifetime> m_question; // the request to the module, whose answer counts only in this state
};
