#include "page/page_header.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"
#include "model/model.h"
#include "page/page_buttons.h"
#include "page/settings_menu.h"
#include "platform/platform.h"
#include "services/browser/page_functions.h"
#include "services/config.h"

void PageHeader::build()
{
    TopBar::build();
    m_logo = &contents().add<ClickButton>(m_resources);
    m_logo->setPicture(Art::HEADER_LOGO);
    m_logo->setX(PADDING);
    middle(*m_logo);
    leadsTo(*m_logo, Screens::HOME);

    constexpr float LeftOfMiddle = 60;
    const float coin = std::min(0.f, store().icon(Look::Up)->x()); // how far the coin stands outside the button
    store().setX(roundHalfUp((room() - store().width() - coin) / 2 - LeftOfMiddle));
    if (m_resources.assets.findTexture(Art::HEADER_PLAYERLEVEL_BG)) {
        m_levelPlate = &contents().insert(panel(m_resources, Art::HEADER_PLAYERLEVEL_BG, Insets{10, 0, 10, 0}), 0);
        middle(*m_levelPlate);
    }
    addTiles();
    m_resources.screens.on(Screens::ALLOW_HOME, lifetime(), [this](bool isAllowed) {
        m_isHomeAllowed = isAllowed;
        allowPresses();
    });
    m_resources.screens.on(Screens::HELP, lifetime(), [this] { closeMenu(); }); // the help is opened from the menu
    setInGame(false);
    askWhetherLiked();
}

void PageHeader::addTiles()
{
    m_row = &contents().add<Node>();
    const auto addTile = [this](std::string_view icon) {
        m_tiles.push_back(&m_row->add(headerTile(m_resources, icon)));
        return m_tiles.back();
    };
    m_slots = addTile(Art::MENU_ICON_SLOTS);
    m_like = addTile(Art::MENU_ICON_LIKE);
    auto& card = *addTile(Art::MENU_ICON_PLAYERCARD);
    m_settings = addTile(Art::MENU_ICON_SETTINGS);
    m_fullScreen = addTile(Art::MENU_ICON_FULLSCREEN);
    m_home = addTile(Art::MENU_ICON_HOME);
    m_row->setY(roundHalfUp((height() - m_home->height()) / 2));

    m_slots->setLayout({.left = 4, .top = 4, .right = 4, .bottom = 4, .gap = 4});
    m_slots->setText(
        plainText(10, m_resources.skin.colour("HeaderSlotsEnabled")), m_resources.texts.get(HeaderMessage::BUTTON_SLOTS));
    m_slots->setLabelFormat(Look::Disabled, plainText(10, m_resources.skin.colour("HeaderSlotsDisabled")));
    m_slots->setSize(std::max(100.f, 2 * m_home->width()), m_home->height());

    leadsTo(*m_slots, Screens::SLOTS);
    leadsTo(*m_home, Screens::HOME);
    m_like->on(TRIGGERED, lifetime(), [this] { like(); });
    card.on(TRIGGERED, lifetime(), [this] { m_resources.screens.dispatch(Screens::PLAYER_CARD); });
    m_settings->on(TRIGGERED, lifetime(), [this] { openMenu(); });
    m_fullScreen->on(TRIGGERED, lifetime(), [this] { m_resources.screens.dispatch(Screens::FULL_SCREEN, true); });
}

void PageHeader::setInGame(bool inGame)
{
    closeMenu(); // the button from which it hangs moves; a key can open a game while the menu is open
    TopBar::setInGame(inGame);
    if (m_levelPlate)
        m_levelPlate->setVisible(!inGame);
    m_logo->setTouchable(inGame);
    m_slots->setVisible(inGame);
    m_home->setVisible(inGame);
    // Nobody listens where the browser cannot fill the screen.
    m_fullScreen->setVisible(inGame && m_resources.screens.hasListener(Screens::FULL_SCREEN));
    layOutTiles();
}

void PageHeader::layOutTiles()
{
    float end = SHARED_EDGE;
    for (auto* tile : m_tiles)
        if (tile->isVisible()) {
            tile->setX(end - SHARED_EDGE);
            end = tile->x() + tile->width();
        }
    m_row->setX(roundHalfUp(room() - PADDING - end));
    placeLevel();
}

// The level stands between the button of the store and those of other screens.
void PageHeader::placeLevel()
{
    constexpr float Around = 5;
    const float crownRoom = crown().width() + PADDING, width = crownRoom + level().width();
    const float storeEnd = store().x() + store().width();
    const float left = roundHalfUp((storeEnd + m_row->x() - width) / 2);
    crown().setX(left);
    level().setX(left + crownRoom);
    if (m_levelPlate) {
        m_levelPlate->setX(left - Around);
        m_levelPlate->setWidth(width + 2 * Around);
    }
}

void PageHeader::setLoading(bool isLoading)
{
    m_isLoading = isLoading;
    allowPresses();
}

void PageHeader::allowPresses()
{
    store().setEnabled(!m_isLoading);
    m_logo->setEnabled(m_isHomeAllowed);
    for (auto* tile : m_tiles) {
        const bool leavesGame = tile == m_slots || tile == m_home;
        if (m_menu)
            tile->setEnabled(tile == m_settings); // which has opened the menu, and closes it
        else
            tile->setEnabled(!m_isLoading && (m_isHomeAllowed || !leavesGame));
    }
    m_settings->setSelected(bool(m_menu));
}

void PageHeader::openMenu()
{
    if (m_menu)
        return; // the end of this touch closes the menu
    auto& menu = contents().add<SettingsMenu>(m_resources);
    menu.setPosition(
        m_row->x() + m_settings->x() + m_settings->width() - menu.width(), m_row->y() + m_settings->height() - SHARED_EDGE);
    m_menu = Opened(menu);
    menu.on(BACK, menu.lifetime(), [this] { closeMenu(); });
    allowPresses();
    m_resources.stage.ignorePresses(*m_settings); // it would close the menu
    // Begins to listen in the next frame, since the touch that opens the menu ends only now.
    m_resources.platform.loop().nextFrame(menu.lifetime(), [this, &menu] {
        m_resources.stage.on(TOUCH, menu.lifetime(), [this, &menu](const TouchEvent& event) {
            if (const auto* touch = event.find(TouchPhase::Ended); touch && !menu.contains(*touch->target))
                closeMenu();
        });
    });
}

void PageHeader::closeMenu()
{
    m_menu.close();
    allowPresses();
}

void PageHeader::askWhetherLiked()
{
    const auto& player = m_resources.model.player;
    setLikeOffered(player.accountTypeId == AccountTypeId::FACEBOOK);
    if (!m_like->isVisible())
        return;
    m_resources.bridge.call(
        PageCall::GET_FAN_PAGE, lifetime(),
        [this](const std::optional<std::string>& answer) {
            if (!answer)
                m_log.error("CHECK USER LIKES PAGE ERROR: Returned Null");
            else if (*answer == "1") // the player likes the fan page already
                setLikeOffered(false);
        },
        player.externalId, m_resources.config.current().fanPageId);
}

void PageHeader::like()
{
    constexpr auto Where = "lobby"; // the page answers with the same word if the player likes the fan page now
    m_resources.bridge.call(
        PageCall::LIKE, lifetime(),
        [this](const std::optional<std::string>& answer) {
            if (!answer || answer->empty())
                m_log.error("ERROR: Like on game failed");
            else if (*answer == Where)
                setLikeOffered(false);
        },
        Where, "null"); // the page expects this word as a text
}

void PageHeader::setLikeOffered(bool isOffered)
{
    m_like->setVisible(isOffered);
    layOutTiles();
    m_resources.stage.ignorePresses(*m_row); // another tile may lie below the finger now
}
