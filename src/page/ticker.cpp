#include "page/ticker.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/page_frame.h"
#include "kit/screens.h"
#include "page/art_names.h"
#include "page/news_line.h"
#include "page/text_keys.h"
#include "page/ticker_tab.h"

Ticker::Ticker(Resources& resources, float width, float topPadding)
    : FooterStrip(resources, {width, PageFrame::TICKER_HEIGHT})
    , m_topPadding(topPadding)
{
}

void Ticker::build()
{
    FooterStrip::build();
    const auto [width, height] = contentsSize();
    setBackground(panel(m_resources, Art::FOOTER_TICKER_BACKGROUND, Insets{5, 0, 5, 0}));
    auto& window = contents().add<Node>();
    const float left = addTabs(window) + TickerTab::SLANT;
    auto& line = window.add<NewsLine>(m_resources, Size{width - left, height});
    line.setX(left);
    m_news.on(News::LINE, lifetime(), [&line](const std::string& text) { line.show(text); });
}

float Ticker::addTabs(Node& window)
{
    constexpr float FanPageWidth = 96, SmallWidth = 36, Gap = 2;
    auto& icon = contents().add(picture(m_resources, Art::FOOTER_TICKER_ICON_FANPAGE));
    icon.setTouchable(false);
    const auto& texts = m_resources.texts;
    // The icon of the fan page covers the left end of the first tab.
    auto& fanPage
        = addTab(window, roundHalfUp(icon.width() - PADDING - TickerTab::SLANT / 2), FanPageWidth, [this] { openFanPage(); });
    fanPage.setWords(texts.get(FooterMessage::FAN_PAGE_TICKER), PADDING);
    const auto [width, height] = contentsSize();
    const float inset = fanPage.y(); // the width of the ticker's border, on which neither tabs nor news are drawn
    icon.setY(m_topPadding > 0 ? -m_topPadding : inset);
    window.setClip(Rectangle{inset, inset, width - 2 * inset, height - 2 * inset});
    const float fanPageEnd = fanPage.x() + FanPageWidth;

    const float first = fanPageEnd + Gap, second = first + SmallWidth + Gap, end = second + SmallWidth;
    auto& wide = addTab(window, first, end - first, [this] { shareLevel(); });
    wide.setSymbol(Art::MENU_ICON_SHARE);
    wide.setWords(texts.get(FooterMessage::SHARE));
    auto& small = addTab(window, first, SmallWidth, [this] { shareLevel(); });
    small.setSymbol(Art::MENU_ICON_SHARE);
    auto& camera = addTab(window, second, SmallWidth, [this] {
        leaveFullScreen();
        m_sharing.start();
    });
    camera.setSymbol(Art::FOOTER_TICKER_ICON_SCREENCAP);
    m_wideShare = &wide;
    m_smallShare = &small;
    m_camera = &camera;
    setInGame(false);
    return end;
}

TickerTab& Ticker::addTab(Node& window, float x, float width, std::function<void()> act)
{
    auto& tab = window.add<TickerTab>(m_resources, width);
    tab.setPosition(x, std::trunc((contentsSize().height - tab.height()) / 2));
    tab.on(TRIGGERED, lifetime(), std::move(act));
    return tab;
}

void Ticker::shareLevel()
{
    leaveFullScreen();
    m_resources.screens.dispatch(Screens::SHARE_LEVEL);
}

void Ticker::setInGame(bool inGame)
{
    m_wideShare->setVisible(!inGame);
    m_smallShare->setVisible(inGame);
    m_camera->setVisible(inGame);
}
