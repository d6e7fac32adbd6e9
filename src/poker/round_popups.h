#pragma once
#include "poker/round.h"

// Adds the popups that come after a hand, or in place of one. `playForLess` lowers the bet to what the balance allows.
void addRoundPopups(Resources& resources, Round& round, const Lifetime& table, std::function<void()> playForLess);
