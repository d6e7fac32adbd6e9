#pragma once
#include <string>
#include <string_view>

// The keys of all texts, by screen. The texts themselves come from the service; texts/ holds them.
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

namespace PopupMessage {
inline constexpr std::string_view
    NEWVERSION_TITLE = "Popups.NewVersionApp.Title",
    NEWVERSION_TEXT = "Popups.NewVersionApp",
    DISCONNECT_TEXT = "Popups.ConnectionRequired",
    DISCONNECT_BUTTON = "Buttons.Retry",
    FALLASLEEP_TITLE = "Popups.InactivityTitle",
    FALLASLEEP_TEXT = "Popups.InactivityMessage",
    CREDITS_TEXT = "Popups.LowCreditMessage",
    CREDITS_BTN_PLAY = "Buttons.Play",
    CREDITS_BTN_BUY = "Popups.LowCreditBuyMoreButton",
    LEVELUP_PLAYER_TITLE = "Popups.Congratulations",
    LEVELUP_PLAYER_TEXT1 = "Popups.PlayerLevelMessage",
    LEVELUP_PLAYER_TEXT2 = "Popups.PlayerLevelLevelLabel",
    LEVELUP_GAME_TEXT1 = "Popups.GameLevelHeader",
    LEVELUP_GAME_TEXT2 = "Popups.GameLevelLevelLabel",
    LEVELUP_CONTENTS_TITLE = "Popups.PlayerLevelAwarded",
    LEVELUP_CONTENTS_MAXBET = "Popups.PlayerLevelMaxBet",
    LEVELUP_GAME_THEME_FULL_TITLE = "Popups.Congratulations",
    LEVELUP_GAME_THEMES_FULL_TEXT = "Popups.MilestoneThemeUnlocks",
    LEVELUP_GAME_THEME_FULL_PLAY = "Popups.MilestonePlayButton",
    LEVELUP_GAME_THEME_FULL_UNLOCK = "Popups.MilestoneUnlockButton",
    SLOTGAMEUNLOCK_TITLE = "Popups.Congratulations",
    SLOTGAMEUNLOCK_TEXT = "Popups.MilestoneUnlockAny",
    SCREENSHOT_TITLE = "Popups.ShotShareTitle",
    SCREENSHOT_CONFIRM_BUTTON = "Buttons.Share",
    SCREENSHOT_ERROR_TITLE = "ErrorMessages.ErrorTitle",
    SCREENSHOT_ERROR_MESSAGE = "ErrorMessages.ShotShareFailureMessage1",
    SCREENSHOT_ERROR_MESSAGE2 = "ErrorMessages.ShotShareFailureMessage2",
    FRIENDINVITES_TITLE = "Popups.Congratulations",
    FRIENDINVITES_TEXT = "Popups.FriendInviteMessage",
    RATEAPP_TITLE = "Popups.RateAppTitle",
    RATEAPP_TEXT = "Popups.RateAppDescription",
    RATEAPP_BTN_RATE = "Popups.RateNowButton",
    RATEAPP_BTN_DECLINE = "Popups.RateLaterButton",
    RATEAPP_BTN_NEVER = "Popups.NeverRateButton";
}

// Posts to the social feed
namespace ShareMessage {
inline constexpr std::string_view
    SHARE_LOBBY_TITLE = "ShareMessages.PlayerLevelTitle",
    SHARE_LOBBY_CAPTION = "ShareMessages.PlayerLevelMessage",
    SHARE_LOBBY_DESCRIPTION = "ShareMessages.PlayerLevelDescription",
    SHARE_GAME_TITLE = "ShareMessages.GameLevelTitle",
    SHARE_GAME_CAPTION = "ShareMessages.GameLevelMessage",
    SHARE_GAME_DESCRIPTION = "ShareMessages.GameLevelDescription";
}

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

// The settings screen and the settings menu of the page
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
    LANGUAGES_LABEL = "Settings.Languages",
    HELP_LABEL = "Settings.Help",
    CHANGE_PASSWORD_LABEL = "Settings.ChangePassword",
    LOG_OUT_LABEL = "Buttons.Logout",
    TURN_OFF = "Buttons.TurnOff";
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
// By edition.
std::string name(std::string_view edition);
std::string switchTo(std::string_view edition);
std::string switchToSlots(std::string_view edition);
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
    SHARE = "Buttons.Share",
    RATE_APP = "Menu.RateApp";
}

// Choosing an account, the branded account's forms, guest warnings, failures
namespace LoginMessage {
inline constexpr std::string_view
    LOGIN_TITLE_FIRST = "Login.TitleUnlogged",
    LOGIN_TITLE = "Login.Title",
    LOGIN_LOGIN = "Login.LoginButtonTitle",
    LOGIN_FACEBOOK = "Labels.Facebook",
    LOGIN_NOLVAR = "Labels.Nolvar",
    LOGIN_NOLVAR_CREATE = "Login.CreateAccountMessage",
    LOGIN_GUEST = "Labels.Guest",
    LOGIN_CLOSE_TITLE = "ErrorMessages.ErrorTitle",
    LOGIN_CLOSE_TEXT = "ErrorMessages.LoginMessage",
    LOGIN_CLOSE_BUTTON = "Buttons.OK",
    NOLVAR_LOGIN_TITLE = "Login.LoginNolvarAccountHeader",
    NOLVAR_LOGIN_SUBTITLE = "Login.PleaseLogin",
    NOLVAR_LOGIN_EMAIL = "Labels.EmailAdress",
    NOLVAR_LOGIN_PASSWORD = "Labels.Password",
    NOLVAR_LOGIN_FORGOT = "Login.ForgotPassword",
    NOLVAR_LOGIN_BUTTON = "Buttons.Login",
    NOLVAR_CREATE_TITLE = "Login.CreateNolvarAccountHeader",
    NOLVAR_CREATE_SUBTITLE_LEFT = "Login.CurrentUserQuestion",
    NOLVAR_CREATE_SUBTITLE_RIGHT = "Login.CurrentUserAnswer",
    NOLVAR_CREATE_NAME_FIRST = "Labels.FirstName",
    NOLVAR_CREATE_NAME_LAST = "Labels.LastName",
    NOLVAR_CREATE_PASSWORD_CONFIRM = "Login.ConfirmPassword",
    NOLVAR_CREATE_PASSWORD_INFO = "Login.PasswordRestrictions",
    NOLVAR_CREATE_BUTTON = "Buttons.SignUp",
    GUEST_FIRSTTIME_TITLE = "Popups.GuestLoginHeader",
    GUEST_FIRSTTIME_TEXT = "Popups.GuestLoginMessage",
    GUEST_WARNING_TITLE = "Popups.GuestWarningHeader",
    GUEST_WARNING_TEXT1 = "Popups.GuestWarningMessage1",
    GUEST_WARNING_TEXT2 = "Popups.GuestWarningMessage2",
    GUEST_WARNING_BTN_NV = "Popups.GuestWarningCreateAccount",
    GUEST_WARNING_BTN_NO = "Popups.GuestWarningNoThanks",
    NOLVAR_CHANGEPW_SUBTITLE = "Login.ChangePassword.Title",
    NOLVAR_CHANGEPW_BUTTON = "Buttons.Submit",
    NOLVAR_CHANGEPW_PW_CURRENT = "Login.ChangePassword.Current",
    NOLVAR_CHANGEPW_PW_NEW = "Login.ChangePassword.New",
    NOLVAR_CHANGEPW_PW_NEW_CONFIRM = "Login.ChangePassword.Confirm",
    NOLVAR_CHANGEPW_SUCCESS = "Login.ChangePassword.Success",
    FAILURE_GENERIC_LOGIN = "ErrorMessages.AuthentificationFailureAllCaps",
    FAILURE_FACEBOOK = "ErrorMessages.FBLoginError",
    FAILURE_NOLVAR_LOGIN_USER = "ErrorMessages.WrongEmail",
    FAILURE_NOLVAR_LOGIN_OTHER = "ErrorMessages.AuthenticationFailure",
    FAILURE_NOLVAR_CREATE = "ErrorMessages.AccountCreationFailure",
    FAILURE_NOLVAR_CHANGEPW = "ErrorMessages.PasswordChangeFailure";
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

namespace LobbyMessage {
inline constexpr std::string_view
    LEVEL = "Labels.PlayerLevel",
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
    ERROR_COLLECT_CREDITS = "ErrorMessages.CollectCreditFailure",
    ERROR_INIT_GAME = "ErrorMessages.GameInitializationFailure",
    FOOTER_FAN_PAGE = "Lobby.FanPage",
    FOOTER_FAN_PAGE_TICKER = "Lobby.FanPageTicker",
    FOOTER_INVITE = "Lobby.InviteFriendButton",
    FOOTER_INVITE_BOX = "Lobby.FriendBonusLabel",
    FOOTER_SHARE = "Buttons.Share",
    FOOTER_INVITE_TITLE = "Lobby.InviteFriendPopupHeader",
    FOOTER_INVITE_DESC = "Lobby.InviteFriendMessage";
std::string gameName(int gameId);
}

namespace GameOptionMessage {
inline constexpr std::string_view
    WEB_POPUP_TITLE = "GameOptions.GameOptionsHeader",
    SKIN_TITLE = "GameOptions.Skin.TabHeader",
    SKIN_SUBTITLE = "GameOptions.Skin.TabSutitle",
    SKIN_SUBTITLE_ALLUNLOCKED = "GameOptions.Skin.UnlocksSubtitleAlternative",
    SKIN_CLASSIC = "GameOptions.Skin.ClassicPoker",
    SKIN_CONFIRMATION_TITLE = "GameOptions.Skin.ConfirmationTitle",
    SKIN_CONFIRMATION_TEXT = "GameOptions.Skin.ConfirmationMessage",
    SKIN_CONFIRMATION_FOOTER_DEFAULT = "GameOptions.Skin.ConfirmationLegalNotice",
    SKIN_UNLOCKS_SUBTITLE = "GameOptions.Skin.UnlocksSubtitle",
    SKIN_LOADING_TEXT = "GameOptions.Skin.LoadingMessage",
    AUTOHOLD_TITLE = "GameOptions.Autohold.TabHeader",
    AUTOHOLD_SUBTITLE = "GameOptions.Autohold.TabSubtitle",
    AUTOHOLD_STRATEGY = "GameOptions.Autohold.StrategyLabel",
    AUTOHOLD_AGGRESSIVE = "GameOptions.Autohold.AggressiveStrategyLabel",
    AUTOHOLD_AUTOSWAP_TITLE = "GameOptions.Autohold.AutoSwapTitle",
    AUTOHOLD_AUTOSWAP_TEXT = "GameOptions.Autohold.AutoSwapMessage",
    DOUBLEUP_TITLE = "GameOptions.DoubleUp.TabHeader",
    DOUBLEUP_SUBTITLE = "GameOptions.DoubleUp.TabSubtitle",
    DOUBLEUP_ON = "GameOptions.DoubleUp.DoubleUpLabel",
    PAYTABLE_TITLE = "GameOptions.Paytable.TabHeader",
    PAYTABLE_SUBTITLE = "GameOptions.Paytable.TabSubtitle",
    PAYTABLE_DEFAULT = "GameOptions.Paytable.DefaultLabel",
    PAYTABLE_CLASSIC = "GameOptions.Paytable.ClassicLabel",
    GAMEPLAY_TITLE = "GameOptions.Gameplay.TabHeader",
    GAMEPLAY_SUBTITLE = "GameOptions.Gamplay.TabSubtitle",
    GAMEPLAY_FLIP = "GameOptions.Gameplay.CardFlipLabel",
    TUTORIAL_TITLE = "GameOptions.HowToPlay.TabHeader",
    TURN_OFF = "Buttons.TurnOff";
}

namespace GeneralPokerMessage {
inline constexpr std::string_view
    TRANSACTION_ERROR = "ErrorMessages.GameResetMessage";
}

// The poker footer
namespace MeterPanelMessage {
inline constexpr std::string_view
    BUTTON_DEAL = "MeterPanel.DealButton",
    BUTTON_DRAW = "MeterPanel.DrawButton",
    BUTTON_REVEAL = "MeterPanel.RevealButton",
    BUTTON_COLLECT = "MeterPanel.CollectButton",
    BUTTON_OPTIONS = "MeterPanel.OptionsButton",
    BUTTON_CASH_OUT = "MeterPanel.CashOutButton",
    LABEL_SPEED = "MeterPanel.SpeedLabel",
    LABEL_BET = "MeterPanel.BetAmountLabel",
    LABEL_WIN = "MeterPanel.WinLabel",
    LABEL_BALANCE = "MeterPanel.CreditsLabel",
    LABEL_DOUBLE_UP_1 = "MeterPanel.DoubleOrNothingLabel1",
    LABEL_DOUBLE_UP_2 = "MeterPanel.DoubleOrNothingLabel2",
    LABEL_DOUBLE_UP_INNER_1 = "MeterPanel.DoubleWinToLabel1",
    LABEL_DOUBLE_UP_INNER_2 = "MeterPanel.DoubleWinToLabel2";
}

namespace StoreMessage {
inline constexpr std::string_view
    BUTTON_PROMOCODE = "Store.PromoCodeButton",
    BUTTON_GIFTCARD = "Store.GiftCardButton",
    BUTTON_BUY = "Store.BuyButton",
    BUTTON_SUBMIT = "Buttons.Submit",
    PROMO_TITLE = "Store.CodePopup.Header",
    PROMO_SUBTITLE = "Store.CodePopup.Subtitle",
    LOADING_TITLE = "Popups.Store.ConnectionTitle",
    LOADING_TEXT = "Popups.Store.ConnectionMessage",
    ERROR_TITLE = "Popups.Store.ErrorTitle",
    ERROR_TEXT = "Popups.Store.ErrorMessage",
    PURCHASE_ERROR_TITLE = "Popups.Store.PurchaseErrorTitle",
    PURCHASE_ERROR_TEXT = "Popups.Store.PurchaseErrorMessage",
    PURCHASE_INIT_TITLE = "Popups.Store.OrderStatusTitle",
    PURCHASE_INIT_TEXT = "Popups.Store.OrderStatusMessage",
    PURCHASE_SUCC_TITLE = "Popups.Store.PurchaseCompleteTitle",
    PURCHASE_SUCC_TEXT = "Popups.Store.PurchaseCompleteMessage";
}

namespace HeaderMessage {
inline constexpr std::string_view
    BUTTON_STORE_BUY = "Lobby.BuyButton",
    BUTTON_STORE_SALE = "Lobby.SaleButton",
    BUTTON_SLOTS = "Lobby.SlotsSwitch",
    PAYTABLE = "Lobby.Paytable.iPhone";
}

// How to play
namespace GameRulesMessage {
inline constexpr std::string_view
    TITLE = "GameTutorial.Title",
    PLAY_BUTTON = "GameTutorial.PlayButton";
std::string rules(int gameId);
}

namespace PaylineMessage {
inline constexpr std::string_view
    RETURN_TO_GAME = "ErrorMessages.GameResetButton";
// A hand's name by the server's id of the payline. A grid of `columns` may have a shorter form of its own; where it
// has none, the plain one serves.
std::string handName(int payline);
std::string handName(int payline, int columns);
}

// On the hand
namespace HandGenericMessage {
inline constexpr std::string_view
    HELD = "InGame.HeldLabel",
    DEALER = "InGame.DealerButton",
    DOUBLE_UP_TITLE = "InGame.DoubleWinningsTitle",
    DOUBLE_UP_SUBTITLE = "InGame.DoubleWinningMessage",
    DOUBLE_UP_CHOOSE = "InGame.ChooseLabel";
}

// The pill after a hand
namespace HandResultMessage {
inline constexpr std::string_view
    LOSE = "InGame.LoseMessage",
    PUSH = "InGame.PushMessage",
    WINNER = "InGame.WinnerMessage",
    PLAY_AGAIN = "InGame.PlayAgainMessage",
    WON_AMOUNT = "InGame.WinningAmountMessage";
}

namespace KeyboardShortcutMessage {
inline constexpr std::string_view
    TITLE = "GameTutorial.ShortcutsTitle",
    KEY_SPACEBAR = "GameTutorial.SpacebarKey",
    KEY_ENTER = "GameTutorial.EnterKey",
    LABEL_DEALDRAW = "GameTutorial.DealDrawLabel",
    LABEL_CHANGEBET = "GameTutorial.ChangeBetLabel",
    LABEL_HOLDCARDS = "GameTutorial.HoldCardLabel",
    LABEL_DOUBLEORNOTHING = "GameTutorial.DoubleOrNothingLabel";
}

// What texts leave open, in braces: "You have won {WIN}".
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
