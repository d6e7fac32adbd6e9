#include "kit/option_tile.h"
#include "kit/art_names.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include <cmath>

void OptionTile::build()
{
    m_size = size(m_resources);
    m_frame = &add(panel(m_resources, Art::OPTIONS_BORDER_DEFAULT, 10));
    m_chosenFrame = &add(panel(m_resources, Art::OPTIONS_BORDER_SELECTED, 40));
    for (auto* frame : {m_frame, m_chosenFrame})
        frame->setSize(m_size.width, m_size.height);
    m_picture = &add<Image>(nullptr);
    m_label = &add<Label>(m_resources.fonts, boldText(fontSize(m_resources)));
    m_label->setWidth(m_size.width - 2 * PADDING);
    m_label->setPosition(PADDING, PADDING);
    m_label->on(RESIZE, lifetime(), [this] { invalidate(); });
    setSelected(false);
}

void OptionTile::show(std::size_t index)
{
    m_label->setText(m_options[index].label);
    m_picture->setTexture(m_options[index].picture);
    invalidate();
}

void OptionTile::setSelected(bool selected)
{
    m_frame->setVisible(!selected);
    m_chosenFrame->setVisible(selected);
}

void OptionTile::measure()
{
    const float inTheMiddle = std::floor(m_size.height / 2) - m_picture->height() / 2;
    m_picture->setPosition(
        roundHalfUp((m_size.width - m_picture->width()) / 2), roundHalfUp(std::max(textEnd() + PADDING, inTheMiddle)));
}
