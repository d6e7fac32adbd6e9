#include "kit/text_box.h"
#include <cmath>

TextBox::TextBox(Resources& resources, Size box, TextFormat format, std::string text, Lines lines)
    : FitBox(box.width, box.height, format.align)
    , m_resources(resources)
    , m_lines(lines)
    , m_first{std::move(text), std::move(format)}
{
}

TextBox::~TextBox() = default;

void TextBox::build()
{
    m_label = &fit<Label>(m_resources.fonts, std::move(m_first.format), std::move(m_first.text));
}

void TextBox::measure()
{
    if (m_lines == Lines::Wrapped) {
        // The smaller the text gets, the more of it fits into each line. Another label tries the sizes, since each change of
        // m_label would ask for a new layout of this box.
        constexpr float Step = 0.95f, Least = 0.3f;
        const auto trial = make<Label>(m_resources.fonts, m_label->format(), m_label->text());
        float lineWidth = 0;
        for (float scale = 1; scale > Least; scale *= Step) {
            lineWidth = std::floor(m_size.width / scale);
            trial->setWidth(lineWidth);
            trial->validate();
            if (trial->height() * scale <= m_size.height)
                break;
        }
        m_label->setWidth(lineWidth);
        m_label->validate();
    }
    FitBox::measure();
}
