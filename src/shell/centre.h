#pragma once
#include "core/log.h"
#include "kit/flying_coins.h"
#include "kit/game_loading_screen.h"
#include "kit/game_modules.h"
#include "shell/header.h"
#include "shell/lobby.h"

// The header, and the room below it, in which the lobby or a game stands. Raises CHANGE when another one does, and passes on
// HEADER_MENU and UPDATE_HOME_ENABLED of AppEvent.
class Centre final : public Node {
public:
    Centre(Resources& resources, GameModules& games)
        : m_resources(resources)
        , m_games(games)
    {
    }
    int gameId() const { return m_game ? m_game->currentGameId() : Resources::NOT_IN_GAME; } // once it is open
    bool isInGame() const { return m_game; } // from the start of its opening
    bool isLoading() const { return m_loading; }

    using Leave = GameModule::Leave;
    void openLobby(Leave leave = Leave::IfPossible); // the open game may refuse, or finish its hand first
    void openGame(GameType type, int gameId);
    // Of the open game, or of the latest one of that type, which is opened for it.
    void openOptions(std::optional<GameType> type = {});

private:
    void build() override;
    void showLobby();
    void putGameAway();

    void start(GameType type, int gameId);
    void listenToGame();
    void loadIcon(int gameId);
    void opened(const GameModule::Opened& result);
    void showGame();
    void fail(const std::string& error);
    void leaveLoading(); // by its button or the Back key
    void cancelOpening();
    void closeLoading();

    void setLoadingArt(bool loading);
    void playLoadingMusic();

    Logger m_log{"CenterContent"};
    Resources& m_resources;
    GameModules& m_games;
    FlyingCoins m_coins{m_resources.assets, m_resources.effects};
    Header* m_header = nullptr;
    Node* m_room = nullptr;
    Lobby* m_lobby = nullptr; // none while a game is opened or open

    GameModule* m_game = nullptr;
    std::optional<Lifetime> m_gameStay; // from the start of its opening until it is put away
    GameLoadingScreen* m_loading = nullptr;
    std::function<void()> m_show; // the game waits for the player to press the button
    bool m_opensOptions = false; // as soon as the game is open

    bool m_loadsArt = false;
    std::shared_ptr<SoundController> m_music; // meanwhile
};
