#include "kit/option_list.h"
#include "assets/skin.h"
#include "kit/measures.h"
#include "kit/text_formats.h"

std::unique_ptr<List> OptionList::makeList()
{
    const RowLayout row{
        .gap = PADDING, .padding = {PADDING, 0, PADDING, 0}, .align = Align::Center, .verticalAlign = VerticalAlign::Middle};
    return make<List>(Axis::Horizontal, row, [this] { return makeTile(); });
}

void OptionList::build()
{
    m_list = &add(makeList());
    m_list->setCount(m_options.size());
    if (m_subtitleText.empty())
        return;
    const bool hasThickBorder = m_resources.skin.numberForForm("LobbyGamesBorderDim") > PADDING; // of the band behind this page
    m_subtitle = &add<Label>(m_resources.fonts,
        plainText(subtitleSize(m_resources), m_resources.skin.colour("PurpleBarSubtitle")), std::move(m_subtitleText));
    m_subtitle->setPosition(PADDING, hasThickBorder ? m_resources.pick(30.f, 30.f, 20.f) : PADDING);
    // Where the tiles would reach the subtitle, they stand lower.
    m_list->setY(hasThickBorder ? m_resources.pick(30.f, 30.f, 0.f) : m_resources.pick(30.f, 0.f, 0.f));
}

void OptionList::measure()
{
    if (m_subtitle)
        m_subtitle->setWidth(m_size.width - 2 * PADDING);
    m_list->setSize(m_size.width, m_size.height - m_list->y());
}
