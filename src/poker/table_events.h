#pragma once
#include "core/events.h"

// What the player does at the table.
inline constexpr EventType<> HELD_CHANGE{"heldChange"}; // a card was held or released, or picked in a double-up
inline constexpr EventType<> DEAL_OR_DRAW{"dealOrDraw"}; // the main button was pressed, whatever it says
inline constexpr EventType<> DOUBLE_UP{"doubleUp"};
inline constexpr EventType<> BET_CHANGE{"betChange"};
