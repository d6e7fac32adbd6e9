#pragma once
#include "display/sized.h"
#include "display/text.h"

// Runs of text in different looks, in a box of fixed size. The text wraps at the box's width; what is too high overhangs. The
// first run's format aligns all lines.
class RichText final : public Sized<Text> {
public:
    RichText(Fonts& fonts, float width, float height, std::vector<TextRun> runs);
    void setVerticalAlign(VerticalAlign align);
    Rectangle textBounds(); // of the lines, in own coordinates

protected:
    void measure() override;

private:
    VerticalAlign m_align = VerticalAlign::Top;
};
