#include "menu/header.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "menu/art_names.h"
#include "menu/menu_buttons.h"
#include "menu/text_keys.h"

void Header::build()
{
    TopBar::build();
    auto& menu = contents().add(menuButton(m_resources));
    menu.setX(roundHalfUp(room() - menu.width() - PADDING));
    middle(menu);
    m_right = menu.x() - 2 * PADDING;
    store().setX(2.5f * PADDING); // half of its coin stands out at the left

    m_home = &contents().add(headerIconButton(m_resources, Art::HEADER_HOME_ICON));
    m_home->setX(roundHalfUp(m_right - m_home->width()));
    middle(*m_home);
    leadsTo(*m_home, Screens::HOME);
    m_resources.screens.on(Screens::ALLOW_HOME, lifetime(), [this](bool allowed) { m_home->setEnabled(allowed); });
    if (m_resources.app.form == FormFactor::Phone) {
        constexpr float PaytableWidth = 200;
        m_paytable = &contents().add(headerButton(m_resources, m_resources.texts.get(HeaderMessage::PAYTABLE)));
        m_paytable->setWidth(PaytableWidth);
        m_paytable->setX(roundHalfUp(m_home->x() - 2 * PADDING - PaytableWidth));
        middle(*m_paytable);
        leadsTo(*m_paytable, Screens::PAYTABLE);
        // The second half of a double tap would undo what the first has done.
        m_paytable->on(TRIGGERED, lifetime(), [this] { m_resources.stage.ignorePresses(*m_paytable); });
    }
    leadsTo(menu, Screens::MENU);
    placeLevel();
    setInGame(false);
}

void Header::placeLevel()
{
    level().setX(roundHalfUp(m_right - level().width()));
    crown().setX(roundHalfUp(level().x() - PADDING - crown().width()));
}

void Header::setInGame(bool inGame)
{
    TopBar::setInGame(inGame);
    background().setVisible(inGame);
    m_home->setVisible(inGame);
    if (m_paytable)
        m_paytable->setVisible(inGame);
}
