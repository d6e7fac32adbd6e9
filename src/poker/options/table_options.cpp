#include "poker/options/table_options.h"
#include "core/app_events.h"
#include "kit/notice.h"
#include "kit/windows.h"
#include "model/model.h"
#include "poker/options/theme_loading_screen.h"
#include "poker/paytable/paytable.h"
#include "popups/text_keys.h"

void TableOptions::open(int gameId, Node* table, Tab tab)
{
    if (m_popup || m_loading)
        return m_log.warn("Options are already open!");
    m_table = table ? Opened<Node>(*table) : Opened<Node>();
    m_themeBefore = m_theme.files().wanted().theme;
    m_paytableBefore = paytable();
    m_opening.emplace();
    m_popup = m_resources.windows.open(Node::make<OptionsPopup>(m_resources, m_theme.files(), gameId, tab));
    m_popup->on(CLOSE, *m_opening, [this] { closed(); });
}

int TableOptions::paytable() const
{
    return PaytableChoice::due(m_resources.model.player.vpConfig.paytableType, m_theme.files().theme());
}

void TableOptions::closed()
{
    if (!m_table)
        return; // the next table will use what has changed
    const int wanted = m_theme.files().wanted().theme;
    if (wanted != m_themeBefore && wanted != m_theme.files().theme())
        changeTheme();
    else if (paytable() != m_paytableBefore)
        m_resources.skin.dispatch(RESKIN);
}

// If the new art cannot be loaded, this table keeps its old look, and the next one tries again.
void TableOptions::changeTheme()
{
    m_module.dispatch(AppEvent::LOADING_START);
    m_loading = m_resources.windows.open(Node::make<ThemeLoadingScreen>(m_resources, m_theme.files()));
    m_table->setVisible(false);
    const int wanted = m_theme.files().wanted().theme;
    m_theme.load(m_theme.files().theme(), *m_opening, [this, wanted](bool isComplete) {
        m_loading.close();
        if (m_table)
            m_table->setVisible(true);
        m_module.dispatch(AppEvent::LOADING_STOP);
        if (isComplete && m_theme.files().theme() != wanted)
            m_resources.windows.open(failureNotice(m_resources, PopupMessage::WEAK_CONNECTION));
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
