#pragma once
#include "kit/loading_screen.h"

// While the player is being connected. Most are in a moment, so it is not seen at first, though nothing below it can be touched.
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
