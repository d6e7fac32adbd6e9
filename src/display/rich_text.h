#pragma once
#include "display/text.h"

// Runs of text in different looks, in a box of fixed size. It wraps at the box's width; what is too high overhangs. The
// first run's format aligns all lines.
class RichText final : public Text {
public:
    RichText(Fonts& fonts, float width, float height, std::vector<TextRun> runs = {});
    const std::vector<TextRun>& runs() const { return m_runs; }
    void setVerticalAlign(VerticalAlign align);
    Rectangle textBounds(); // of the lines, in own coordinates

    float width() const override;
    float height() const override;
    void setWidth(float width) override;
    void setHeight(float height) override;

protected:
    void measure() override;
    Rectangle ownBounds() const override { return {0, 0, m_size.width, m_size.height}; }

private:
    void change();

    Size m_size;
    VerticalAlign m_align = VerticalAlign::Top;
};
