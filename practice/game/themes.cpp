#include "practice/game/themes.h"

namespace practice {
const std::vector<VPSkin>& serverThemes()
{
    static const std::vector<VPSkin> themes{
        {2, "Reward.Own.PeacockTitle", "Reward.Own.PeacockMessage", "0E9A90"},
        {3, "Reward.Own.MoonlightTitle", "Reward.Own.MoonlightMessage", "2C5A96"},
    };
    return themes;
}
bool isServerTheme(int theme)
{
    const auto& themes = serverThemes();
    return std::any_of(themes.begin(), themes.end(), [theme](const VPSkin& each) { return each.id == theme; });
}
int themesLeft(const PlayerRow& player)
{
    const auto& themes = serverThemes();
    return static_cast<int>(
        std::count_if(themes.begin(), themes.end(), [&](const VPSkin& theme) { return !owns(player, theme.id); }));
}
}
