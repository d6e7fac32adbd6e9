#include "shell/main_screen.h"
#include "controls/drawers.h"
#include "kit/game_module.h"
#include "menu/card/player_card.h"
#include "menu/help_popup.h"
#include "menu/settings_popup.h"
#include "menu/side_menu.h"
#include "page/level_sharing.h"
#include "page/page_help.h"
#include "popups/server_popups.h"
#include "services/browser/page_functions.h"
#include "shell/centre.h"
#include "shell/game_commands.h"
#include "shell/login.h"
#include "shell/other_apps.h"
#include "shell/services.h"
#include <charconv>

MainScreen::MainScreen(Services& services, Login& login)
    : m_services(services)
    , m_login(login)
    , m_game(services.games)
{
}

void MainScreen::build()
{
    auto& resources = m_services.resources;
    m_drawers = &add<Drawers>();
    m_drawers->setContent(make<Centre>(resources, m_game));
    if (m_services.app.form != FormFactor::Web) // in a page, the header has everything that the menu has
        addMenu();
    m_game.on(OpenGame::ENTERED, lifetime(), [this] { m_services.screens.dispatch(Screens::ALLOW_HOME, true); });
    m_services.link.model.player.on(AppEvent::PLAYER_CHANGE_ME, lifetime(), [this] { remove(); });
    on(REMOVED_FROM_STAGE, lifetime(), [this] {
        m_game.end();
        m_serverPopups.reset();
        m_store.reset();
        m_services.popups.closeAll();
        m_services.windows.removeChildren();
        m_services.effects.removeChildren();
    });
    listenToScreens();
    addGameCommands(resources, m_game, lifetime());
    m_serverPopups.emplace(resources);
    addStore();
    redeemLaunchedCode(10'000);
    openLaunchedGame();
}

void MainScreen::addMenu()
{
    auto& menu = m_drawers->setDrawer(Side::Right, make<SideMenu>(m_services.resources));
    m_services.platform.window().on(MENU, lifetime(), [this] {
        m_log.info("menu button pressed!");
        if (m_services.stage.takesKey(*m_drawers, KeyCode::MENU))
            m_drawers->toggle(Side::Right);
    });
    m_game.on(OpenGame::ENTERED, lifetime(), [this, &menu] { menu.setInGame(m_game.hasTable()); });
}

template <class Data, class Action> void MainScreen::onCommand(EventType<Data> command, Action action)
{
    m_services.screens.on(command, lifetime(), [this, action](const Data& data) {
        closeMenu();
        if constexpr (std::is_invocable_v<const Action&>)
            action();
        else
            action(data);
    });
}

void MainScreen::listenToScreens()
{
    auto& device = m_services.platform.device();
    const auto& config = m_services.config;
    m_services.screens.on(Screens::MENU, lifetime(), [this] { m_drawers->toggle(Side::Right); });
    onCommand(Screens::GAME, [this](const Screens::GameChoice& game) { m_game.open(game.type, game.id); });
    m_services.screens.on(Screens::HOME, lifetime(), [this] {
        m_game.leave();
        closeMenu(); // last, so that the menu dissolves together with the game
    });
    onCommand(Screens::OPTIONS, [this](std::optional<GameType> type) { m_game.openOptions(type); });
    onCommand(Screens::PAYTABLE, [this] {
        if (m_game.hasTable())
            m_game.module()->togglePaytable();
    });
    onCommand(Screens::SETTINGS, [this] { open(settingsPopup(m_services.resources)); });
    onCommand(Screens::HELP, [this] {
        if (m_services.app.form == FormFactor::Web)
            open(make<PageHelp>(m_services.resources));
        else
            open(make<HelpPopup>(m_services.resources));
    });
    onCommand(
        Screens::PLAYER_CARD, [this](const Screens::CardOwner& owner) { open(make<PlayerCard>(m_services.resources, owner)); });
    onCommand(Screens::SHARE_LEVEL,
        [this] { shareLevel(m_services.resources, m_game.hasTable() ? m_game.gameId() : Resources::NOT_IN_GAME); });
    onCommand(Screens::LOG_OUT, [this] { m_login.logOut(); });
    onCommand(Screens::CHANGE_PASSWORD, [this] { m_login.changePassword(); });
    onCommand(Screens::GUEST_WARNING, [this] { m_login.warnGuest(); });
    onCommand(Screens::SWITCH_TO_SLOTS, [&](const std::string& edition) { switchToApp(device, config.edition(edition).slots); });
    onCommand(Screens::SWITCH_CASINO, [&](const std::string& edition) { switchToApp(device, config.edition(edition).poker); });
    onCommand(Screens::SLOTS, [this] {
        const auto toSlots = [this] { m_services.bridge.tell(PageCall::SWITCH_GAME, "vtcPoker", "vtcSlots"); };
        if (m_game.module())
            m_game.leave(OpenGame::Leave::IfPossible, toSlots);
        else
            toSlots();
    });
    onCommand(Screens::RATE_APP, [&] { openInStore(device, config.current().poker); });
}

void MainScreen::open(std::unique_ptr<Popup> window)
{
    m_window.close();
    m_window = m_services.windows.open(std::move(window));
}

void MainScreen::addStore()
{
    m_store.emplace(m_services.resources, *m_drawers, m_services.purchases);
    onCommand(Screens::STORE, [this] { m_store->open(); });
    m_services.console.add("store", "Opens or closes the store [open or close]", lifetime(), [this](const std::string& command) {
        if (command == "close")
            return m_store->close();
        if (command != "open")
            return "Invalid store command: " + command;
        return m_services.loader.isLoading() ? "Cannot open store while mid game assets load." : m_store->open();
    });
}

// Redeems the code that was given at the start, as with "--pid=CODE", and tries again until the service has answered.
void MainScreen::redeemLaunchedCode(std::int64_t pause)
{
    auto& code = m_services.launched.promoCode;
    if (code.empty())
        return;
    m_store->redeemPromo(code, [this, &code, pause](const Result<PromoCodeReply>& reply) {
        constexpr std::int64_t Longest = 600'000; // ms
        if (reply || reply.isRefused())
            return code.clear();
        m_services.platform.loop().after(
            pause, lifetime(), [this, next = std::min(2 * pause, Longest)] { redeemLaunchedCode(next); });
    });
}

// Opens the game that was asked for at the start, as with "--gameId=3".
void MainScreen::openLaunchedGame()
{
    const auto text = std::exchange(m_services.launched.game, {});
    if (text.empty())
        return;
    int id = 0;
    std::from_chars(text.data(), text.data() + text.size(), id);
    const auto* game = m_services.link.model.catalogue.byId(id);
    if (!game)
        m_log.info("Deep linked game ID not found: {id}", {{"id", id}});
    else if (game->type == GameType::Slots)
        m_log.info("Game type is slots for game ID: {id}", {{"id", id}});
    else
        m_game.open(game->type, id);
}

void MainScreen::closeMenu()
{
    if (m_drawers->isOpen(Side::Right))
        m_drawers->toggle(Side::Right);
}
