#pragma once
#include "shelf/core/num_utils.h"
#include <algorithm>
#include <iterator>
#include <numeric>
#include <optional>
#include <vector>

// What apps often do with lists. Some of these only call <algorithm>, so that there is less to write.
namespace ArrayUtils {
template <class T> std::vector<T> shuffle(std::vector<T> list)
{
    for (auto left = list.size(); left > 1; --left)
        std::swap(list[left - 1], list[static_cast<std::size_t>(NumUtils::random() * static_cast<double>(left))]);
    return list;
}

template <class List, class Matches> int indexOfMatch(const List& list, Matches matches, std::size_t startIndex = 0)
{
    const auto start = std::next(list.begin(), std::min(startIndex, list.size()));
    const auto found = std::find_if(start, list.end(), matches);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

template <class T, class... Lists> std::vector<T> combine(std::vector<T> first, const Lists&... others)
{
    (first.insert(first.end(), others.begin(), others.end()), ...);
    return first;
}

template <class T> std::optional<T> chooseRandom(std::vector<T> list, const std::vector<T>& exclude = {}) // none: nothing is left
{
    std::erase_if(list, [&](const T& item) { return std::find(exclude.begin(), exclude.end(), item) != exclude.end(); });
    if (list.empty())
        return std::nullopt;
    return list[static_cast<std::size_t>(NumUtils::random() * static_cast<double>(list.size()))];
}

enum class Sorting { Rising, Falling };
// Sorts by a field, or by what a function makes of an item, such as the item's name in small letters.
template <class List, class Field> List& sortVectorOn(List& list, Field field, Sorting order = Sorting::Rising)
{
    std::stable_sort(list.begin(), list.end(), [&](const auto& a, const auto& b) {
        return order == Sorting::Rising ? std::invoke(field, a) < std::invoke(field, b)
                                        : std::invoke(field, b) < std::invoke(field, a);
    });
    return list;
}

template <class List> double sum(const List& list)
{
    return std::accumulate(list.begin(), list.end(), 0.0);
}
template <class List, class T> int count(const List& list, const T& match)
{
    return static_cast<int>(std::count(list.begin(), list.end(), match));
}

// generateArray(0, 2, 3) is {{0, 0, 0}, {0, 0, 0}}.
template <class T> std::vector<T> generateArray(const T& value, std::size_t length)
{
    return std::vector<T>(length, value);
}
template <class T, class... Lengths> auto generateArray(const T& value, std::size_t length, Lengths... lengths)
{
    return std::vector(length, generateArray(value, lengths...));
}
}
