#pragma once
#include <string>
#include <string_view>

// The keys of this room's texts. The game loads the texts from a web service; the folder texts/ has what that service sends.
// clang-format off

namespace PopupMessage {
inline std::string rewardedGame(int id) { return "Games." + std::to_string(id) + ".Name"; }
inline constexpr std::string_view
    NEWVERSION_TITLE = "Popups.NewVersionApp.Title",
    NEWVERSION_TEXT = "Popups.NewVersionApp",
    DISCONNECT_TEXT = "Popups.ConnectionRequired",
    WEAK_CONNECTION = "Login.Own.WeakConnection",
    DISCONNECT_BUTTON = "Buttons.Retry",
    FALLASLEEP_TITLE = "Popups.InactivityTitle",
    FALLASLEEP_TEXT = "Popups.InactivityMessage",
    CREDITS_TEXT = "Popups.LowCreditMessage",
    CREDITS_NO_BET_TEXT = "Popups.Own.LowCreditNoBetMessage",
    CREDITS_BTN_PLAY = "Buttons.Play",
    CREDITS_BTN_BUY = "Popups.LowCreditBuyMoreButton",
    LEVELUP_PLAYER_TITLE = "Popups.Congratulations",
    LEVELUP_PLAYER_TEXT1 = "Popups.PlayerLevelMessage",
    LEVELUP_PLAYER_TEXT2 = "Popups.PlayerLevelLevelLabel",
    LEVELUP_GAME_TEXT1 = "Popups.GameLevelHeader",
    LEVELUP_GAME_TEXT2 = "Popups.GameLevelLevelLabel",
    LEVELUP_CONTENTS_TITLE = "Popups.PlayerLevelAwarded",
    LEVELUP_CONTENTS_MAXBET = "Popups.PlayerLevelMaxBet",
    LEVELUP_GAME_THEME_FULL_TITLE = "Popups.Congratulations", // this one and the next three: ThemeChoicePopup
    LEVELUP_GAME_THEMES_FULL_TEXT = "Popups.MilestoneThemeUnlocks",
    LEVELUP_GAME_THEME_FULL_PLAY = "Popups.MilestonePlayButton",
    LEVELUP_GAME_THEME_FULL_UNLOCK = "Popups.MilestoneUnlockButton",
    SLOTGAMEUNLOCK_TITLE = "Popups.Congratulations",
    SLOTGAMEUNLOCK_TEXT = "Popups.MilestoneUnlockAny",
    REWARD_LATER = "Reward.Own.Later",
    REWARD_GONE = "Reward.Own.Gone",
    FRIENDINVITES_TITLE = "Popups.Congratulations",
    FRIENDINVITES_TEXT = "Popups.FriendInviteMessage",
    RATEAPP_TITLE = "Popups.RateAppTitle",
    RATEAPP_TEXT = "Popups.RateAppDescription",
    RATEAPP_BTN_RATE = "Popups.RateNowButton",
    RATEAPP_BTN_DECLINE = "Popups.RateLaterButton",
    RATEAPP_BTN_NEVER = "Popups.NeverRateButton";
}
