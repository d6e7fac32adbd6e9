#pragma once
#include "core/resources.h"

// Tells the player's friends which level he has reached in this game; with NOT_IN_GAME, his level as a player.
void shareLevel(const Resources& resources, int gameId);
