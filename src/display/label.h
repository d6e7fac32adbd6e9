#pragma once
#include "display/node.h"
#include "display/texture.h"
#include <limits>
#include <string>

class Fonts; // packaged faces, the fallback, and the page of drawn glyphs

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

struct TextFormat {
    std::string font;
    float size = 12;
    Colour colour = 0;
    Align align = Align::Left;
    bool bold = false, underline = false;
    std::string language = {}; // chooses glyph forms and baseline; empty: the app's own
    friend bool operator==(const TextFormat&, const TextFormat&) = default;
};

// One run of text. Measures itself in the layout pass and then raises RESIZE; validate() measures at once.
class Label final : public Node {
public:
    Label(Fonts& fonts, TextFormat format, std::string text = {});
    const std::string& text() const;
    void setText(std::string text); // UTF-8
    const TextFormat& format() const;
    void setFormat(TextFormat format);
    // Wraps there, or with wrapping off is cut there with an ellipsis.
    void setMaxWidth(float width = std::numeric_limits<float>::infinity());
    void setWrapping(bool wrap);
    float firstLineWidth();
    float baseline();

private:
    struct State;
    std::unique_ptr<State> m_state;
};
