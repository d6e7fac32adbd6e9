#include "lobby/lobby.h"
#include "core/app_events.h"
#include "core/text.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/page_frame.h"
#include "kit/pictures.h"
#include "kit/popup_queue.h"
#include "kit/screens.h"
#include "kit/text_keys.h"
#include "lobby/art_names.h"
#include "lobby/collect_box.h"
#include "lobby/game_grid.h"
#include "lobby/lobby_commands.h"
#include "lobby/slots_button.h"
#include "lobby/sorting_control.h"
#include "lobby/text_keys.h"
#include "model/model.h"
#include "platform/platform.h"

void Lobby::build()
{
    m_resources.audio.play(AppSound::TO_LOBBY);
    if (m_resources.app.form == FormFactor::Web) {
        addWebContents();
    } else {
        if (m_resources.platform.canExit())
            on(BACK, lifetime(), [this] { askToLeave(); });
        addContents();
    }
    addLobbyCommands(m_resources, m_games, lifetime());
    on(REMOVED_FROM_STAGE, lifetime(), [this] { m_question.close(); });
    m_credits.on(LobbyCredits::ANSWERED, lifetime(), [this](const auto& collection) { collected(collection); });
    // Only the lobby is locked while credits are collected. The header and its menu still work, since the answer may take until
    // after another login.
    m_credits.on(LobbyCredits::CHANGED, lifetime(), [this] {
        setTouchable(!m_credits.isCollecting());
        if (m_credits.isCollecting())
            dispatch(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, std::string(AppSound::COIN_COLLECT));
        m_grid->refresh();
    });
}

void Lobby::addContents()
{
    const auto [width, height] = m_resources.stage.stageSize();
    auto tab = picture(m_resources, Art::LOBBY_LOGO_BG), logo = picture(m_resources, Art::LOBBY_LOGO);
    constexpr float BelowTab = 5; // the tab is the plate behind the logo
    const float bottom = roundHalfUp(height - std::max(logo->height(), tab->height() + BelowTab));
    const float top = m_headerHeight + m_resources.pick(PADDING / 2, 2 * PADDING, 0.f);
    m_grid = &add<GameGrid>(m_resources, m_games, Size{width, bottom - top}, [this](int gameId) { choose(gameId); });
    m_grid->setY(top);
    for (auto* image : {&tab, &logo}) {
        auto& shown = add(std::move(*image));
        shown.setTouchable(false);
        shown.setPosition(roundHalfUp((width - shown.width()) / 2), bottom);
    }
    addControls(bottom);
}

// The controls stand above the games, since a web page has its footer below them.
void Lobby::addWebContents()
{
    constexpr float Top = 130; // leaves room for the page's header and the controls
    const float width = screenWidth(m_resources), band = usableWidth(m_resources) - 2 * PADDING, left = (width - band) / 2;
    const float height = m_resources.stage.stageSize().height - PageFrame(m_resources).footer - Top;
    m_grid = &add<GameGrid>(m_resources, m_games, Size{band, height}, [this](int gameId) { choose(gameId); });
    m_grid->setPosition(left, Top);
    auto& collect = add<CollectBox>(m_resources, m_credits);
    const float above = Top - PADDING - collect.height();
    collect.setPosition(left, above);
    auto& slots = add(slotsButton(m_resources));
    slots.setPosition(width - left - slots.width(), above);
}

void Lobby::addControls(float top)
{
    const float width = m_resources.stage.stageSize().width, usable = usableWidth(m_resources);
    const auto middle
        = [&](const Node& node) { return roundHalfUp(top + (m_resources.stage.stageSize().height - top - node.height()) / 2); };
    auto& collect = add<CollectBox>(m_resources, m_credits);
    collect.setPosition(roundHalfUp((width + usable) / 2 - PADDING - collect.width()), middle(collect));
    auto& sorting = add<SortingControl>(m_resources, m_games);
    sorting.setPosition(roundHalfUp((width - usable) / 2 + PADDING), middle(sorting));
}

// If credits wait in a game, a tap collects them first; the next tap opens the game, even if the server has refused the credits.
void Lobby::choose(int gameId)
{
    if (m_credits.waiting(gameId) > 0 && !m_credits.hasFailed(gameId))
        return m_credits.collect(gameId);
    if (const auto* game = m_resources.model.catalogue.byId(gameId))
        m_resources.screens.dispatch(Screens::GAME, {game->type, gameId});
}

void Lobby::collected(const LobbyCredits::Collection& collection)
{
    using Answer = LobbyCredits::Answer;
    if (collection.answer == Answer::Collected)
        for (auto* coin : m_grid->coins(collection.gameId))
            dispatch(AppEvent::TWEEN_COINS, coin);
    else
        dispatch(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, ""); // takes the sound back, since no credits come
    if (collection.answer == Answer::Refused)
        m_resources.popups.openNext(failureNotice(m_resources, LobbyMessage::ERROR_COLLECT_CREDITS));
}

void Lobby::askToLeave()
{
    if (m_question) // the question is not shown yet, for example while the balance counts up, and a second press takes it back
        return m_question.close();
    const auto& texts = m_resources.texts;
    const auto casino = upperCase(texts.get(CasinoMessage::name(m_resources.app.edition)), BRAND_LETTERS);
    m_question = m_resources.popups.openNext(make<Question>(m_resources,
        NoticeText{texts.get(LobbyMessage::CLOSE_CONFIRM_TITLE),
            texts.get(LobbyMessage::CLOSE_CONFIRM_TEXT, {{std::string(Placeholder::CASINO), casino}})},
        Answers{{.text = texts.get(LobbyMessage::CLOSE_CONFIRM_BTN_YES),
                    .act = [&platform = m_resources.platform] { platform.exit(); }},
            {.text = texts.get(LobbyMessage::CLOSE_CONFIRM_BTN_NO), .isBack = true}}));
}
