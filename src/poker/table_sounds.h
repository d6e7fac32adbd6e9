#pragma once
#include <string>
#include <string_view>

// The names of the table's sounds. TableFiles knows where their files lie.
namespace TableSound {
inline constexpr std::string_view DOUBLE_UP_WIN_1 = "DoubleUp/DoubleUpWin1.mp3"; // for the first win in a row, and so on
inline constexpr std::string_view DOUBLE_UP_WIN_2 = "DoubleUp/DoubleUpWin2.mp3";
inline constexpr std::string_view DOUBLE_UP_WIN_3 = "DoubleUp/DoubleUpWin3.mp3";
inline constexpr std::string_view DOUBLE_UP_BIG_WIN = "DoubleUp/DoubleUpBigWin.mp3"; // from the fourth on
inline constexpr std::string_view DOUBLE_UP_LOSE = "DoubleUp/DoubleUpLose.mp3";
inline constexpr std::string_view DOUBLE_UP_CARD_SELECT = "DoubleUp/DoubleUpCardSelect.mp3";
inline constexpr std::string_view DOUBLE_UP_CARD_BACK = "DoubleUp/DoubleUpCardBack.mp3"; // four cards turn face down
inline constexpr std::string_view DOUBLE_UP_MUSIC = "DoubleUp/Underscore.mp3"; // a loop

inline constexpr std::string_view DEAL = "Gameplay/Deal.mp3"; // the main button
inline constexpr std::string_view DRAW = "Gameplay/Draw.mp3"; // the main button
inline constexpr std::string_view HOLD = "Gameplay/Hold.mp3";
inline constexpr std::string_view CANCEL_HOLD = "Gameplay/CancelHold.mp3";
inline constexpr std::string_view CARD_BACK = "Gameplay/CardBack.mp3"; // five cards turn face down
inline constexpr std::string_view CARDS_SLIDE_UP = "Gameplay/CardsSlideUp.mp3"; // the paytable's sample hand comes
inline constexpr std::string_view CARDS_SLIDE_DOWN = "Gameplay/CardsSlideDown.mp3";
inline constexpr std::string_view CHANGE_BET = "Gameplay/ChangeBet.mp3";
inline constexpr std::string_view CHANGE_SPEED = "Gameplay/ChangeSpeed.mp3";
inline constexpr std::string_view PLAY_AGAIN = "Gameplay/PlayAgain.mp3"; // nothing won
inline constexpr std::string_view PLAY_AGAIN_TURBO = "Gameplay/PlayAgainTurbo.mp3"; // a short form of it, also for a push
inline constexpr std::string_view WIN_ON_DEAL = "Gameplay/WinOnDeal.mp3"; // a hand that has already won
inline constexpr std::string_view WIN_INTRO = "Gameplay/WinIntro.mp3"; // the pill, a bar with the result, comes
inline constexpr std::string_view WIN_END = "Gameplay/WinEnd.mp3"; // the pill goes
inline constexpr std::string_view WIN_ROLLUP = "Gameplay/WinRollup.mp3"; // the balance grows

// A single card turns half or all the way round. The cards that turn after each other have the numbers 1 to 5.
inline std::string halfTurn(int number)
{
    return "Gameplay/Card180Flip" + std::to_string(number) + ".mp3";
}
inline std::string fullTurn(int number)
{
    return "Gameplay/Card360Flip" + std::to_string(number) + ".mp3";
}

std::string winSound(int number); // 1 to 15, of which 15 is the grandest; for other numbers, the nearest of these
// Returns the sound for a hand in this row of a paytable. The best row is 0.
std::string winSoundForRow(int row, int rows);
}
