#include "menu/header.h"
#include "assets/skin.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include "menu/menu_buttons.h"
#include "menu/text_keys.h"
#include "model/model.h"

void Header::build()
{
    const float width = m_resources.stage.stageSize().width, margin = (width - usableWidth(m_resources)) / 2;
    m_bar = &add(panel(m_resources, Art::HEADER_BACKGROUND, Insets{3, 0, 3, 0}));
    m_height = m_bar->height();
    m_bar->setWidth(width);
    m_bar->setTouchable(false);

    auto& menu = add(menuButton(m_resources));
    menu.setX(roundHalfUp(width - margin - menu.width() - PADDING));
    middle(menu);
    m_right = menu.x() - 2 * PADDING;
    addLevel();

    m_store = &add<BuyButton>(m_resources);
    m_store->setX(roundHalfUp(margin + 2.5f * PADDING));
    middle(*m_store);
    const auto showSale = [this](bool isOn) {
        m_store->caption().setText(
            m_resources.texts.get(isOn ? HeaderMessage::BUTTON_STORE_SALE : HeaderMessage::BUTTON_STORE_BUY));
    };
    showSale(false);
    m_resources.screens.on(Screens::SALE, lifetime(), showSale);

    m_home = &add(headerIconButton(m_resources, Art::HEADER_HOME_ICON));
    m_home->setX(roundHalfUp(m_right - m_home->width()));
    middle(*m_home);
    leadsTo(*m_home, Screens::HOME);
    m_resources.screens.on(Screens::ALLOW_HOME, lifetime(), [this](bool allowed) { m_home->setEnabled(allowed); });
    if (m_resources.app.form == FormFactor::Phone) {
        constexpr float PaytableWidth = 200;
        m_paytable = &add(headerButton(m_resources, m_resources.texts.get(HeaderMessage::PAYTABLE)));
        m_paytable->setWidth(PaytableWidth);
        m_paytable->setX(roundHalfUp(m_home->x() - 2 * PADDING - PaytableWidth));
        middle(*m_paytable);
        leadsTo(*m_paytable, Screens::PAYTABLE);
    }
    leadsTo(*m_store, Screens::STORE);
    leadsTo(menu, Screens::MENU);
    setInGame(false);
}

void Header::addLevel()
{
    for (const auto name : {Art::LOBBY_ICON_PLAYER, Art::LEVEL_ICON_PLAYER})
        if (!m_crown && m_resources.assets.findTexture(name))
            m_crown = &add(picture(m_resources, name));
    if (m_crown)
        middle(*m_crown);
    m_level = &add<Label>(m_resources.fonts, boldText(32, m_resources.skin.colour("LobbyPlayerLevel"), Align::Right));
    auto& player = m_resources.model.player;
    for (const auto& event : {AppEvent::PLAYER_CHANGE_LEVEL, AppEvent::PLAYER_RECONNECT})
        player.on(event, lifetime(), [this] { showLevel(); });
    showLevel();
}

void Header::showLevel()
{
    m_level->setText(grouped(m_resources.model.player.playerLevel()));
    m_level->validate();
    m_level->setX(roundHalfUp(m_right - m_level->width()));
    middle(*m_level);
    if (m_crown)
        m_crown->setX(roundHalfUp(m_level->x() - PADDING / 2 - m_crown->width() - 5));
}

void Header::setInGame(bool inGame)
{
    m_bar->setVisible(inGame);
    m_level->setVisible(!inGame);
    if (m_crown)
        m_crown->setVisible(!inGame);
    m_home->setVisible(inGame);
    if (m_paytable)
        m_paytable->setVisible(inGame);
}
