#pragma once
#include "kit/loading_screen.h"

// Shown while the player is being connected. Most players are in after a moment, so the screen is invisible at first, though
// nothing below it can be touched.
class ConnectingScreen final : public LoadingScreen {
public:
    ConnectingScreen(Resources& resources, std::string text)
        : LoadingScreen(resources, Covers::Stage)
        , m_text(std::move(text))
    {
    }

private:
    void build() override;

    std::string m_text;
};
