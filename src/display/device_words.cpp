#include "display/device_words.h"
#include "core/text.h"
#include <algorithm>

namespace {
struct Range {
    char32_t first, last;
};
template <std::size_t Count> bool isIn(const Range (&ranges)[Count], char32_t c)
{
    return std::any_of(std::begin(ranges), std::end(ranges), [c](Range range) { return c >= range.first && c <= range.last; });
}

constexpr char32_t JOINER = 0x200D; // makes one smiley of two

// Accents, signs above and below a letter, and what gives a smiley its skin, hair or flag.
bool belongsToLast(char32_t c)
{
    static constexpr Range Ranges[]{{0x300, 0x36F}, {0xE31, 0xE31}, {0xE33, 0xE3A}, {0xE47, 0xE4E}, {0xEB1, 0xEB1},
        {0xEB3, 0xEBC}, {0xEC8, 0xECE}, {0x200C, JOINER}, {0x20D0, 0x20FF}, {0xFE00, 0xFE0F}, {0x1F3FB, 0x1F3FF},
        {0xE0020, 0xE007F}};
    return isIn(Ranges, c);
}

// Letters that change with their neighbours: those of India, Tibet, Burma, Cambodia and Mongolia.
bool joins(char32_t c)
{
    static constexpr Range Ranges[]{{0x900, 0xDFF}, {0xF00, 0x109F}, {0x1780, 0x18AF}};
    return isIn(Ranges, c);
}

bool belongTogether(char32_t last, char32_t next)
{
    const auto isFlagLetter = [](char32_t c) { return c >= 0x1F1E6 && c <= 0x1F1FF; };
    const bool standsBefore = (last >= 0xE40 && last <= 0xE44) || (last >= 0xEC0 && last <= 0xEC4); // Thai and Lao vowels
    return belongsToLast(next) || last == JOINER || standsBefore || (joins(last) && joins(next))
        || (isFlagLetter(last) && isFlagLetter(next));
}
}

bool DeviceWords::isFromRight(char32_t character)
{
    static constexpr Range Ranges[]{{0x590, 0x8FF}, {0xFB1D, 0xFDFF}, {0xFE70, 0xFEFC}, {0x10800, 0x10FFF}, {0x1E800, 0x1EFFF}};
    return character >= Ranges[0].first && isIn(Ranges, character); // the first comparison settles most texts
}

std::string_view DeviceWords::take(std::string_view& text)
{
    const auto all = text;
    auto last = takeCharacter(text);
    const bool fromRight = isFromRight(last);
    for (auto rest = text; !rest.empty(); text = rest) {
        const auto next = takeCharacter(rest);
        if (next <= ' ' || !(fromRight || belongTogether(last, next)))
            break;
        last = next;
    }
    return all.substr(0, all.size() - text.size());
}

Glyph DeviceWords::find(std::string_view word, bool bold)
{
    auto& found = m_found[bold];
    const auto [place, isNew] = found.try_emplace(std::string(word));
    auto& glyph = place->second;
    const float width = isNew && m_font ? m_font->width(word, bold) : 0;
    if (width > 0 && m_words.size() < 0xFFFF) {
        glyph = {bold ? Face::DeviceBold : Face::Device, false, static_cast<std::uint16_t>(m_words.size()), width};
        m_words.emplace_back(word);
    }
    return glyph;
}

DeviceFont::Picture DeviceWords::draw(Face face, std::uint16_t number, float size) const
{
    return m_font && number > 0 ? m_font->write(m_words[number], face == Face::DeviceBold, size) : DeviceFont::Picture{};
}
