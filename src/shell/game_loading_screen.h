#pragma once
#include "kit/loading_screen.h"
#include "kit/text_box.h"

// How to play a game, while it is opened.
class GameLoadingScreen final : public LoadingScreen {
public:
    GameLoadingScreen(Resources& resources, int gameId, std::unique_ptr<Control> keys = nullptr) // that play it, if any
        : LoadingScreen(resources)
        , m_gameId(gameId)
        , m_keys(std::move(keys))
    {
    }
    // The game is ready and waits for the player. From now on CLOSE means that he wants to play.
    void showPlayButton();

private:
    void build() override;

    float waitInPage();

    int m_gameId;
    std::unique_ptr<Control> m_keys; // until they are built in
    TextBox* m_loading = nullptr; // in a page: where the button will be
};
