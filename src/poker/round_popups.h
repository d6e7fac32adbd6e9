#pragma once
#include "poker/round.h"

// Adds the popups that come after a hand, or in place of one. `lowerBet` fits the bet to the balance. The player hears of a new
// level even if he has left the table by then, but not when he has logged out, which ends the module.
void addRoundPopups(
    Resources& resources, Round& round, const Lifetime& module, const Lifetime& table, std::function<void()> lowerBet);
