#pragma once
#include "kit/level_meter.h"

// One meter shows the player's level as it is now, the other that of his play in this game.
void followLevels(Resources& resources, int gameId, LevelMeter& player, LevelMeter& game);
