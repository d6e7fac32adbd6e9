#pragma once
#include "kit/level_meter.h"

// Shows the player's present level in one meter, and his level in this game in the other.
void showLevels(Resources& resources, int gameId, LevelMeter& player, LevelMeter& game);
