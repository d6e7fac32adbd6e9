#pragma once
#include "core/events.h"
#include <cstdint>
#include <string>

class Node;

// What screens tell those who own them, and what the player model tells everybody.
namespace AppEvent {
// Whose card to show.
struct CardOwner {
    std::int64_t userId = 0; // 0: the player's own card
    std::string externalId, displayName;
};

// Menus, header and footer
inline constexpr EventType<> LOG_OUT{"logOut"};
inline constexpr EventType<> HOME{"home"}; // back to the lobby
inline constexpr EventType<> SETTINGS{"settings"};
inline constexpr EventType<> OPTIONS{"options"}; // of the open game
inline constexpr EventType<> CHANGE_PASSWORD{"changePassword"};
inline constexpr EventType<> HELP{"help"};
inline constexpr EventType<CardOwner> PLAYER_CARD{"playerCard"};
inline constexpr EventType<> SHARE_LEVEL{"shareLevel"};
inline constexpr EventType<> SORT_CHANGE{"sortChange"}; // of the games in the lobby
inline constexpr EventType<std::string> SWITCH_TO_SLOTS{"switchToSlots"}; // to this edition's slots app
inline constexpr EventType<std::string> SWITCH_CASINO{"switchCasino"}; // to this edition's poker app
inline constexpr EventType<> RATE_APP{"rateApp"};
inline constexpr EventType<> OPEN_GUEST_WARNING{"openGuestWarning"};
inline constexpr EventType<> HEADER_MENU{"headerMenu"}; // opens and closes the side menu
inline constexpr EventType<> HEADER_STORE{"headerStore"};
inline constexpr EventType<> HEADER_PAYTABLE{"headerPaytable"}; // opens and closes the game's paytable
inline constexpr EventType<> HEADER_SLOTS{"headerSlots"};

// The player model
inline constexpr EventType<> PLAYER_CHANGE_ME{"playerChangeMe"}; // another player object stands for the player
inline constexpr EventType<> PLAYER_RECONNECT{"playerReconnect"}; // a reconnect has finished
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
inline constexpr EventType<bool> UPDATE_HOME_ENABLED{"updatedHomeEnabled"};

inline constexpr EventType<> DISABLED_TRIGGERED{"disabledTriggered"}; // a key was pressed while keys are switched off
}
