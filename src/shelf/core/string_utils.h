#pragma once
#include "core/text.h"
#include <map>
#include <regex>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

// Texts for general use.
namespace StringUtils {
// With nothing to look for, `replacement` comes between every two characters.
std::string replaceAll(std::string_view source, std::string_view find, std::string_view replacement);

// "Hello @name@!": the same mark closes a name, unless another is given.
using Values = std::map<std::string, std::string, std::less<>>;
std::string format(
    std::string_view source, const Values& values, std::string_view delimiter = "@", std::string_view closeDelimiter = {});

std::vector<std::string> parseArray(std::string_view text); // splitList(), but "," gives one empty item instead of none
template <class Number> std::vector<Number> parseArray(std::string_view text) // what is no number counts as 0
{
    std::vector<Number> numbers;
    for (const auto& item : parseArray(text))
        std::istringstream(item) >> numbers.emplace_back();
    return numbers;
}

std::string removeWhiteSpace(std::string_view text, std::string_view replaceWith = {}); // replaces each run of blanks
bool toBoolean(std::string_view text); // "1", "true", "t", "yes", "y"
std::string repetativeString(std::string_view text, int count, std::string_view delimiter = {}); // "ab-ab-ab"

// Replaces all matches, again and again until the result has none, or one at its very start: other apps may rely on that
// exception. A replacement may match the pattern itself, so this gives up after many passes.
std::string replacePattern(std::string text, const std::regex& pattern, const std::string& replacement);
}
