#pragma once
#include "core/events.h"
#include <cstdint>
#include <string>

class Node;

// Screens raise these events for their owners; the player model raises its events for everybody.
namespace AppEvent {
// The player model
// Somebody else plays from now on, or nobody: what the last player saw is removed.
inline constexpr EventType<> PLAYER_CHANGE_ME{"playerChangeMe"};
inline constexpr EventType<> PLAYER_RECONNECT{"playerReconnect"}; // a login has finished, the first one or a later one
inline constexpr EventType<> PLAYER_CHANGE_CREDITS{"playerChangeCredits"};
// The level of the player or of a game may have changed: this event also follows each hand.
inline constexpr EventType<> PLAYER_CHANGE_LEVEL{"playerChangeLevel"};
inline constexpr EventType<> PLAYER_CHANGE_BETS{"playerChangeBets"}; // the player may choose other bets now
inline constexpr EventType<> PLAYER_CHANGE_SKINS{"playerChangeSkins"}; // the player owns other table themes now
inline constexpr EventType<std::int64_t> PLAYER_SELECT_BET{"playerSelectBet"}; // raised by the paytable: the bet touched there
// The player's unfinished hands may have changed, or it has become clear or unclear which there are.
inline constexpr EventType<> PLAYER_INCOMPLETE_GAMES{"playerIncompleteGamesUpdate"};

// The table. In a rollup, the balance counts up to its new amount.
inline constexpr EventType<std::string> ASSIGN_NEXT_ROLLUP_SOUND{"assignNextRollupSound"}; // an empty name means no sound
inline constexpr EventType<> VIBRATE{"vibrate"};
inline constexpr EventType<Node*> TWEEN_COINS{"tweenCoins"}; // coins fly from this node to the balance
inline constexpr EventType<> COMPLETE_CREDITS_ROLLUP{"completeCreditsRollup"}; // the rollup shall end at once
inline constexpr EventType<> LOADING_START{"loadingStart"}; // a game's art is being loaded
inline constexpr EventType<> LOADING_STOP{"loadingStop"};
}
