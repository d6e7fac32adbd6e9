#include "shell/main_screen.h"
#include "kit/drawer_key.h"
#include "shell/game_commands.h"
#include "shell/other_apps.h"
#include <charconv>

void MainScreen::build()
{
    auto& resources = m_services.resources;
    m_drawers = &add<Drawers>();
    closeByBackKey(*m_drawers, resources.backKeys);
    m_centre = &m_drawers->setContent(make<Centre>(resources, m_services.games));
    m_menu = &m_drawers->setDrawer(Side::Right, make<SideMenu>(resources));
    m_centre->on(AppEvent::HEADER_MENU, lifetime(), [this] { m_drawers->toggle(Side::Right); });
    m_services.platform.window().on(MENU, lifetime(), [this] {
        if (m_services.windows.children().empty() && m_services.popups.isEmpty())
            m_drawers->toggle(Side::Right);
    });
    m_centre->on(CHANGE, lifetime(), [this] {
        m_menu->setInGame(m_centre->gameId() > 0);
        m_menu->setHomeEnabled(true);
    });
    m_centre->on(AppEvent::UPDATE_HOME_ENABLED, lifetime(), [this](bool enabled) { m_menu->setHomeEnabled(enabled); });
    listenToMenu();
    addGameCommands(resources, *m_centre);
    openLaunchedGame();
}

void MainScreen::listenToMenu()
{
    auto& device = m_services.platform.device();
    const auto& config = m_services.config;
    onMenu(AppEvent::LOG_OUT, [this] { m_login.logOut(lifetime().bind([this] { m_centre->openLobby(); })); });
    onMenu(AppEvent::HOME, [this] { m_centre->openLobby(); });
    onMenu(AppEvent::OPTIONS, [this] { m_centre->openOptions(); });
    onMenu(AppEvent::CHANGE_PASSWORD, [this] { m_login.changePassword(); });
    onMenu(AppEvent::SWITCH_TO_SLOTS, [&](const std::string& edition) { switchToApp(device, config.edition(edition).slots); });
    onMenu(AppEvent::SWITCH_CASINO, [&](const std::string& edition) { switchToApp(device, config.edition(edition).poker); });
    onMenu(AppEvent::RATE_APP, [&] { openInStore(device, config.current().poker); });
}

// The app was started for one game: "--gameId=3".
void MainScreen::openLaunchedGame()
{
    const auto text = m_services.platform.device().launchParameter("gameId").value_or("");
    if (text.empty())
        return;
    int id = 0;
    std::from_chars(text.data(), text.data() + text.size(), id);
    const auto* game = m_services.server.model.catalogue.byId(id);
    if (!game)
        m_log.info("Deep linked game ID not found: {id}", {{"id", id}});
    else if (game->type == GameType::Slots)
        m_log.info("Game type is slots for game ID: {id}", {{"id", id}});
    else
        m_centre->openGame(game->type, id);
}

void MainScreen::closeMenu()
{
    if (m_drawers->isOpen(Side::Right))
        m_drawers->toggle(Side::Right);
}
