#pragma once
#include <string>
#include <string_view>

// The keys of this room's texts. The game loads the texts from a web service; the folder texts/ has what that service sends.
// clang-format off

// Help. WEB texts are those of a page, and FB stands for the fan page in the social network.
namespace ContactUsMessage {
inline constexpr std::string_view
    TITLE = "Help.HelpPage.Header",
    SUBTITLE = "Help.HelpPage.Subtitle",
    VERSION = "Settings.AppVersion",
    EMAIL_TITLE = "Help.HelpPage.EmailTitle",
    EMAIL_TEXT = "Help.HelpPage.EmailSubtitle",
    ASK_TITLE = "Help.HelpPage.FacebookTitle",
    ASK_TEXT = "Help.HelpPage.FacebookSubtitle",
    WEB_TITLE = "Help.MainPageHeader",
    WEB_FB_TEXT = "Help.Feedback",
    WEB_FB_BUTTON = "Help.AskButton",
    WEB_EMAIL_TEXT_1 = "Help.EmailUs",
    WEB_EMAIL_TEXT_2 = "Help.EmailMessage";
}

// SOUND_LABEL to LOG_OUT_LABEL are for the menu of settings in a page, all others for the popup of phones and tablets.
namespace SettingMessage {
inline constexpr std::string_view
    NOTIFICATIONS_TITLE = "Settings.NotificationsTitle.iPhone",
    NOTIFICATIONS_SUBTITLE = "Settings.NotificationsSubtitle.iPhone",
    NOTIFICATIONS_NOTIFICATIONS = "Settings.NotificationsMessage.iPhone",
    SOUND_TITLE = "Buttons.Sound",
    SOUND_MUSIC = "Settings.SoundMusic.iPhone",
    SOUND_FX = "Settings.SoundFX.iPhone",
    VIBRATION_TITLE = "Settings.VibrationTitle.iPhone",
    VIBRATION_SUBTITLE = "Settings.VibrationSubtitle.iPhone",
    VIBRATION_VIBRATION = "Settings.VibrationLabel.iPhone",
    SOUND_LABEL = "Buttons.Sound",
    SOUND_LABEL_ON = "Buttons.On",
    SOUND_LABEL_OFF = "Buttons.Off",
    SORT_LABEL = "Settings.SortGames",
    SORT_LEVEL = "Settings.LevelSorting",
    SORT_ALPHABETIC = "Settings.AZSorting",
    LANGUAGES_LABEL = "Settings.Languages",
    HELP_LABEL = "Settings.Help",
    CHANGE_PASSWORD_LABEL = "Settings.ChangePassword",
    LOG_OUT_LABEL = "Buttons.Logout",
    TURN_OFF = "Buttons.TurnOff";
}

// The side menu
namespace MenuMessage {
inline constexpr std::string_view
    LOGGED_IN = "Menu.FacebookLoginDetails",
    LOGGED_IN_GUEST = "Menu.GuestLoginDetails",
    LOG_OUT = "Buttons.Logout",
    HOME = "Menu.HomeButton",
    PLAYER_CARD = "Menu.PlayerCard",
    GAME_OPTIONS = "Menu.GameOptions",
    SETTINGS = "Menu.Settings",
    CHANGE_PASSWORD = "Menu.ChangePassword",
    HELP = "Menu.Help",
    SHARE = "Buttons.Share", // no entry has this text
    RATE_APP = "Menu.RateApp";
}

namespace PlayerCardMessage {
inline constexpr std::string_view
    TAB_SLOTS = "PlayerCard.SlotsTab",
    TAB_VP = "PlayerCard.VPTab",
    HEADER_LEVEL = "PlayerCard.GameLevel",
    HEADER_MAXWIN = "PlayerCard.MaxWin",
    HEADER_EARNED = "PlayerCard.CreditsEarned",
    PLAYER_LEVEL = "PlayerCard.PlayerLevel",
    DETAILS_CREDITS = "PlayerCard.TotalCredits",
    DETAILS_HANDS = "PlayerCard.TotalHands",
    DETAILS_DOUBLEWINS = "PlayerCard.DoubleWins";
}

namespace HeaderMessage {
inline constexpr std::string_view
    BUTTON_STORE_BUY = "Lobby.BuyButton",
    BUTTON_STORE_SALE = "Lobby.SaleButton",
    BUTTON_SLOTS = "Lobby.SlotsSwitch",
    PAYTABLE = "Lobby.Paytable.iPhone";
}
