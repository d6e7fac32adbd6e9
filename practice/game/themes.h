#pragma once
#include "messages/casino/records.h"
#include "practice/store/rows.h"

namespace practice {
// The table themes that the server offers; 0 and 1 are built into the game.
const std::vector<VPSkin>& serverThemes();
bool isServerTheme(int theme);
int themesLeft(const PlayerRow& player); // how many themes the player does not own yet
inline bool owns(const PlayerRow& player, int theme)
{
    return std::find(player.themes.begin(), player.themes.end(), theme) != player.themes.end();
}
}
