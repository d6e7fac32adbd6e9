#include "page/footer_strip.h"
#include "kit/addresses.h"
#include "kit/screens.h"
#include "services/config.h"

void FooterStrip::build()
{
    m_contents = &add<Node>();
    invalidate();
}

void FooterStrip::measure()
{
    m_background->setWidth(m_size.width);
    m_contents->setX(roundHalfUp((m_size.width - m_contentsSize.width) / 2));
}

void FooterStrip::setBackground(std::string_view art, float mostHeight, float y)
{
    const auto texture = m_resources.assets.texture(art);
    const float scale = std::max(1.f, mostHeight / texture->size.height);
    setBackground(tiles(m_resources, art, scale));
    m_background->setPosition(0, y);
    setBackgroundHeight(mostHeight);
}

void FooterStrip::openFanPage()
{
    openAddress(m_resources, m_resources.config.current().fanPageUrl);
    leaveFullScreen();
}

void FooterStrip::leaveFullScreen()
{
    m_resources.screens.dispatch(Screens::FULL_SCREEN, false);
}
