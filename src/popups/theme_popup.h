#pragma once
#include "popups/reward_popup.h"

// A promotion grants a theme of the table, or themes of the player's choice, which he finds in the game options.
class ThemePopup final : public RewardPopup {
public:
    static constexpr int OF_HIS_CHOICE = -1;
    ThemePopup(Resources& resources, NoticeText text, int theme, std::string notification);

private:
    void build() override;
    void addThemePicture();

    int m_theme;
};
