#pragma once
#include "messages/casino/records.h"
#include "model/player.h"

// Returns the level plus a fraction below 1, which tells how much of the way to the next level is done.
double levelOf(const Player& player);
double levelOf(const GamePlayerData& game);
