#include "menu/top_bar.h"
#include "assets/skin.h"
#include "core/numbers.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/text_formats.h"
#include "model/model.h"

void TopBar::build()
{
    m_room = usableWidth(m_resources);
    m_background = &add(panel(m_resources, Art::HEADER_BACKGROUND, Insets{3, 0, 3, 0}));
    m_background->setTouchable(false);
    m_contents = &add<Node>();
    const auto fill = [this] {
        const float width = m_resources.stage.stageSize().width;
        m_background->setWidth(width);
        m_contents->setX(roundHalfUp((width - m_room) / 2));
    };
    m_resources.stage.on(RESIZE, lifetime(), fill);
    fill();

    addLevel();
    m_store = &m_contents->add<BuyButton>(m_resources);
    middle(*m_store);
    leadsTo(*m_store, Screens::STORE);
}

void TopBar::addLevel()
{
    m_crown = &m_contents->add(picture(m_resources, Art::LOBBY_ICON_PLAYER));
    middle(*m_crown);
    m_level = &m_contents->add<Label>(m_resources.fonts,
        boldText(m_resources.pick(32.f, 32.f, 18.f), m_resources.skin.colour("LobbyPlayerLevel"), Align::Right));
    m_level->on(RESIZE, lifetime(), [this] {
        middle(*m_level);
        placeLevel();
    });
    auto& player = m_resources.model.player;
    for (const auto& event : {AppEvent::PLAYER_CHANGE_LEVEL, AppEvent::PLAYER_RECONNECT})
        player.on(event, lifetime(), [this] { showLevel(); });
    showLevel();
}

void TopBar::showLevel()
{
    m_level->setText(grouped(m_resources.model.player.playerLevel()));
}

void TopBar::setInGame(bool inGame)
{
    m_level->setVisible(!inGame);
    m_crown->setVisible(!inGame);
}
