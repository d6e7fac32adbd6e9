#pragma once
#include "kit/loading_screen.h"

// While the player is being connected.
class ConnectingScreen final : public LoadingScreen {
public:
    ConnectingScreen(Resources& resources, std::string text)
        : LoadingScreen(resources)
        , m_text(std::move(text))
    {
    }

private:
    void build() override;

    std::string m_text;
};
