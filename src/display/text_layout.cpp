#include "display/text_layout.h"
#include "core/text.h"
#include "display/faces.h"
#include <algorithm>

namespace {
constexpr float TOLERANCE = 0.01f; // a text exactly as wide as its box fits
// NOT_FIRST: no line begins with one of these characters. NOT_LAST: no line ends with one of these.
constexpr std::u32string_view NOT_FIRST
    = U"、。，．！？：；）］｝」』】》〉”’…％·・ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ%)]}!?,.:;";
constexpr std::u32string_view NOT_LAST = U"（［｛「『【《〈“‘￥([{$¥";

bool isSpace(char32_t c)
{
    constexpr char32_t WideBlank = 0x3000; // as wide as a Chinese character
    return c == ' ' || c == '\t' || c == WideBlank;
}

// Written without blanks between the words, so that a line may end after any character: Chinese and Japanese, Thai and Lao.
bool isWithoutBlanks(char32_t c)
{
    return (c >= 0xE00 && c < 0xF00) || (c >= 0x2E80 && c < 0xA000) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFFF0)
        || (c >= 0x20000 && c < 0x40000);
}

bool isLetter(char32_t c)
{
    const char32_t small = c | 32; // turns A to Z into a to z
    return (small >= 'a' && small <= 'z') || c >= 0xC0;
}

bool mayBreak(char32_t before, char32_t after)
{
    constexpr char32_t InvisibleBreak = 0x200B, ShortDash = 0x2013, LongDash = 0x2014;
    if (isSpace(after))
        return false;
    if (isSpace(before) || before == InvisibleBreak)
        return true;
    if (isWithoutBlanks(before) || isWithoutBlanks(after))
        return NOT_FIRST.find(after) == NOT_FIRST.npos && NOT_LAST.find(before) == NOT_LAST.npos;
    return isLetter(after) && (before == '-' || before == ShortDash || before == LongDash);
}
}

void TextLayout::lay(Faces& faces, std::span<const TextRun> runs, const Box& box)
{
    read(faces, runs);
    breakLines(box.width);
    if (box.align == Align::Center)
        balanceLines();
    place(runs, box);
}

void TextLayout::read(Faces& faces, std::span<const TextRun> runs)
{
    m_characters.clear();
    m_awaitsFont = false;
    for (std::size_t run = 0; run < runs.size(); ++run) {
        const auto face = runs[run].format.bold ? Face::Bold : Face::Regular;
        const auto add = [&](char32_t code, const Glyph& glyph) {
            const float size = runs[run].format.size;
            const float x
                = m_characters.empty() ? 0 : m_characters.back().right + faces.kerning(m_characters.back().glyph, glyph) * size;
            m_characters.push_back({code, static_cast<std::uint16_t>(run), glyph, x, x + glyph.advance * size});
        };
        for (std::string_view unread = runs[run].text; !unread.empty();) {
            const auto before = unread;
            const auto code = takeCharacter(unread);
            const auto& known = faces.find(code, face);
            if (known.number || known.advance > 0 || code < ' ') {
                add(code, known);
                continue;
            }
            unread = before; // no packaged font has the character, so the device writes its whole word in one piece
            const auto whole = faces.takeWord(unread, face);
            m_awaitsFont |= whole.isAwaited;
            add(code, whole);
            auto word = before.substr(0, before.size() - unread.size());
            for (takeCharacter(word); !word.empty(); takeCharacter(word))
                add(INNER, {whole.face});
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

// A single short word looks lost under centred lines. So all lines are made as short as possible without adding a line.
void TextLayout::balanceLines()
{
    constexpr float Short = 0.25f; // of the longest line
    const auto startsInWord = [this](const Line& line) {
        const auto at = std::size_t(line.first);
        return at > 0 && m_characters[at - 1].code != '\n' && !mayBreak(m_characters[at - 1].code, m_characters[at].code);
    };
    const auto longest = [this] {
        return std::max_element(m_lines.begin(), m_lines.end(), [](auto& a, auto& b) { return a.width < b.width; })->width;
    };
    if (m_lines.size() < 2 || m_lines.back().width > Short * longest()
        || m_characters[std::size_t(m_lines.back().first - 1)].code == '\n')
        return;
    auto best = m_lines;
    float width = longest();
    while (width > 0 && m_lines.size() == best.size() && std::none_of(m_lines.begin(), m_lines.end(), startsInWord)) {
        best = m_lines;
        width = std::min(width, longest()) - 1;
        breakLines(width);
    }
    m_lines = std::move(best);
}

int TextLayout::lineEnd(int first, float width) const
{
    const float limit = m_characters[std::size_t(first)].x + width + TOLERANCE;
    int best = 0; // the last character so far that may begin a line
    for (int i = first; i < int(m_characters.size()); ++i) {
        const auto& c = m_characters[std::size_t(i)];
        if (c.code == '\n')
            return i;
        if (i == first || c.code == INNER)
            continue;
        const auto codeBefore = [&](int steps) { return i - steps < first ? U' ' : m_characters[std::size_t(i - steps)].code; };
        const bool isAfterOneLetter = codeBefore(1) == '-' && !isLetter(codeBefore(3)); // "e-mail" is not broken after "e-"
        if (!isAfterOneLetter && mayBreak(codeBefore(1), c.code))
            best = i;
        if (c.right > limit && !isSpace(c.code))
            return best ? best : i;
    }
    return int(m_characters.size());
}

void TextLayout::place(std::span<const TextRun> runs, const Box& box)
{
    m_pieces.clear();
    m_glyphs.clear();
    m_size = {};
    m_firstBaseline = 0;
    for (const auto& line : m_lines)
        m_size.width = std::max(m_size.width, line.width);
    const float room = box.fill ? box.width : m_size.width;
    for (const auto& line : m_lines) {
        float size = runs[m_characters[std::size_t(line.first)].run].format.size;
        for (int i = line.first; i < line.end; ++i)
            size = std::max(size, runs[m_characters[std::size_t(i)].run].format.size);
        const float baseline = m_size.height + Faces::ASCENT * size;
        if (m_size.height == 0)
            m_firstBaseline = baseline;
        m_size.height += (Faces::ASCENT + Faces::DESCENT) * size;
        const float left = box.align == Align::Left ? 0 : (room - line.width) / (box.align == Align::Center ? 2 : 1);
        placeLine(line, {left, baseline});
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

void TextLayout::placeLine(const Line& line, Point start)
{
    const float shift = start.x - m_characters[std::size_t(line.first)].x;
    for (int i = line.first; i < line.end;) {
        const auto& c = m_characters[std::size_t(i)];
        if (!DeviceWords::isFromRight(c.code)) {
            put(c, {shift + c.x, start.y});
            ++i;
            continue;
        }
        // Words that are read from the right, such as Hebrew, are placed in the opposite order: the first word is on the right.
        const int end = endFromRight(i, line);
        const float left = c.x, right = m_characters[std::size_t(end - 1)].right;
        for (; i < end; ++i) {
            const auto& mirrored = m_characters[std::size_t(i)];
            put(mirrored, {shift + (left + (right - mirrored.right)), start.y});
        }
    }
}

// Adds the character to the last piece, or to a new one if it has another look or stands in another line.
void TextLayout::put(const Character& c, Point pen)
{
    const float right = pen.x + c.right - c.x;
    if (m_pieces.empty() || m_pieces.back().run != c.run || m_pieces.back().face != c.glyph.face
        || m_pieces.back().baseline != pen.y)
        m_pieces.push_back({c.run, c.glyph.face, int(m_glyphs.size()), 0, pen.x, right, pen.y});
    auto& piece = m_pieces.back();
    piece.x = std::min(piece.x, pen.x);
    piece.right = std::max(piece.right, right);
    constexpr char32_t UnbrokenBlank = 0xA0;
    if (c.code < ' ' || isSpace(c.code) || c.code == UnbrokenBlank)
        return;
    m_glyphs.push_back({c.glyph.number, pen.x});
    ++piece.count;
}

// Returns the end of neighbouring words that are read from the right.
int TextLayout::endFromRight(int first, const Line& line) const
{
    int end = first;
    for (int i = first; i < line.end; ++i) {
        const auto code = m_characters[std::size_t(i)].code;
        if (DeviceWords::isFromRight(code) || (code == INNER && end == i)) // INNER: the word before it goes on
            end = i + 1;
        else if (!isSpace(code))
            break;
    }
    return end;
}
