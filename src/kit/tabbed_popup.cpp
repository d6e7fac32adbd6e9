#include "kit/tabbed_popup.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/tab_button.h"
#include "kit/text_keys.h"
#include <cmath>

TabbedPopup::TabbedPopup(Resources& resources, std::vector<PopupTab> tabs, std::string_view sound, float windowWidth)
    : BandPopup(resources, tabs.front().title, {.sound = sound, .window = {windowWidth, 555}, .footer = true})
    , m_tabs(std::move(tabs))
{
}

void TabbedPopup::build()
{
    BandPopup::build();
    band().setVisible(true);
    addTabs();
    if (m_resources.app.form == FormFactor::Web)
        addSaveButton();
    m_pages = &contents().add<ScreenNavigator>();
    m_pages->setSize(band().width(), band().height());
    m_pages->setY(band().y());
    for (const auto& tab : m_tabs)
        m_pages->addScreen(tab.makePage);
    show(0);
}

void TabbedPopup::addTabs()
{
    constexpr float Gap = 5, Widest = 250;
    const bool isInPage = m_resources.app.form == FormFactor::Web;
    const auto count = float(m_tabs.size());
    const float room = std::min(size().width, usableWidth(m_resources)) - 2 * PADDING;
    const float width = std::min(Widest, std::floor((room - (count - 1) * Gap) / count));
    m_bar = &contents().add<TabBar>(Gap);
    for (const auto& tab : m_tabs)
        m_bar->addTab(isInPage ? titledTab(m_resources, tab.icon, tab.title) : optionsTab(m_resources, tab.icon)).setWidth(width);
    m_bar->validate();
    // The tabs hang below the band and overlap it a little. In a web page they stand above the band.
    const float top = isInPage ? band().y() - m_bar->height() : band().y() + band().height() - m_resources.pick(4.f, 10.f, 0.f);
    m_bar->setPosition(roundHalfUp((size().width - m_bar->width()) / 2), top);
    m_bar->on(CHANGE, lifetime(), [this] { show(m_bar->selected()); });
}

// The button only closes the popup, as the cross does: each choice counts at once.
void TabbedPopup::addSaveButton()
{
    auto& save = contents().add(
        textButton(m_resources, m_resources.texts.get(GeneralUIMessage::BUTTON_SAVE), buttonFontSize(m_resources)));
    save.setSize(style().buttonWidth, style().buttonHeight);
    placeLow(save);
    save.on(TRIGGERED, lifetime(), [this] { closeUnlessBusy(); });
}

void TabbedPopup::show(int tab)
{
    if (m_resources.app.form != FormFactor::Web)
        title().setText(m_tabs[std::size_t(tab)].title);
    m_pages->show(tab);
}
