#pragma once
#include "kit/panel_popup.h"

struct GameLevelUp {
    int gameId = -1;
    int level = 0; // the new one
    std::int64_t credits = 0; // what the player gets for it, in hundredths
    std::int64_t lobbyCredits = 0; // what the game gives in the lobby from now on
};

// Tells of the player's new level in one game. The popup closes by itself and raises CLOSE then.
class GameLevelUpPopup final : public PanelPopup {
public:
    GameLevelUpPopup(Resources& resources, const GameLevelUp& levelUp);

private:
    void build() override;
    void addBadge();
    void addText(std::string text, const TextFormat& format, const Rectangle& place);
    Node& addAwards(float textsEnd = 0); // `textsEnd` is where the texts end that may stand on the frame

    GameLevelUp m_levelUp;
};
