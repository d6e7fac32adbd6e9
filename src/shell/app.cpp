#include "shell/app.h"
#include "kit/backdrops.h"
#include "poker/poker_controller.h"
#include "shell/console_view.h"
#include "shell/main_screen.h"
#include "shell/other_apps.h"

namespace {
ScreenForm formOf(Platform& platform)
{
    const auto& window = platform.window();
    if (platform.hostPage())
        return chooseForm(window.size(), FormFactor::Web);
    return chooseForm(window.sidewaysSize(), window.isTablet() ? FormFactor::Tablet : FormFactor::Phone);
}

// A page tells the language of the game, which is English if it tells none. The language of the browser does not matter.
std::string languageOf(Platform& platform)
{
    auto& device = platform.device();
    return platform.hostPage() ? device.launchParameter("language").value_or("en") : device.language();
}

std::unique_ptr<LogViewer> logViewer(Platform& platform)
{
    const auto address = platform.device().launchParameter("soslog").value_or("");
    return address.empty() ? nullptr : std::make_unique<LogViewer>(platform.network(), address);
}
}

App::App(Platform& platform)
    : m_logViewer(logViewer(platform))
    , m_stage(platform.window(), m_renderer)
    , m_services(platform, m_stage, formOf(platform), languageOf(platform))
{
    const auto& device = platform.device();
    Logger("CasinoPlatform")
        .info("init: version {version}, {system} {systemVersion}. Using {form} format.",
            {{"version", m_services.app.version}, {"system", device.systemName()}, {"systemVersion", device.systemVersion()},
                {"form", layoutName(m_services.app.form)}});
    if (!m_services.isComplete) {
        m_stage.add<Splash>(m_services.resources); // at least it shows the name of the game that does not start
        return;
    }
    auto& resources = m_services.resources;
    // The loader is made here, so that a theme stays loaded whoever plays.
    m_services.games[GameType::VideoPoker] = [&resources, theme = std::make_shared<ThemeLoader>(resources)] {
        return Node::make<PokerController>(resources, *theme);
    };
    allowOtherApps(platform.device(), m_services.config);
    m_services.healthMonitor.on(HealthMonitor::LOST, m_lifetime, [this](HealthMonitor::Loss loss) {
        if (loss == HealthMonitor::Loss::Idle)
            m_services.actions.log(ClientAction::TimedOut, m_mainScreen ? m_mainScreen->game().gameId() : Resources::NOT_IN_GAME);
    });
    sleepInBackground();
    if (auto* page = platform.hostPage())
        m_pageStage.emplace(resources, *page);
    m_startUp.emplace(m_services, [this] { started(); });
    m_stage.add<ConsoleView>(m_services.resources, m_services.consoles);
}

App::~App()
{
    m_services.identity.saveAgain();
    m_stage.removeChildren(); // the screens end before what they use
    Node::endFrame();
}

void App::sleepInBackground()
{
    auto& activation = m_services.activation;
    activation.on(
        Activation::STOPPED, m_lifetime,
        [this] {
            m_services.identity.saveAgain(); // the app may never come back
            m_services.audio.setRunning(false);
            m_stage.setRunning(false);
        },
        Activation::DISPLAY_LAST);
    activation.on(
        Activation::STARTED, m_lifetime,
        [this] {
            m_stage.setRunning(true);
            m_services.settings.reload(); // The player may have changed them in another window.
            m_services.setVolumes();
            m_services.audio.setRunning(true);
            m_services.loader.tryAgain();
        },
        Activation::DISPLAY_FIRST);
}

// When the window comes to a screen with smaller pixels, the art is loaded again with more pixels. Everything keeps its size.
void App::followPixels()
{
    const auto scale = float(formOf(m_services.platform).artScale);
    if (scale <= m_services.assets.artScale())
        return;
    m_services.assets.setArtScale(scale);
    m_services.lateFiles.load();
}

void App::started()
{
    m_services.platform.window().on(WINDOW_RESIZE, m_lifetime, [this] { followPixels(); });
    followPixels();
    m_stage.insert(lobbyBackground(m_services.resources), 0);
    m_ratingPrompt.emplace(m_services.platform.device(), m_services.config, m_services.texts, m_services.screens);
    m_services.link.model.player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, [this] {
        showMainScreen();
        m_services.purchases.loggedIn();
    });
    registerForPush();
    m_login.start();
}

void App::registerForPush()
{
    auto& push = m_services.push;
    auto& player = m_services.link.model.player;
    player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, [&push, &player] { push.loggedIn(player.userId); });
    player.on(AppEvent::PLAYER_CHANGE_ME, m_lifetime, [&push] { push.loggedOut(); });
    push.setOn(m_services.settings.number(Setting::ALLOW_NOTIFICATIONS) > 0);
}

// If the player has only come back, or has got an account, his main screen is still there, and stays as it was.
void App::showMainScreen()
{
    if (!m_mainScreen) // above the background, below the windows and popups
        m_mainScreen = Opened(m_stage.insert(Node::make<MainScreen>(m_services, m_login), 1));
}
