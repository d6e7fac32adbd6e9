#pragma once
#include "poker/round.h"

// What the player is told after a hand, or in place of one. `playForLess` lowers his bet to what the balance allows.
void addRoundPopups(Resources& resources, Round& round, const Lifetime& table, std::function<void()> playForLess);
