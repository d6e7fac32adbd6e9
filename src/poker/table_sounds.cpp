#include "poker/table_sounds.h"
#include "core/log.h"
#include <algorithm>
#include <vector>

std::string TableSound::winSound(int number)
{
    return "Gameplay/Win" + std::to_string(std::clamp(number, 1, 15)) + ".mp3";
}

std::string TableSound::winSoundForRow(int row, int rows)
{
    // Short paytables leave sounds out, so that the best hand always has the grandest.
    static const std::vector<std::vector<int>> Numbers{
        {15, 14, 13, 12, 11, 10, 8, 7, 4},
        {15, 14, 13, 12, 11, 10, 8, 7, 5, 4},
        {15, 14, 13, 12, 11, 10, 9, 8, 7, 5, 4},
        {15, 14, 13, 12, 11, 10, 9, 8, 7, 5, 4, 1},
        {15, 14, 13, 12, 11, 10, 9, 8, 7, 6, 4, 3, 1},
        {15, 14, 13, 12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 1},
        {15, 14, 13, 12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1},
    };
    const auto found = std::find_if(Numbers.begin(), Numbers.end(), [rows](auto& list) { return std::ssize(list) == rows; });
    if (found == Numbers.end())
        Logger("TableSound").warn("Unsupported number of paylines: {num}", {{"num", static_cast<long long>(rows)}});
    const auto& numbers = found == Numbers.end() ? Numbers.back() : *found;
    return winSound(row >= 0 && row < std::ssize(numbers) ? numbers[static_cast<std::size_t>(row)] : 1);
}
