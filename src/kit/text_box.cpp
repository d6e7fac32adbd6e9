#include "kit/text_box.h"
#include <cmath>

TextBox::TextBox(Resources& resources, Size box, TextFormat format, std::string text, Lines lines)
    : FitBox(box.width, box.height, format.align)
    , m_resources(resources)
    , m_lines(lines)
    , m_first{std::move(text), std::move(format)}
{
}

void TextBox::build()
{
    m_label = &fit<Label>(m_resources.fonts, std::move(m_first.format), std::move(m_first.text));
}

void TextBox::measure()
{
    if (m_lines == Lines::Wrapped) {
        // The smaller it gets, the more of it finds room in each line.
        constexpr float Step = 0.95f, Least = 0.3f;
        m_label->setScale(1);
        for (float scale = 1; scale > Least; scale *= Step) {
            m_label->setWidth(std::floor(width() / scale));
            m_label->validate();
            if (m_label->height() * scale <= height())
                break;
        }
    }
    FitBox::measure();
}
