#include "poker/options/table_options.h"
#include "core/app_events.h"
#include "kit/windows.h"
#include "model/model.h"
#include "poker/options/theme_loading_screen.h"
#include "poker/paytable/paytable.h"

void TableOptions::open(int gameId, Node* table, Tab tab)
{
    if (m_popup || m_loading)
        return m_log.warn("Options are already open!");
    m_table = table ? Opened<Node>(*table) : Opened<Node>();
    m_paytableBefore = paytable();
    m_opening.emplace();
    m_popup = m_resources.windows.open(Node::make<OptionsPopup>(m_resources, m_theme.files(), gameId, tab));
    m_popup->on(CLOSE, *m_opening, [this] {
        if (m_table && paytable() != m_paytableBefore)
            m_resources.skin.dispatch(RESKIN); // the open table then changes the style of its paytable
    });
    m_popup->on(OptionsPopup::THEME_CHOSEN, *m_opening, [this] { changeTheme(); });
}

int TableOptions::paytable() const
{
    return PaytableChoice::due(m_resources.model.player.vpConfig.paytableType, m_theme.files().theme());
}

// If the new art cannot be loaded, this table keeps its old look, and the next one tries again.
void TableOptions::changeTheme()
{
    if (!m_table || m_theme.isComplete())
        return;
    m_module.dispatch(AppEvent::LOADING_START);
    m_loading = m_resources.windows.open(Node::make<ThemeLoadingScreen>(m_resources, m_theme.files()));
    m_table->setVisible(false);
    m_theme.load(*m_opening, [this](bool isComplete) {
        m_loading.close();
        if (m_table)
            m_table->setVisible(true);
        m_module.dispatch(AppEvent::LOADING_STOP);
        if (!isComplete) // not even the old theme could be loaded
            m_module.dispatch(GameModule::LEAVE, GameModule::Leave::Always);
    });
}

void TableOptions::close()
{
    m_opening.reset();
    m_popup.close();
    m_loading.close();
}
