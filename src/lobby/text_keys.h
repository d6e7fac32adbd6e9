#pragma once
#include <string>
#include <string_view>

// The keys of this room's texts. The game loads the texts from a web service; the folder texts/ has what that service sends.
// clang-format off

namespace LobbyMessage {
inline constexpr std::string_view
    LEVEL = "Labels.PlayerLevel", // no screen shows this text
    NEW_GAME = "GameRoom.NewGameLabel",
    CONTINUE_HAND_LINE1 = "Lobby.ContinueHandQuestion1",
    CONTINUE_HAND_LINE2 = "Lobby.ContinueHandQuestion2",
    COLLECT_CREDITS = "Lobby.CollectBonusButton",
    COLLECT_CREDITS_TIMER = "Lobby.TimeUntilBonus",
    SWITCH_TO_SLOTS = "Lobby.RealSlotsSwitch",
    SORT_ALPHABETIC = "Settings.AZSorting",
    SORT_LEVEL = "Settings.LevelSorting",
    CLOSE_CONFIRM_TITLE = "Popups.ExitGameTitle",
    CLOSE_CONFIRM_TEXT = "Popups.ExitGameMessage",
    CLOSE_CONFIRM_BTN_YES = "Buttons.Yes",
    CLOSE_CONFIRM_BTN_NO = "Buttons.No",
    ERROR_INIT_GAME = "ErrorMessages.GameInitializationFailure";
}
