#pragma once
#include "kit/loading_screen.h"

// How to play a game, while it is opened.
class GameLoadingScreen final : public LoadingScreen {
public:
    GameLoadingScreen(Resources& resources, int gameId, float header = 0, float footer = 0)
        : LoadingScreen(resources, header, footer)
        , m_gameId(gameId)
    {
    }
    // The game is ready and waits for the player. From now on CLOSE means that he wants to play.
    void showPlayButton();

private:
    void build() override;

    int m_gameId;
};
