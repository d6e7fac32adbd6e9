#include "shell/app.h"
#include "kit/backdrops.h"
#include "shell/console_view.h"
#include "shell/main_screen.h"
#include "shell/other_apps.h"

namespace {
std::unique_ptr<LogViewer> logViewer(Platform& platform)
{
    const auto address = platform.device().launchParameter("soslog").value_or("");
    return address.empty() ? nullptr : std::make_unique<LogViewer>(platform.network(), address);
}
}

App::App(Platform& platform)
    : m_logViewer(logViewer(platform))
    , m_stage(platform.window(), m_renderer)
    , m_services(
          platform, m_stage, chooseForm(platform.window().size(), platform.window().isTablet()), platform.device().language())
{
    if (!m_services.isComplete)
        return;
    allowOtherApps(platform.device(), m_services.config);
    sleepInBackground();
    m_startUp.emplace(m_services, [this] { logIn(); });
    m_stage.add<ConsoleView>(m_services.resources);
}

App::~App()
{
    m_stage.removeChildren(); // the screens end before what they use
    Node::endFrame();
}

void App::sleepInBackground()
{
    auto& activation = m_services.activation;
    activation.on(
        Activation::STOPPED, m_lifetime, [this] { m_stage.setRunning(false); }, Activation::DISPLAY_LAST);
    activation.on(
        Activation::STARTED, m_lifetime, [this] { m_stage.setRunning(true); }, Activation::DISPLAY_FIRST);
}

void App::logIn()
{
    m_stage.insert(lobbyBackground(m_services.resources), 0);
    m_services.link.model.player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, [this] { showMainScreen(); });
    registerForPush();
    m_login.start();
}

void App::registerForPush()
{
    auto& push = m_services.push;
    auto& player = m_services.link.model.player;
    player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, [&push, &player] { push.loggedIn(player.userId); });
    player.on(AppEvent::PLAYER_CHANGE_ME, m_lifetime, [&push] { push.loggedOut(); });
    push.setOn(m_services.settings.number(Setting::ALLOW_NOTIFICATIONS, 1) > 0);
}

// Whoever has only come back, or has got an account, finds it as he left it.
void App::showMainScreen()
{
    if (!m_mainScreen) // above the background, below the windows and popups
        m_mainScreen = Opened(m_stage.insert(Node::make<MainScreen>(m_services, m_login), 1));
}
