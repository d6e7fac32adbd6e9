#pragma once
#include "messages/casino/records.h"
#include "model/player.h"

// Returns the level plus a fraction below 1, which tells how far it is done on the way to the next level.
double levelOf(const Player& player);
double levelOf(const GamePlayerData& game);
