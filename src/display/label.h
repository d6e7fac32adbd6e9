#pragma once
#include "display/text.h"

// One run of text. Measures itself in the layout pass and then raises RESIZE; validate() measures at once.
class Label final : public Text {
public:
    Label(Fonts& fonts, TextFormat format, std::string text = {});
    ~Label() override; // compiled once, not in every file that makes a label
    const std::string& text() const { return m_runs[0].text; }
    void setText(std::string text); // UTF-8
    const TextFormat& format() const { return m_runs[0].format; }
    void setFormat(TextFormat format);
    void setColour(Colour colour); // of the format
    // The label is as wide as its longest line, but no wider than this: there the text wraps.
    void setMaxWidth(float width = std::numeric_limits<float>::infinity());
    float baseline(); // how far the first line's baseline is below the top
    // See TextLayout::placeOf(). The label must be measured already.
    Point placeOf(std::size_t character) const { return m_layout.placeOf(character); }

    float width() const override;
    float height() const override;
    void setWidth(float width) override; // exactly so wide, with the text aligned inside
    void setHeight(float) override { } // its lines decide on the height

protected:
    void measure() override { lay(m_box); }
    Rectangle ownBounds() const override;

private:
    void change();
    void setBox(float width, bool fill);

    TextLayout::Box m_box;
};
