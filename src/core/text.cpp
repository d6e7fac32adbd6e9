#include "core/text.h"
#include <algorithm>

char32_t takeCharacter(std::string_view& text)
{
    constexpr char32_t Broken = 0xFFFD;
    const auto first = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (first < 0x80)
        return first;
    // The first byte tells how many follow, and holds the upper bits of the character. Each byte after it holds six more. No
    // character begins with a byte from 0x80 to 0xC1 or above 0xF4.
    const std::size_t following = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    if (first < 0xC2 || first > 0xF4 || text.size() < following)
        return Broken;
    char32_t character = first & (0x3F >> following);
    for (std::size_t i = 0; i < following; ++i) {
        const auto byte = static_cast<unsigned char>(text[i]);
        if ((byte & 0xC0) != 0x80)
            return Broken;
        character = character << 6 | (byte & 0x3F);
    }
    // A character must not have more bytes than it needs.
    const bool isTooLong = (following == 2 && character < 0x800) || (following == 3 && character < 0x10000);
    const bool isSurrogate = character >= 0xD800 && character < 0xE000; // half a character of UTF-16
    if (isTooLong || isSurrogate || character > 0x10FFFF)
        return Broken;
    text.remove_prefix(following);
    return character;
}

void appendCharacter(std::string& text, char32_t character)
{
    const auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
    if (character < 0x80)
        return add(character);
    if (character < 0x800) {
        add(0xC0 | character >> 6);
    } else {
        if (character < 0x10000) {
            add(0xE0 | character >> 12);
        } else {
            add(0xF0 | character >> 18);
            add(0x80 | (character >> 12 & 0x3F));
        }
        add(0x80 | (character >> 6 & 0x3F));
    }
    add(0x80 | (character & 0x3F));
}

namespace {
char32_t upper(char32_t character)
{
    // Every `step`-th character from `first` to `last` has its capital `up` places further on.
    static constexpr struct {
        char32_t first, last;
        int step, up;
    } Ranges[]{{'a', 'z', 1, -32}, {0xE0, 0xF6, 1, -32}, {0xF8, 0xFE, 1, -32}, {0xFF, 0xFF, 1, 121}, // Western Europe
        {0x101, 0x12F, 2, -1}, {0x131, 0x131, 1, -232}, {0x133, 0x137, 2, -1}, {0x13A, 0x148, 2, -1}, // Central Europe
        {0x14B, 0x177, 2, -1}, {0x17A, 0x17E, 2, -1}, {0x1CE, 0x1DC, 2, -1}, {0x1F9, 0x21F, 2, -1}, {0x1A1, 0x1A5, 2, -1},
        {0x1B0, 0x1B0, 1, -1}, {0x1E01, 0x1E95, 2, -1}, {0x1EA1, 0x1EFF, 2, -1}, // Vietnamese
        {0x3AC, 0x3AC, 1, -38}, {0x3AD, 0x3AF, 1, -37}, {0x3B1, 0x3C1, 1, -32}, {0x3C2, 0x3C2, 1, -31}, // Greek
        {0x3C3, 0x3CB, 1, -32}, {0x3CC, 0x3CC, 1, -64}, {0x3CD, 0x3CE, 1, -63}, {0x430, 0x44F, 1, -32}, {0x450, 0x45F, 1, -80},
        {0x461, 0x481, 2, -1}, {0x48B, 0x4BF, 2, -1}, // Cyrillic
        {0x4C2, 0x4CE, 2, -1}, {0x4D1, 0x52F, 2, -1}};
    for (const auto& [first, last, step, up] : Ranges)
        if (character >= first && character <= last && (character - first) % step == 0)
            return character + up;
    return character;
}
}

std::string upperCase(std::string_view text, std::string_view language)
{
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        const auto character = takeCharacter(text);
        if (character == U'ß')
            result += "SS";
        else
            appendCharacter(result, character == 'i' && language == "tr" ? U'İ' : upper(character));
    }
    return result;
}

std::string shortName(std::string_view first, std::string_view last, std::size_t longest)
{
    first = first.substr(0, first.find_last_not_of(' ') + 1); // phones write a blank behind a word
    auto rest = first;
    for (std::size_t i = 0; i < longest && !rest.empty(); ++i)
        takeCharacter(rest);
    if (!rest.empty())
        return std::string(first.substr(0, first.size() - rest.size())) + "...";
    std::string name(first);
    if (!last.empty()) {
        name += ' ';
        appendCharacter(name, takeCharacter(last));
        if (!last.empty())
            name += '.';
    }
    return name;
}

std::string_view firstNameOf(std::string_view fullName)
{
    return fullName.substr(0, fullName.find(' '));
}

std::string_view lastNameOf(std::string_view fullName)
{
    const auto blank = fullName.rfind(' ');
    return blank == fullName.npos ? "" : fullName.substr(blank + 1);
}

std::string lowerCase(std::string_view text)
{
    std::string result(text);
    for (char& letter : result)
        if (letter >= 'A' && letter <= 'Z')
            letter += 'a' - 'A';
    return result;
}

std::string hexadecimal(std::span<const std::byte> bytes)
{
    std::string digits;
    for (const auto byte : bytes)
        for (const auto digit : {byte >> 4, byte & std::byte{15}})
            digits += "0123456789abcdef"[std::to_integer<int>(digit)];
    return digits;
}

std::string replaceAll(std::string_view text, std::string_view from, std::string_view to)
{
    std::string result;
    for (;;) {
        const auto place = text.find(from);
        result += text.substr(0, place);
        if (place == text.npos)
            return result;
        result += to;
        text.remove_prefix(place + from.size());
    }
}

std::vector<std::string> splitList(std::string_view text)
{
    constexpr std::string_view Separators = ", \t\r\n";
    std::vector<std::string> items;
    while (!text.empty()) {
        const auto length = std::min(text.find_first_of(Separators), text.size());
        if (length > 0)
            items.emplace_back(text.substr(0, length));
        text.remove_prefix(std::min(length + 1, text.size()));
    }
    return items;
}

std::string fillPlaceholders(std::string_view text, const FindValue& find, std::string_view opening, std::string_view closing)
{
    std::string result;
    while (!text.empty()) {
        const auto start = opening.size();
        const auto close = text.starts_with(opening) ? text.find(closing, start) : text.npos;
        if (const auto value = close == text.npos ? std::nullopt : find(text.substr(start, close - start))) {
            result += *value;
            text.remove_prefix(close + closing.size());
        } else {
            const auto next = std::min(text.find(opening, 1), text.size());
            result += text.substr(0, next);
            text.remove_prefix(next);
        }
    }
    return result;
}
