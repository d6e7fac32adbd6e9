#include "shell/main_screen.h"
#include "kit/drawer_key.h"
#include "shell/other_apps.h"

void MainScreen::build()
{
    auto& resources = m_services.resources;
    m_drawers = &add<Drawers>();
    closeByBackKey(*m_drawers, resources.backKeys);
    m_centre = &m_drawers->setContent(make<Centre>(resources));
    m_menu = &m_drawers->setDrawer(Side::Right, make<SideMenu>(resources));
    m_centre->on(AppEvent::HEADER_MENU, lifetime(), [this] { m_drawers->toggle(Side::Right); });
    m_services.platform.window().on(MENU, lifetime(), [this] {
        if (m_services.windows.children().empty() && m_services.popups.isEmpty())
            m_drawers->toggle(Side::Right);
    });
    listenToMenu();
}

void MainScreen::listenToMenu()
{
    auto& device = m_services.platform.device();
    const auto& config = m_services.config;
    onMenu(AppEvent::LOG_OUT, [this] { m_login.logOut([] {}); });
    onMenu(AppEvent::CHANGE_PASSWORD, [this] { m_login.changePassword(); });
    onMenu(AppEvent::SWITCH_TO_SLOTS, [&](const std::string& edition) { switchToApp(device, config.edition(edition).slots); });
    onMenu(AppEvent::SWITCH_CASINO, [&](const std::string& edition) { switchToApp(device, config.edition(edition).poker); });
    onMenu(AppEvent::RATE_APP, [&] { openInStore(device, config.current().poker); });
}

void MainScreen::closeMenu()
{
    if (m_drawers->isOpen(Side::Right))
        m_drawers->toggle(Side::Right);
}
