#pragma once
#include "kit/opened.h"
#include "kit/question.h"
#include "lobby/lobby_credits.h"
#include "lobby/lobby_games.h"
#include "sound/audio_manager.h"

class GameGrid;

// The screen on which the player chooses a game and collects the credits that wait there. Here, the Back key asks whether to
// leave the app.
class Lobby final : public Node {
public:
    Lobby(Resources& resources, float headerHeight)
        : m_resources(resources)
        , m_headerHeight(headerHeight)
        , m_games(resources)
        , m_credits(resources)
    {
    }

private:
    void build() override;
    void addContents();
    void addWebContents();
    void addControls(float top);
    void choose(int gameId);
    void collected(const LobbyCredits::Collection& collection);
    void askToLeave();

    Resources& m_resources;
    const float m_headerHeight;
    LobbyGames m_games;
    LobbyCredits m_credits;
    GameGrid* m_grid = nullptr;
    Opened<Question> m_question; // asks whether to leave the app
};
