#include "shell/open_game.h"

void OpenGame::enter(Now now)
{
    m_question.emplace();
    m_now = std::move(now);
    dispatch(ENTERED, m_now.state);
}

void OpenGame::open(GameType type, int gameId)
{
    if (int(type) < 0 || gameId < 0)
        return; // the server has not told what game this is
    if (m_now.module)
        return m_log.error("A game is already open, not opening requested game: {game}", {{"game", gameId}});
    start(type, gameId);
}

void OpenGame::start(GameType type, int gameId, Task next)
{
    auto* const module = m_games.byType(type);
    if (!module)
        return m_log.error("No GameController found for game type: {gameType}", {{"gameType", int(type)}});
    m_log.info("GameController found for game type. Adding loading screen and opening game: {game}", {{"game", gameId}});
    enter({State::Opening, module, gameId, std::move(next)});
    module->openGame(gameId, m_question->bind([this](const GameModule::OpenResult& result) { opened(result); }));
}

void OpenGame::opened(const GameModule::OpenResult& result)
{
    if (!result.error.empty()) {
        m_log.error("Game failed to open because of this reason: {reason}", {{"reason", result.error}});
        dispatch(FAILED);
        return putAway([this] { enter({}); });
    }
    if (!result.show)
        return play();
    enter({State::Waiting, m_now.module, m_now.gameId, [show = result.show, next = m_now.next] {
               show();
               if (next)
                   next();
           }});
}

void OpenGame::play()
{
    m_log.info("Showing game.");
    const auto next = m_now.next;
    enter({State::Playing, m_now.module, m_now.gameId});
    if (next)
        next();
}

void OpenGame::leave(Leave leave, Task next)
{
    m_log.info("Opening lobby");
    if (m_now.state == State::Playing && leave == Leave::IfPossible && !m_now.module->canBeClosed())
        return m_log.warn("Cannot close game right now!");
    close([this, next = std::move(next)] {
        enter({});
        if (next)
            next();
    });
}

void OpenGame::openOptions(std::optional<GameType> type)
{
    auto* const wanted = type ? m_games.byType(*type) : m_now.module;
    if (!wanted)
        return;
    constexpr int FirstGame = 1; // for a player who has opened none yet
    const auto open = [wanted] { wanted->openOptions(); };
    if (wanted != m_now.module)
        close([=, this] { start(*type, std::max(wanted->latestGameId(), FirstGame), open); });
    else if (m_now.state == State::Opening)
        m_now.next = open;
    else if (m_now.state == State::Waiting)
        m_now.next = [show = m_now.next, open] {
            show();
            open();
        };
    else if (m_now.state == State::Playing)
        open();
}

void OpenGame::close(Task next)
{
    switch (m_now.state) {
    case State::Lobby:
        return next();
    case State::Opening:
    case State::Waiting:
        m_log.info("Cancel current game opening");
        m_now.module->cancelOpen();
        return putAway(std::move(next));
    case State::Playing:
        enter({State::Closing, m_now.module, m_now.gameId, std::move(next)});
        return m_now.module->closeGame(m_question->bind([this](bool isClosed) {
            if (isClosed)
                putAway(m_now.next);
            else
                enter({State::Playing, m_now.module, m_now.gameId});
        }));
    case State::Closing:
        m_now.next = std::move(next);
    }
}

void OpenGame::end()
{
    if (m_now.state == State::Opening || m_now.state == State::Waiting)
        m_now.module->cancelOpen();
    m_question.reset();
    m_games.end();
}

void OpenGame::putAway(Task next)
{
    m_games.putAway(*m_now.module);
    next();
}
