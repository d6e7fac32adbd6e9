#pragma once
#include <string>
#include <string_view>

// The keys of this room's texts. The texts themselves are in texts/, from where the texts service answers them.
// clang-format off

// Shared by popups, confirmations and loading screens
namespace GeneralUIMessage {
inline constexpr std::string_view
    BUTTON_OK = "Buttons.OK",
    BUTTON_YES = "Buttons.Yes",
    BUTTON_NO = "Buttons.No",
    BUTTON_CANCEL = "Buttons.Cancel",
    BUTTON_CONTINUE = "Buttons.Continue",
    BUTTON_SAVE = "Buttons.Save",
    TITLE_ERROR = "ErrorMessages.ErrorTitle",
    LOADING_FOOTER = "GameLoading.Preloader",
    LOADING = "Login.LoadingMessage",
    CONNECTING = "Login.ConnectingMessage";
}

// The names of the editions, and the side menu's ways to their other apps
namespace CasinoMessage {
inline constexpr std::string_view
    VTC = "Labels.VantoCasino",
    KVB = "Labels.KivoBay",
    SWITCH_TO_VTC = "Menu.SwitchButton.VTCPoker",
    SWITCH_TO_KVB = "Menu.SwitchButton.KVBPoker",
    SWITCH_TO_SLOTS_VTC = "Menu.SwitchButton.VTC",
    SWITCH_TO_SLOTS_KVB = "Menu.SwitchButton.KVB";
// These give the key for an edition.
std::string name(std::string_view edition);
std::string switchTo(std::string_view edition);
std::string switchToSlots(std::string_view edition);
}

// How to play
namespace GameRulesMessage {
inline constexpr std::string_view
    TITLE = "GameTutorial.Title",
    PLAY_BUTTON = "GameTutorial.PlayButton";
std::string rules(int gameId);
}

// The placeholders of texts, where they stand in braces: "You have won {WIN}".
namespace Placeholder {
inline constexpr std::string_view
    WIN = "WIN",
    DOUBLE_WIN = "DOUBLE_WIN",
    COINS = "COINS",
    PLAYER_LEVEL = "PLAYER_LEVEL",
    GAME_LEVEL = "GAME_LEVEL",
    GAME_NAME = "GAME_NAME",
    THEMES = "THEMES", // how many
    THEME_NAME = "THEME_NAME",
    CASINO = "CASINO",
    APP_NAME = "APP_NAME",
    APP_VERSION_NUMBER = "APP_VERSION_NUMBER",
    USER_NAME = "USER_NAME",
    EMAIL = "EMAIL",
    FIELD = "FIELD", // the title of a form's field
    ERROR_TYPE = "ERROR_TYPE",
    ORDER_NUMBER = "ORDER_NUMBER",
    SPINS = "SPINS",
    HOURS = "h",
    MINUTES = "m",
    SECONDS = "s",
    // Followed by the package's index in the store
    BASE_PRICE = "BASE_PRICE",
    ACTUAL_PRICE = "ACTUAL_PRICE",
    PERCENT_OFF = "PERCENT_OFF";
}

// The names of the games, and an error that more than one room shows
namespace LobbyMessage {
inline constexpr std::string_view ERROR_COLLECT_CREDITS = "ErrorMessages.CollectCreditFailure";
std::string gameName(int gameId);
}
