#pragma once
#include "messages/casino/records.h"
#include "model/player.h"

// The level, and as a fraction below 1 how much has been done of the way to the next one.
double levelOf(const Player& player);
double levelOf(const GamePlayerData& game);
