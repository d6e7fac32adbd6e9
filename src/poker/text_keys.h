#pragma once
#include <string>
#include <string_view>

// The keys of this room's texts. The game loads the texts from a web service; the folder texts/ has what that service sends.
// clang-format off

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
    TRANSACTION_ERROR = "ErrorMessages.GameResetMessage",
    HAND_GONE = "ErrorMessages.Own.HandGone",
    NOT_DEALT = "ErrorMessages.Own.NotDealt";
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

namespace PaylineMessage {
inline constexpr std::string_view
    RETURN_TO_GAME = "ErrorMessages.GameResetButton"; // closes the paytable of a phone
// The key of a hand's name, by the server's id of the payline.
std::string handName(int payline);
// The key of a shorter form for a grid with this many columns. Not every name has one.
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
