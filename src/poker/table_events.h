#pragma once
#include "core/events.h"
#include <cstdint>

// What the player does at the table. The parts of the table raise them, and the table passes them on with the bet.
struct TableAction {
    std::int64_t bet = 0; // hundredths; 0 until the table has filled it in
};
inline constexpr EventType<> HELD_CHANGE{"heldChange"}; // a card was held or released, or picked in a double-up
inline constexpr EventType<TableAction> DEAL_OR_DRAW{"dealOrDraw"}; // the main button, whatever it says
inline constexpr EventType<TableAction> DOUBLE_UP{"doubleUp"};
inline constexpr EventType<> BET_CHANGE{"betChange"};
inline constexpr EventType<TableAction> FORCE_COLLECT{"forceCollect"}; // a win is shown, and double-up is switched off
