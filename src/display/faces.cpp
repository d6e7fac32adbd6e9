#include "display/faces.h"
#include "core/log.h"
#include "core/text.h"
#include <algorithm>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace {
// In the order of Face.
constexpr std::array<std::string_view, 3> PATHS{"fonts/regular.ttf", "fonts/bold.ttf", Faces::FALLBACK};
constexpr std::uint64_t LARGEST_FILE = 32u << 20;
constexpr int PIXEL = 64; // FreeType counts lengths in parts of a pixel
constexpr FT_Pos LARGEST_GLYPH = 1000 * PIXEL; // for the sake of broken fonts
constexpr std::size_t KERNED = 128; // glyphs whose pairs are remembered: the first ones are those of ASCII
constexpr float UNKNOWN = 100; // a kerning that no font has
constexpr float BOLDER = 0.03f; // how much thicker the fallback's bold is drawn: there is no file of its own

// Chinese, Japanese or Korean.
bool isEastAsian(char32_t c)
{
    return (c >= 0x2E80 && c < 0xD800) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFFF0)
        || (c >= 0x20000 && c < 0x40000);
}

bool isBold(Face face)
{
    return face == Face::Bold || face == Face::FallbackBold;
}

Coverage coverageOf(DeviceFont::Picture word)
{
    Coverage result{word.left, word.top, word.width, word.height};
    constexpr int White = 250; // a colour from here on counts as white, since it is not exact where it covers little of a pixel
    bool hasColours = false;
    for (std::size_t i = 0; i < word.rgba.size(); i += 4) {
        const auto* pixel = &word.rgba[i];
        result.pixels.push_back(pixel[3]);
        hasColours |= pixel[3] > 128 && std::min({pixel[0], pixel[1], pixel[2]}) < White;
    }
    if (hasColours)
        result.rgba = std::move(word.rgba);
    return result;
}
}

Faces::Faces(Files& files, DeviceFont* device)
    : m_device(device)
    , m_mayGetFallback(!files.packageAddress().empty())
{
    FT_Init_FreeType(&m_library);
    for (std::size_t i = 0; i < PATHS.size(); ++i)
        if (auto font = files.read(Place::Package, PATHS[i], LARGEST_FILE))
            load(i, std::move(*font));
        else if (PATHS[i] != FALLBACK || !m_mayGetFallback)
            Logger("display", "fonts").error("no font {path}", {{"path", PATHS[i]}});
    for (auto& indices : m_indices)
        indices.push_back(0); // glyph 0 is what cannot be drawn
    for (auto& pairs : m_kerning)
        pairs.assign(KERNED * KERNED, UNKNOWN);
    for (std::size_t face = 0; face < m_ascii.size(); ++face)
        lookForAscii(Face(face));
}

void Faces::lookForAscii(Face face)
{
    auto& ascii = m_ascii[std::size_t(face)];
    for (char32_t c = 0; c < ascii.size(); ++c)
        ascii[c] = look(c, face);
}

Faces::~Faces()
{
    FT_Done_FreeType(m_library); // and all its faces
}

void Faces::setFallback(Bytes font)
{
    load(std::size_t(Face::Fallback), std::move(font));
    for (auto& found : m_found) // they also hold what nobody could draw
        found.clear();
    lookForAscii(Face::Fallback);
    lookForAscii(Face::FallbackBold);
}

void Faces::load(std::size_t index, Bytes font)
{
    auto& file = m_files[index];
    file.bytes = std::move(font);
    if (FT_New_Memory_Face(
            m_library, reinterpret_cast<const FT_Byte*>(file.bytes.data()), FT_Long(file.bytes.size()), 0, &file.face)
        || !FT_IS_SCALABLE(file.face)) {
        file.face = nullptr;
        Logger("display", "fonts").error("broken font {path}", {{"path", PATHS[index]}});
        return;
    }
    file.unit = file.face->units_per_EM;
}

const Glyph& Faces::find(char32_t character, Face wanted)
{
    if (character < 128)
        return m_ascii[std::size_t(wanted)][character];
    auto& found = m_found[std::size_t(wanted)];
    if (const auto known = found.find(character); known != found.end())
        return known->second;
    return found.emplace(character, look(character, wanted)).first->second;
}

// Looks in the wanted face, and then in the fallback. If that was wanted itself, the game's own font comes second.
Glyph Faces::look(char32_t character, Face wanted)
{
    const Face fallback = isBold(wanted) ? Face::FallbackBold : Face::Fallback;
    const Face other = wanted != fallback ? fallback : isBold(wanted) ? Face::Bold : Face::Regular;
    Face face = wanted;
    FT_UInt index = 0;
    for (const Face candidate : {wanted, other})
        if (const auto& from = file(candidate); !index && from.face) {
            index = FT_Get_Char_Index(from.face, character);
            if (index)
                face = candidate;
        }
    const auto& from = file(face);
    if (!from.face) // the font is missing or broken: its characters leave gaps
        return {face, false, 0, character < 32 ? 0 : 0.5f};
    if (!index || FT_Load_Glyph(from.face, index, FT_LOAD_NO_SCALE))
        return {face};
    auto& indices = m_indices[std::size_t(face)];
    indices.push_back(index);
    return {face, false, static_cast<std::uint16_t>(indices.size() - 1),
        character < 32 ? 0 : float(from.face->glyph->metrics.horiAdvance) / from.unit};
}

Glyph Faces::takeWord(std::string_view& text, Face wanted)
{
    const auto word = DeviceWords::take(text);
    auto glyph = m_device.find(word, isBold(wanted));
    auto rest = word;
    if (!glyph.number && m_mayGetFallback && !hasFallback() && isEastAsian(takeCharacter(rest)))
        return {Face::Fallback, true, 0, 1}; // these characters are as wide as high
    return glyph;
}

bool Faces::canWrite(std::string_view text, Face wanted)
{
    while (!text.empty()) {
        auto rest = text;
        if (find(takeCharacter(rest), wanted).number)
            text = rest;
        else if (!takeWord(text, wanted).number)
            return false;
    }
    return true;
}

float Faces::kerning(const Glyph& left, const Glyph& right)
{
    if (left.face != right.face || left.face > Face::Bold)
        return 0;
    const auto look = [&] {
        const auto& from = file(left.face);
        const auto& indices = m_indices[std::size_t(left.face)];
        FT_Vector kerning{};
        if (from.face)
            FT_Get_Kerning(from.face, indices[left.number], indices[right.number], FT_KERNING_UNSCALED, &kerning);
        return float(kerning.x) / std::max(from.unit, 1.f);
    };
    if (left.number >= KERNED || right.number >= KERNED)
        return look();
    float& known = m_kerning[std::size_t(left.face)][left.number * KERNED + right.number];
    return known == UNKNOWN ? known = look() : known;
}

Coverage Faces::draw(Face face, std::uint16_t number, float size, float shift) const
{
    if (!number)
        return {};
    if (face >= Face::Device)
        return coverageOf(m_device.draw(face, number, size));
    const auto& from = file(face);
    const auto pixels = FT_F26Dot6(size * PIXEL);
    constexpr FT_UInt Dots = 72; // in an inch, which make a point as large as a pixel
    if (!from.face || FT_Set_Char_Size(from.face, pixels, pixels, Dots, Dots)
        || FT_Load_Glyph(from.face, m_indices[std::size_t(face)][number], FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP))
        return {};
    auto& slot = *from.face->glyph;
    if (slot.metrics.width > LARGEST_GLYPH || slot.metrics.height > LARGEST_GLYPH)
        return {};
    if (face == Face::FallbackBold)
        FT_Outline_Embolden(&slot.outline, FT_Pos(size * PIXEL * BOLDER));
    FT_Outline_Translate(&slot.outline, FT_Pos(shift * PIXEL), 0);
    if (FT_Render_Glyph(&slot, FT_RENDER_MODE_NORMAL))
        return {};
    const auto& bitmap = slot.bitmap;
    Coverage result{slot.bitmap_left, -slot.bitmap_top, int(bitmap.width), int(bitmap.rows)};
    for (unsigned row = 0; row < bitmap.rows; ++row) {
        const auto* first = bitmap.buffer + std::ptrdiff_t(row) * bitmap.pitch;
        result.pixels.insert(result.pixels.end(), first, first + bitmap.width);
    }
    return result;
}
