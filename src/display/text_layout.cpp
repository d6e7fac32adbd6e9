#include "display/text_layout.h"
#include "core/text.h"
#include "display/faces.h"
#include <algorithm>

namespace {
constexpr float ROUNDING = 0.01f; // a text exactly as wide as its box fits
constexpr std::u32string_view NOT_FIRST
    = U"、。，．！？：；）］｝」』】》〉”’…％·・ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ%)]}!?,.:;";
constexpr std::u32string_view NOT_LAST = U"（［｛「『【《〈“‘￥([{$¥";

bool isSpace(char32_t c)
{
    return c == ' ' || c == '\t' || c == 0x3000;
}

// Written without blanks between the words, so that a line may end after any character.
bool isIdeograph(char32_t c)
{
    return (c >= 0x2E80 && c < 0xA000) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFFF0)
        || (c >= 0x20000 && c < 0x40000);
}

bool mayBreak(char32_t before, char32_t after)
{
    if (isSpace(after))
        return false;
    if (isSpace(before) || before == 0x200B)
        return true;
    if (isIdeograph(before) || isIdeograph(after))
        return NOT_FIRST.find(after) == NOT_FIRST.npos && NOT_LAST.find(before) == NOT_LAST.npos;
    const bool letter = (after | 32) >= 'a' && ((after | 32) <= 'z' || after >= 0xC0);
    return letter && (before == '-' || before == 0x2013 || before == 0x2014);
}

Face faceOf(const TextFormat& format)
{
    if (format.font == "_sans")
        return format.bold ? Face::FallbackBold : Face::Fallback;
    return format.bold ? Face::Bold : Face::Regular;
}
}

void TextLayout::lay(Faces& faces, std::span<const TextRun> runs, const Box& box)
{
    read(faces, runs);
    breakLines(box.width);
    place(runs, box);
}

void TextLayout::read(Faces& faces, std::span<const TextRun> runs)
{
    m_characters.clear();
    float x = 0;
    for (std::size_t run = 0; run < runs.size(); ++run) {
        const auto face = faceOf(runs[run].format);
        const float size = runs[run].format.size;
        for (std::string_view left = runs[run].text; !left.empty();) {
            const auto code = takeCharacter(left);
            const auto& glyph = faces.find(code, face);
            if (!m_characters.empty())
                x += faces.kerning(m_characters.back().glyph, glyph) * size;
            const float right = x + glyph.advance * size;
            m_characters.push_back({code, static_cast<std::uint16_t>(run), glyph, x, right});
            x = right;
        }
    }
}

void TextLayout::breakLines(float width)
{
    m_lines.clear();
    const int count = int(m_characters.size());
    for (int first = 0, next = 0; first < count; first = next) {
        int end = next = lineEnd(first, width);
        if (next < count && m_characters[std::size_t(next)].code == '\n')
            ++next;
        while (end > first && isSpace(m_characters[std::size_t(end - 1)].code))
            --end;
        const float length = end > first ? m_characters[std::size_t(end - 1)].right - m_characters[std::size_t(first)].x : 0;
        m_lines.push_back({first, end, length});
    }
}

int TextLayout::lineEnd(int first, float width) const
{
    const float limit = m_characters[std::size_t(first)].x + width + ROUNDING;
    int best = 0; // the last character so far that may begin a line
    for (int i = first; i < int(m_characters.size()); ++i) {
        const auto& c = m_characters[std::size_t(i)];
        if (c.code == '\n')
            return i;
        if (i == first)
            continue;
        if (mayBreak(m_characters[std::size_t(i - 1)].code, c.code))
            best = i;
        if (c.right > limit && !isSpace(c.code))
            return best ? best : i;
    }
    return int(m_characters.size());
}

void TextLayout::place(std::span<const TextRun> runs, const Box& box)
{
    m_pieces.clear();
    m_marks.clear();
    m_size = {};
    m_firstBaseline = 0;
    for (const auto& line : m_lines)
        m_size.width = std::max(m_size.width, line.width);
    const float room = box.fill ? box.width : m_size.width;
    for (const auto& line : m_lines) {
        float size = runs[m_characters[std::size_t(line.first)].run].format.size;
        for (int i = line.first; i < line.end; ++i)
            size = std::max(size, runs[m_characters[std::size_t(i)].run].format.size);
        const float baseline = m_size.height + Faces::Ascent * size;
        if (m_size.height == 0)
            m_firstBaseline = baseline;
        m_size.height += (Faces::Ascent + Faces::Descent) * size;
        const float left = box.align == Align::Left ? 0 : (room - line.width) / (box.align == Align::Center ? 2 : 1);
        placeLine(runs, line, {left, baseline});
    }
}

Point TextLayout::placeOf(std::size_t character) const
{
    if (m_characters.empty())
        return {};
    auto line = m_lines.size() - 1;
    while (line > 0 && m_lines[line].first > int(character))
        --line;
    const float x = character < m_characters.size() ? m_characters[character].x : m_characters.back().right;
    return {x - m_characters[std::size_t(m_lines[line].first)].x, m_size.height * float(line) / float(m_lines.size())};
}

void TextLayout::placeLine(std::span<const TextRun> runs, const Line& line, Point start)
{
    const auto firstPiece = m_pieces.size();
    const float shift = start.x - m_characters[std::size_t(line.first)].x;
    for (int i = line.first; i < line.end; ++i) {
        const auto& c = m_characters[std::size_t(i)];
        if (m_pieces.size() == firstPiece || m_pieces.back().run != c.run || m_pieces.back().face != c.glyph.face)
            m_pieces.push_back({c.run, c.glyph.face, int(m_marks.size()), 0, c.x + shift, 0, start.y});
        auto& piece = m_pieces.back();
        piece.right = c.x + shift + c.glyph.advance * runs[c.run].format.size;
        if (c.code < 32 || isSpace(c.code) || c.code == 0xA0)
            continue;
        m_marks.push_back({c.glyph.number, c.x + shift});
        ++piece.count;
    }
}
