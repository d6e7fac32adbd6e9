#include "kit/tabbed_popup.h"
#include "kit/measures.h"
#include "kit/tab_button.h"
#include <cmath>

TabbedPopup::TabbedPopup(Resources& resources, std::vector<PopupTab> tabs, std::string_view sound)
    : BandPopup(resources, tabs.front().title,
        {.sound = sound, .window = {520, 555}, .stripe = PopupFrame::Stripe::Always, .footer = true})
    , m_tabs(std::move(tabs))
{
}

void TabbedPopup::build()
{
    BandPopup::build();
    addTabs();
    m_pages = &contents().add<ScreenNavigator>();
    m_pages->setSize(band().width(), band().height());
    m_pages->setY(band().y());
    for (std::size_t i = 0; i < m_tabs.size(); ++i)
        m_pages->addScreen(std::to_string(i), m_tabs[i].makePage);
    show(0);
}

void TabbedPopup::addTabs()
{
    constexpr float Gap = 5, Widest = 250;
    const float overlap = m_resources.pick(4.f, 10.f, 0.f); // with the band, from which they hang
    const auto count = float(m_tabs.size());
    const float room = std::min(size().width, usableWidth(m_resources)) - 2 * PADDING;
    const float width = std::min(Widest, std::floor((room - (count - 1) * Gap) / count));
    m_bar = &contents().add<TabBar>(Gap);
    for (const auto& tab : m_tabs)
        m_bar->addTab(optionsTab(m_resources, tab.icon)).setWidth(width);
    m_bar->setPosition(roundHalfUp((size().width - count * (width + Gap) + Gap) / 2), band().y() + band().height() - overlap);
    m_bar->on(CHANGE, lifetime(), [this] { show(m_bar->selected()); });
}

void TabbedPopup::show(int tab)
{
    title().setText(m_tabs[std::size_t(tab)].title);
    m_pages->show(std::to_string(tab));
}
