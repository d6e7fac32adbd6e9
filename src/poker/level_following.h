#pragma once
#include "kit/level_meter.h"

// One meter shows the player's level, the other that of his play in this game, for as long as they are there.
void followLevels(Resources& resources, int gameId, LevelMeter& player, LevelMeter& game);
