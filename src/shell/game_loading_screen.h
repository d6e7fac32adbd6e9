#pragma once
#include "kit/loading_screen.h"
#include "kit/text_box.h"

// Explains how to play a game while it opens.
class GameLoadingScreen final : public LoadingScreen {
public:
    // `keys` shows the keys that play the game, if there are any.
    GameLoadingScreen(Resources& resources, int gameId, std::unique_ptr<Control> keys = nullptr)
        : LoadingScreen(resources)
        , m_gameId(gameId)
        , m_keys(std::move(keys))
    {
    }
    // Call this when the game is ready and waits for the player. From then on, CLOSE means that he wants to play.
    void showPlayButton();

private:
    void build() override;

    float waitInPage();

    int m_gameId;
    std::unique_ptr<Control> m_keys; // empty after build()
    TextBox* m_loading = nullptr; // only in a page, at the place of the later button
};
