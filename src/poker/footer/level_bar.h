#pragma once
#include "controls/button.h"
#include "core/resources.h"
#include "kit/level_meter.h"

// The bar below the footer in a web page. It has both level meters, which elsewhere stand above the cards, and the button that
// leads back to the lobby.
class LevelBar final : public Control {
public:
    LevelBar(Resources& resources, int gameId)
        : m_resources(resources)
        , m_gameId(gameId)
    {
    }
    void refresh(); // shows the present levels
    Button& cashOut() const { return *m_cashOut; }

private:
    void build() override;
    void leave();

    Resources& m_resources;
    int m_gameId;
    LevelMeter *m_player = nullptr, *m_game = nullptr;
    Button* m_cashOut = nullptr;
};
