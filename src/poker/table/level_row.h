#pragma once
#include "kit/level_meter.h"

// The game's logo between two meters: the player's level, and his level in this game. In a page the meters stand elsewhere.
class LevelRow final : public Node {
public:
    static constexpr EventType<> LOGO_HAS_COME{"logoHasCome"}; // later than the row: place() must be called again

    LevelRow(Resources& resources, int gameId, float width)
        : m_resources(resources)
        , m_gameId(gameId)
        , m_width(width)
    {
    }
    bool hasMeters() const { return m_player != nullptr; }
    // The height of the meters, beyond which the logo may reach; without meters, that of the logo.
    float height() const override;
    void refresh(); // shows the present levels
    void place(float top); // sets the y of the row; the logo never reaches above the edge of the parent

private:
    void build() override;
    void addLogo(std::string_view art);

    Resources& m_resources;
    int m_gameId;
    float m_width;
    Node* m_logo = nullptr; // null: its picture has not loaded yet
    LevelMeter *m_player = nullptr, *m_game = nullptr;
};
