#pragma once
#include "popups/reward_popup.h"

// Tells of a theme that a promotion grants, or of themes that the player may choose in the game options.
class ThemePopup final : public RewardPopup {
public:
    static constexpr int OF_HIS_CHOICE = -1;
    ThemePopup(Resources& resources, NoticeText text, int theme, std::string notification);

private:
    void build() override;
    void addThemePicture();

    int m_theme;
};
