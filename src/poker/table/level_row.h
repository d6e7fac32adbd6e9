#pragma once
#include "kit/level_meter.h"

// The game's logo, between the levels of the player and of his play in this game. In a page these stand elsewhere.
class LevelRow final : public Node {
public:
    LevelRow(Resources& resources, int gameId, float width)
        : m_resources(resources)
        , m_gameId(gameId)
        , m_width(width)
    {
    }
    bool hasMeters() const { return m_player != nullptr; }
    float height() const override; // of the meters, beyond which the logo may reach; without them its own
    void follow(); // the levels have changed
    void place(float top); // in the parent, over whose edge the logo does not go

private:
    void build() override;

    Resources& m_resources;
    int m_gameId;
    float m_width;
    Node* m_logo = nullptr; // none: not loaded
    LevelMeter *m_player = nullptr, *m_game = nullptr;
};
