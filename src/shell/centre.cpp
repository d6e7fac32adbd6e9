#include "shell/centre.h"
#include "core/app_events.h"
#include "kit/popup_queue.h"
#include "kit/question.h"
#include "kit/text_keys.h"
#include "lobby/text_keys.h"
#include "menu/header.h"
#include "page/page_header.h"
#include "platform/platform.h"
#include "popups/text_keys.h"
#include "services/settings.h"
#include <cmath>

void Centre::build()
{
    m_area = &add<GameArea>(m_resources);
    if (m_resources.app.form == FormFactor::Web) {
        m_footer = &add<PageFooter>(m_resources);
        m_header = &add<PageHeader>(m_resources);
    } else {
        m_header = &add<Header>(m_resources);
    }
    if (auto* page = m_resources.platform.hostPage())
        page->on(HostPage::FULL_SCREEN, lifetime(), [this, page] { m_header->setVisible(!page->fillsScreen()); });
    for (const auto& [type, module] : m_game.modules().all())
        listenTo(*module);
    m_game.on(OpenGame::ENTERED, lifetime(), [this](OpenGame::State state) { show(state); });
    m_game.on(OpenGame::FAILED, lifetime(), [this] { tellOfFailure(); });
    on(REMOVED_FROM_STAGE, lifetime(), [this] { // the player has left, whatever he was doing
        m_resources.stage.dissolve();
        setLoadingArt(false);
    });
    show(m_game.state());
}

void Centre::listenTo(GameModule& module)
{
    module.setHeaderHeight(std::floor(m_header->height()));
    auto& balance = m_header->balance();
    const auto hear = [&](auto event, auto listener) { module.on(event, lifetime(), listener); };
    hear(GameModule::LEAVE, [this](GameModule::Leave leave) { m_game.leave(leave); });
    hear(AppEvent::LOADING_START, [this] { setLoadingArt(true); });
    hear(AppEvent::LOADING_STOP, [this] { setLoadingArt(false); });
    hear(AppEvent::VIBRATE, [this] {
        constexpr int Milliseconds = 1000;
        if (m_resources.settings.number(Setting::VIBRATION) == 1)
            m_resources.platform.device().vibrate(Milliseconds);
    });
    listenToCoins(module);
    hear(AppEvent::COMPLETE_CREDITS_ROLLUP, [&balance] { balance.finishCount(); });
}

void Centre::listenToCoins(Node& source)
{
    auto& balance = m_header->balance();
    source.on(AppEvent::TWEEN_COINS, lifetime(), [this, &balance](const Node* from) { m_coins.fly(*from, balance); });
    source.on(
        AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, lifetime(), [&balance](const std::string& sound) { balance.setNextSound(sound); });
}

void Centre::show(OpenGame::State state)
{
    using State = OpenGame::State;
    m_resources.stage.dissolve();
    setLoadingArt(false);
    switch (state) {
    case State::Lobby:
        setInGame(false);
        m_loading.close();
        m_lobby = Opened(m_area->add<Lobby>(m_resources, std::floor(m_header->height())));
        listenToCoins(*m_lobby);
        break;
    case State::Opening: // the lobby and its header stay until the rules or the table come
        m_loading.close();
        showLoading();
        break;
    case State::Waiting:
        showRules();
        m_loading->showPlayButton();
        break;
    case State::Playing:
    case State::Closing:
        setInGame(true);
        m_loading.close();
        if (auto& table = *m_game.module(); table.parent() != m_area)
            m_area->add(table.take());
    }
}

void Centre::setInGame(bool inGame)
{
    m_lobby.close();
    m_header->setInGame(inGame);
    m_area->setInGame(inGame);
}

void Centre::showLoading()
{
    const int gameId = m_game.gameId();
    m_loading = m_resources.windows.open(make<GameLoadingScreen>(m_resources, gameId, m_game.module()->keysPicture()));
    if (m_lobby) {
        constexpr int Quick = 300; // ms: nobody could read the rules of a game that opens sooner
        m_loading->setAlpha(0); // it is invisible but takes the touches
        m_resources.platform.loop().after(Quick, m_loading->lifetime(), [this] { showRules(); });
    }
    // The Back key calls off the opening. When the play button is there, the key does the same as that button.
    m_loading->on(CLOSE, lifetime(), [this, gameId] {
        if (m_game.state() != OpenGame::State::Waiting)
            return m_game.leave();
        m_resources.settings.set(Setting::rulesViewed(gameId), 1);
        m_game.play();
    });
}

void Centre::showRules()
{
    m_resources.stage.dissolve();
    m_loading->setAlpha(1);
    setInGame(true);
}

void Centre::tellOfFailure()
{
    m_resources.popups.open(failureNotice(m_resources, LobbyMessage::ERROR_INIT_GAME));
}

void Centre::setLoadingArt(bool loading)
{
    using State = OpenGame::State;
    m_loadsArt = loading;
    m_patience.reset();
    m_explanation.close();
    if (loading)
        explainLater();
    m_header->setLoading(loading || m_game.state() == State::Opening || m_game.state() == State::Waiting);
    if (loading && !m_music) {
        m_music = m_resources.audio.play(AppSound::GAME_LOADER_LOOP, SoundStream::ENDLESS);
    } else if (!loading && m_music) {
        m_music->stop();
        m_music.reset();
    }
    showFooter();
}

// Who waits for a game may give it up here, too: not every phone has a Back key that the game hears.
void Centre::explainLater()
{
    constexpr double Patience = 15; // seconds, without those in the background
    m_resources.stage.motion().after(Patience, m_patience.emplace(), [this] {
        const auto& texts = m_resources.texts;
        const auto cancel = m_game.state() == OpenGame::State::Opening ? texts.get(GeneralUIMessage::BUTTON_CANCEL) : "";
        m_explanation = m_resources.windows.open(make<Question>(m_resources,
            NoticeText{texts.get(GeneralUIMessage::TITLE_ERROR), texts.get(PopupMessage::WEAK_CONNECTION)},
            Answers{{.text = cancel, .act = [this] { m_game.leave(); }},
                {.text = texts.get(GeneralUIMessage::BUTTON_CONTINUE), .act = [this] { explainLater(); }, .isBack = true}}));
    });
}

void Centre::showFooter()
{
    if (!m_footer)
        return;
    auto screen = PageFooter::Screen::Loading;
    if (m_game.state() == OpenGame::State::Lobby)
        screen = PageFooter::Screen::Lobby;
    else if (m_game.hasTable() && !m_loadsArt)
        screen = PageFooter::Screen::Game;
    m_footer->show(screen, m_game.gameId());
}
