#pragma once
#include "display/text_format.h"
#include "kit/panel_popup.h"

struct PlayerLevelUp {
    int level = 0; // the new one
    std::int64_t credits = 0; // what the player gets for it, in hundredths
    bool raisesBets = false; // he may bet more from now on
};

// Congratulates the player on a new level of his own. The popup closes by itself and raises CLOSE then.
class PlayerLevelUpPopup final : public PanelPopup {
public:
    PlayerLevelUpPopup(Resources& resources, const PlayerLevelUp& levelUp);

private:
    void build() override;
    void addText(std::string_view key, const TextFormat& format, float y, float height);
    Node& addAwards();

    PlayerLevelUp m_levelUp;
};
