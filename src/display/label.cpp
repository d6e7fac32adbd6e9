#include "display/label.h"
#include <cmath>

Label::Label(Fonts& fonts, TextFormat format, std::string text)
    : Text(fonts)
{
    m_box.align = format.align;
    m_runs.push_back({std::move(text), std::move(format)});
    invalidate();
}

Label::~Label() = default;

void Label::change()
{
    invalidate();
    redraw();
}

void Label::setText(std::string text)
{
    if (m_runs[0].text == text)
        return;
    m_runs[0].text = std::move(text);
    change();
}

void Label::setFormat(TextFormat format)
{
    if (m_runs[0].format == format)
        return;
    m_box.align = format.align;
    m_runs[0].format = std::move(format);
    change();
}

void Label::setColour(Colour colour)
{
    auto changed = format();
    changed.colour = colour;
    setFormat(std::move(changed));
}

void Label::setBox(float width, bool fill)
{
    if (m_box.width == width && m_box.fill == fill)
        return;
    m_box.width = width;
    m_box.fill = fill;
    change();
}

void Label::setMaxWidth(float width)
{
    setBox(width, false);
}

void Label::setWidth(float width)
{
    setBox(width, true);
}

float Label::baseline()
{
    validate();
    return m_layout.firstBaseline();
}

Rectangle Label::ownBounds() const
{
    return {0, 0, m_box.fill ? m_box.width : m_layout.size().width, m_layout.size().height};
}

float Label::width() const
{
    return ownBounds().width * std::abs(scaleX());
}

float Label::height() const
{
    return ownBounds().height * std::abs(scaleY());
}
