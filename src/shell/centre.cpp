#include "shell/centre.h"
#include "assets/art_files.h"
#include "core/text_keys.h"
#include "core/texts.h"
#include "kit/backdrops.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/activation.h"
#include "services/settings.h"
#include <cmath>

void Centre::build()
{
    add(lobbyBackground(m_resources));
    m_room = &add<Node>();
    m_header = &add<Header>(m_resources);
    m_header->offer(false, true);
    m_header->on(AppEvent::HEADER_MENU, lifetime(), [this] { dispatch(AppEvent::HEADER_MENU); });
    m_header->on(AppEvent::HOME, lifetime(), [this] { openLobby(); });
    m_header->on(AppEvent::HEADER_PAYTABLE, lifetime(), [this] {
        if (m_game)
            m_game->togglePaytable();
    });
    for (const auto& event : {Activation::STARTED, Activation::STOPPED})
        m_resources.activation.on(event, lifetime(), [this] { playLoadingMusic(); });
    for (const auto& [type, game] : m_games.all())
        game->setHeaderHeight(std::floor(m_header->height()));
    openLobby();
}

void Centre::openLobby(Leave leave)
{
    m_log.info("Opening lobby");
    if (!m_game)
        return showLobby();
    if (leave == Leave::IfPossible && !m_game->canBeClosed())
        return m_log.warn("Cannot close game right now!");
    if (m_loading)
        cancelOpening();
    m_game->closeGame(m_gameStay->bind([this] { showLobby(); }));
}

void Centre::showLobby()
{
    putGameAway();
    m_resources.gameId = Resources::NOT_IN_GAME;
    m_header->setInGame(false);
    m_header->setHomeEnabled(true);
    if (m_lobby)
        m_lobby->remove();
    m_lobby = &m_room->add<Lobby>(m_resources);
    setLoadingArt(false);
    dispatch(CHANGE);
}

void Centre::putGameAway()
{
    m_gameStay.reset();
    if (m_game)
        m_games.putAway(*std::exchange(m_game, nullptr));
}

void Centre::openGame(GameType type, int gameId)
{
    if (int(type) < 0 || gameId < 0)
        return;
    if (m_game)
        return m_log.error("A game is already open, not opening requested game: {game}", {{"game", gameId}});
    m_opensOptions = false;
    start(type, gameId);
}

void Centre::openOptions(std::optional<GameType> type)
{
    auto* const wanted = type ? m_games.byType(*type) : nullptr;
    if (m_game && (!wanted || wanted == m_game))
        return m_game->openOptions();
    if (!wanted)
        return;
    const auto openThere = [this, wanted, type] {
        putGameAway();
        m_opensOptions = true;
        start(*type, std::max(wanted->latestGameId(), 1));
    };
    if (!m_game)
        return openThere();
    setLoadingArt(false);
    m_game->cancelOpen();
    m_game->closeGame(m_gameStay->bind(openThere));
}

void Centre::start(GameType type, int gameId)
{
    auto* const game = m_games.byType(type);
    if (!game)
        return m_log.error("No GameController found for game type: {gameType}", {{"gameType", int(type)}});
    m_log.info("GameController found for game type. Adding loading screen and opening game.");
    m_game = game;
    m_gameStay.emplace();
    m_resources.gameId = gameId;
    if (m_lobby)
        std::exchange(m_lobby, nullptr)->remove();
    closeLoading();
    m_loading = &m_resources.windows.add<GameLoadingScreen>(m_resources, gameId);
    m_loading->on(CLOSE, m_loading->lifetime(), [this] { leaveLoading(); });
    m_header->setInGame(true);
    m_header->setHomeEnabled(true);

    std::optional<GameInstance> unfinished;
    if (const auto* known = m_resources.model.catalogue.byId(gameId); known && !known->incomplete().empty())
        unfinished = known->incomplete().front();
    loadIcon(gameId);
    listenToGame();
    m_game->openGame(
        gameId, std::move(unfinished), m_gameStay->bind([this](const GameModule::Opened& result) { opened(result); }));
}

// The table shows it. Nobody waits: it comes with what the game itself loads.
void Centre::loadIcon(int gameId)
{
    const auto& files = m_resources.artFiles;
    const auto icon = files.tableIcon(gameId);
    if (!m_resources.assets.texture(icon))
        m_resources.loader.loadWithNext(files.remoteFolder() + icon + ".png", icon);
}

void Centre::listenToGame()
{
    auto& balance = m_header->balance();
    const auto hear = [this](auto event, auto listener) { m_game->on(event, *m_gameStay, listener); };
    hear(GameModule::LEAVE, [this](Leave leave) { openLobby(leave); });
    hear(AppEvent::OPTIONS, [this] { openOptions(); });
    hear(AppEvent::LOADING_START, [this] { setLoadingArt(true); });
    hear(AppEvent::LOADING_STOP, [this] { setLoadingArt(false); });
    hear(AppEvent::UPDATE_HOME_ENABLED, [this](bool enabled) {
        m_header->setHomeEnabled(enabled);
        dispatch(AppEvent::UPDATE_HOME_ENABLED, enabled);
    });
    hear(AppEvent::VIBRATE, [this] {
        constexpr int Milliseconds = 1000;
        if (m_resources.settings.number(Setting::VIBRATION, 1) == 1)
            m_resources.platform.device().vibrate(Milliseconds);
    });
    hear(AppEvent::TWEEN_COINS, [this, &balance](const Node* from) { m_coins.fly(*from, balance); });
    hear(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, [&balance](const std::string& sound) { balance.setNextSound(sound); });
    hear(AppEvent::COMPLETE_CREDITS_ROLLUP, [&balance] { balance.finishCount(); });
}

void Centre::opened(const GameModule::Opened& result)
{
    if (!result.error.empty())
        return fail(result.error);
    if (!result.show)
        return showGame();
    m_show = result.show;
    m_loading->showPlayButton();
    setLoadingArt(false);
}

void Centre::showGame()
{
    closeLoading();
    setLoadingArt(false);
    m_log.info("Showing game.");
    m_room->add(m_game->take());
    dispatch(CHANGE);
    if (std::exchange(m_opensOptions, false))
        m_game->openOptions();
}

void Centre::fail(const std::string& error)
{
    closeLoading();
    m_log.error("Game failed to open because of this reason: {reason}", {{"reason", error}});
    const auto& texts = m_resources.texts;
    m_resources.popups.open(
        make<Notice>(m_resources, NoticeText{texts.get(GeneralUIMessage::TITLE_ERROR), texts.get(LobbyMessage::ERROR_INIT_GAME)},
            PopupFrame{.stripe = PopupFrame::Stripe::Always}));
    openLobby();
}

void Centre::leaveLoading()
{
    if (const auto show = std::exchange(m_show, nullptr)) {
        show();
        m_resources.settings.set(Setting::rulesViewed(m_game->currentGameId()), 1);
        return showGame();
    }
    cancelOpening();
    openLobby();
}

void Centre::cancelOpening()
{
    m_log.info("Cancel current game opening");
    m_game->cancelOpen();
    closeLoading();
}

void Centre::closeLoading()
{
    m_show = nullptr;
    if (m_loading)
        std::exchange(m_loading, nullptr)->remove();
}

void Centre::setLoadingArt(bool loading)
{
    m_loadsArt = loading;
    playLoadingMusic();
}

void Centre::playLoadingMusic()
{
    const bool plays = m_loadsArt && m_game && m_resources.activation.isRunning();
    if (plays && !m_music)
        m_music = m_resources.audio.play(AppSound::GAME_LOADER_LOOP, SoundStream::Endless);
    else if (const auto music = plays ? nullptr : std::exchange(m_music, nullptr))
        music->stop();
}
