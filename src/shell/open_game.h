#pragma once
#include "core/resources.h"
#include "model/game_catalogue.h"
#include "shell/game_modules.h"

// Whether the player is in the lobby or in a game, and how far that has come. It draws nothing: Centre shows it.
class OpenGame final : public EventDispatcher {
public:
    enum class State {
        Lobby,
        Opening,
        Waiting, // the game is ready, but the player shall read its rules first
        Playing,
        Closing // the table is still there and collects what was won; the player may yet go on
    };
    static constexpr EventType<State> ENTERED{"entered"}; // also when the lobby is opened from the lobby
    static constexpr EventType<> FAILED{"failed"}; // to open; the lobby follows

    OpenGame(const GameKinds& kinds, const GameCatalogue& catalogue)
        : m_games(kinds)
        , m_catalogue(catalogue)
    {
    }
    State state() const { return m_now.state; }
    bool hasTable() const { return m_now.state >= State::Playing; }
    GameModule* module() const { return m_now.module; } // none in the lobby
    int gameId() const { return m_now.gameId; } // NOT_IN_GAME of Resources in the lobby

    void open(GameType type, int gameId);
    void play(); // what waits for that
    using Leave = GameModule::Leave;
    using Task = std::function<void()>;
    void leave(Leave leave = Leave::IfPossible, Task next = nullptr); // for the lobby, and then; the table may refuse
    // Of the open game, or of the latest one of that type, which is opened for it.
    void openOptions(std::optional<GameType> type = {});

    const GameModules& modules() const { return m_games; }
    void end(); // with the player's stay, whatever is open: no module answers any more

private:
    struct Now {
        State state = State::Lobby;
        GameModule* module = nullptr;
        int gameId = Resources::NOT_IN_GAME;
        Task next = nullptr; // what follows when this state has come to its end
    };
    void enter(Now now);
    void start(GameType type, int gameId, Task next = nullptr);
    void opened(const GameModule::OpenResult& result);
    void close(Task next);
    void putAway(Task next);

    Logger m_log{"CenterContent"};
    GameModules m_games;
    const GameCatalogue& m_catalogue;
    Now m_now;
    std::optional<Lifetime> m_question; // to the module: its answer is heard in this state alone
};
