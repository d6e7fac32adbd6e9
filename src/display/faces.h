#pragma once
#include "display/device_words.h"
#include "platform/files.h"
#include <array>
#include <cstdint>
#include <string_view>
#include <unordered_map>
#include <vector>

struct FT_LibraryRec_;
struct FT_FaceRec_;

// Tells how much of each pixel is covered. `left` and `top` are the way from the pen on the baseline to the top left pixel.
struct Coverage {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<std::uint8_t> pixels = {};
    std::vector<std::uint8_t> rgba = {}; // only for what has colours of its own, such as a smiley
};

// The packaged fonts and, for what they lack, the device's own. The fallback font has Chinese, Japanese and Korean, and
// stands in for each character that the other packaged fonts lack. It is large, so a web page loads it only if the device cannot
// write Chinese, Japanese or Korean either. What no font has is left out. A missing or broken font is logged; its characters
// have a width, but no picture.
class Faces {
public:
    static constexpr float ASCENT = 0.928f, DESCENT = 0.244f; // of every line, whatever faces it holds
    static constexpr float UNDERLINE_TOP = 0.073f, UNDERLINE_HEIGHT = 0.049f; // below the baseline

    explicit Faces(Files& files, DeviceFont* device = nullptr);
    ~Faces();
    Faces(const Faces&) = delete;
    Faces& operator=(const Faces&) = delete;

    static constexpr std::string_view FALLBACK = "fonts/sans.otf";
    bool hasFallback() const { return file(Face::Fallback).face; }
    void setFallback(Bytes font); // for texts that are laid out from now on

    // The glyph has no number and no width if no packaged font has the character.
    const Glyph& find(char32_t character, Face wanted);
    // Takes the first word from a text that begins with a character that no packaged font has, and finds the word in the device's
    // font.
    Glyph takeWord(std::string_view& text, Face wanted);
    bool canWrite(std::string_view text, Face wanted); // true if some font can write it now
    float kerning(const Glyph& left, const Glyph& right); // for size 1
    // Draws at `size` pixels, moved to the right by `shift` pixels, which is less than 1. Blanks, and what cannot be drawn,
    // give an empty result.
    Coverage draw(Face face, std::uint16_t number, float size, float shift) const;

private:
    struct File {
        Bytes bytes;
        FT_FaceRec_* face = nullptr;
        float unit = 0; // size 1, in the font's own units
    };
    const File& file(Face face) const { return m_files[std::size_t(face == Face::FallbackBold ? Face::Fallback : face)]; }
    void load(std::size_t index, Bytes font);
    void lookForAscii(Face face);
    Glyph look(char32_t character, Face wanted);

    FT_LibraryRec_* m_library = nullptr;
    std::array<File, 3> m_files;
    DeviceWords m_device;
    const bool m_mayGetFallback; // the fallback may come later
    std::array<std::vector<std::uint32_t>, 4> m_indices; // of each face: the font's own number of its glyphs
    std::array<std::vector<float>, 2> m_kerning; // of Regular and Bold; the fallback has none
    std::array<std::unordered_map<char32_t, Glyph>, 4> m_found;
    std::array<std::array<Glyph, 128>, 4> m_ascii; // the same, found faster
};
