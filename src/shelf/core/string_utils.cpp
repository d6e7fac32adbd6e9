#include "shelf/core/string_utils.h"
#include <algorithm>

namespace StringUtils {
std::string replaceAll(std::string_view source, std::string_view find, std::string_view replacement)
{
    if (!find.empty())
        return ::replaceAll(source, find, replacement);
    std::string result;
    while (!source.empty()) {
        const auto rest = source;
        takeCharacter(source);
        result += rest.substr(0, rest.size() - source.size());
        if (!source.empty())
            result += replacement;
    }
    return result;
}

std::string format(std::string_view source, const Values& values, std::string_view delimiter, std::string_view closeDelimiter)
{
    const auto find = [&](std::string_view name) {
        const auto value = values.find(name);
        return value == values.end() ? std::nullopt : std::optional(value->second);
    };
    return fillPlaceholders(source, find, delimiter, closeDelimiter.empty() ? delimiter : closeDelimiter);
}

std::vector<std::string> parseArray(std::string_view text)
{
    auto items = splitList(text);
    if (items.empty() && !text.empty())
        items.emplace_back();
    return items;
}

std::string removeWhiteSpace(std::string_view text, std::string_view replaceWith)
{
    constexpr std::string_view Blanks = " \t\r\n\v\f";
    std::string result;
    while (!text.empty()) {
        const auto word = std::min(text.find_first_of(Blanks), text.size());
        result += text.substr(0, word);
        if (word < text.size())
            result += replaceWith;
        text.remove_prefix(std::min(text.find_first_not_of(Blanks, word), text.size()));
    }
    return result;
}

bool toBoolean(std::string_view text)
{
    constexpr std::string_view Yes[]{"1", "true", "t", "yes", "y"};
    return std::find(std::begin(Yes), std::end(Yes), lowerCase(text)) != std::end(Yes);
}

std::string repetativeString(std::string_view text, int count, std::string_view delimiter)
{
    std::string result(text);
    for (int i = 1; i < count; ++i)
        result.append(delimiter).append(text);
    return result;
}

std::string replacePattern(std::string text, const std::regex& pattern, const std::string& replacement)
{
    constexpr int Passes = 100;
    constexpr std::size_t Growth = 1 << 16; // in 100 passes a text that doubles would fill all memory
    const auto longest = text.size() + Growth;
    std::smatch match;
    int pass = 0;
    do
        text = std::regex_replace(text, pattern, replacement);
    while (++pass < Passes && text.size() <= longest && std::regex_search(text, match, pattern) && match.position() > 0);
    return text;
}
}
