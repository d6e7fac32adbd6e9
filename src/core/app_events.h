#pragma once
#include "core/events.h"
#include <cstdint>
#include <string>

class Node;

// What screens tell those who own them, and what the player model tells everybody.
namespace AppEvent {
// The player model
inline constexpr EventType<> PLAYER_CHANGE_ME{"playerChangeMe"}; // the player has left, and everything that was shown to him goes
inline constexpr EventType<> PLAYER_RECONNECT{"playerReconnect"}; // a login has finished: his first, or another one
inline constexpr EventType<> PLAYER_CHANGE_CREDITS{"playerChangeCredits"};
inline constexpr EventType<> PLAYER_CHANGE_LEVEL{"playerChangeLevel"}; // of the player or of a game; a hand was completed
inline constexpr EventType<> PLAYER_CHANGE_BETS{"playerChangeBets"};
inline constexpr EventType<> PLAYER_CHANGE_SKINS{"playerChangeSkins"}; // the table themes that he owns
inline constexpr EventType<std::int64_t> PLAYER_SELECT_BET{"playerSelectBet"}; // a bet touched on the paytable
inline constexpr EventType<> PLAYER_INCOMPLETE_GAMES{"playerIncompleteGamesUpdate"};

// The table
inline constexpr EventType<std::string> ASSIGN_NEXT_ROLLUP_SOUND{"assignNextRollupSound"}; // empty: none
inline constexpr EventType<> VIBRATE{"vibrate"};
inline constexpr EventType<Node*> TWEEN_COINS{"tweenCoins"}; // from this node to the balance
inline constexpr EventType<> COMPLETE_CREDITS_ROLLUP{"completeCreditsRollup"};
inline constexpr EventType<> LOADING_START{"loadingStart"}; // of a game's art
inline constexpr EventType<> LOADING_STOP{"loadingStop"};
}
