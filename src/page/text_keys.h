#pragma once
#include <string_view>

// The keys of this room's texts. The game loads the texts from a web service; the folder texts/ has what that service sends.
// clang-format off

namespace FooterMessage {
inline constexpr std::string_view
    FAN_PAGE = "Lobby.FanPage",
    FAN_PAGE_TICKER = "Lobby.FanPageTicker",
    SHARE = "Buttons.Share",
    INVITE = "Lobby.InviteFriendButton",
    INVITE_BOX = "Lobby.FriendBonusLabel",
    INVITE_TITLE = "Lobby.InviteFriendPopupHeader",
    INVITE_DESC = "Lobby.InviteFriendMessage";
}

// What the player tells his friends of his level in the open game, or of his own level
namespace LevelMessage {
inline constexpr std::string_view
    GAME_TITLE = "ShareMessages.GameLevelTitle",
    GAME_CAPTION = "ShareMessages.GameLevelMessage",
    GAME_DESCRIPTION = "ShareMessages.GameLevelDescription",
    PLAYER_TITLE = "ShareMessages.PlayerLevelTitle",
    PLAYER_CAPTION = "ShareMessages.PlayerLevelMessage",
    PLAYER_DESCRIPTION = "ShareMessages.PlayerLevelDescription";
}

// A picture of the table for the social network
namespace SharingMessage {
inline constexpr std::string_view
    TITLE = "Popups.ShotShareTitle",
    CONFIRM_BUTTON = "Buttons.Share",
    ASK_AGAIN = "ErrorMessages.ShotShareFailureMessage1",
    FAILURE = "ErrorMessages.ShotShareFailureMessage2";
}
