#pragma once
#include "controls/button.h"
#include "core/resources.h"
#include "kit/level_meter.h"

// Below the table's footer in a page: both levels, which stand above the cards elsewhere, and the way back to the lobby.
class LevelBar final : public Control {
public:
    LevelBar(Resources& resources, int gameId)
        : m_resources(resources)
        , m_gameId(gameId)
    {
    }
    void follow(); // the levels have changed
    Button& cashOut() const { return *m_cashOut; }

private:
    void build() override;
    void leave();

    Resources& m_resources;
    int m_gameId;
    LevelMeter *m_player = nullptr, *m_game = nullptr;
    Button* m_cashOut = nullptr;
};
