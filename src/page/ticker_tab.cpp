#include "page/ticker_tab.h"
#include "kit/text_formats.h"
#include "page/art_names.h"
#include <cmath>

void TickerTab::build()
{
    ClickButton::build();
    constexpr Insets Ends{15, 0, 15, 0};
    constexpr Colour Shade = 0xD0C0B0;
    setSkin(Look::Up, panel(m_resources, Art::BUTTON_TICKER, Ends));
    setSkin(Look::Hover, panel(m_resources, Art::BUTTON_TICKER_OVER, Ends));
    setSkin(Look::Down, panel(m_resources, Art::BUTTON_TICKER_OVER, Ends, Shade));
    setWidth(m_width);
    setLayout({.left = SIDE, .right = SIDE, .gap = 4});
}

Rectangle TickerTab::skinBox(Look) const
{
    return {-std::floor(SLANT / 2), 0, m_size.width + SLANT, m_size.height};
}

void TickerTab::setWords(std::string text, float left)
{
    setLayout({.left = SIDE + left, .right = SIDE, .gap = 4});
    setLabel(make<Label>(m_resources.fonts, boldText(10, m_resources.skin.colour("FooterTickerFanPage")), std::move(text)));
}

void TickerTab::setSymbol(std::string_view art)
{
    setIcon(Look::Up, picture(m_resources, art));
}
