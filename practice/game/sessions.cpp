#include "practice/game/sessions.h"
#include "messages/poker/messages.h"
#include "practice/secrets.h"

namespace practice {
Sessions::Sessions(Database& data, Loop& loop)
    : m_data(data)
    , m_loop(loop)
{
    data.makeTable<GameSession>();
    data.makeTable<PlayedHand>();
    data.run("CREATE INDEX IF NOT EXISTS handsOfUser ON hands (user, closedAt)");
    data.run("CREATE INDEX IF NOT EXISTS handsOfSession ON hands (session)");
    for (auto& row : data.all<GameSession>("true"))
        add(std::move(row));
}

Session& Sessions::add(GameSession row)
{
    const auto id = row.id;
    auto& session = m_sessions.try_emplace(id, std::move(row), m_loop).first->second;
    disconnect(session); // nobody is there yet
    return session;
}

Session* Sessions::find(const std::string& id)
{
    const auto found = m_sessions.find(id);
    return found == m_sessions.end() ? nullptr : &found->second;
}

std::vector<Session*> Sessions::of(Long user)
{
    std::vector<Session*> found;
    for (auto& [id, session] : m_sessions)
        if (session.user == user)
            found.push_back(&session);
    return found;
}

Session& Sessions::begin(Long user)
{
    GameSession row{randomText(), user};
    m_data.save(row);
    return add(std::move(row));
}

void Sessions::connect(Session& session, Peer& peer)
{
    session.ending.stop();
    session.peer = &peer;
    peer.session = session.id;
}

void Sessions::disconnect(Session& session)
{
    session.peer = nullptr;
    session.lobbyRound.stop();
    session.ending.once(Patience, [this, id = session.id] {
        Work work(*this);
        end(*find(id));
        work.finish();
    });
}

void Sessions::end(Session& session)
{
    for (const auto& hand : m_data.all<PlayedHand>("session = ? AND closedAt = 0", session.id))
        tellOthers(session, VpGameAbandonedEvent{hand.id, hand.game});
    m_data.run("UPDATE hands SET session = '' WHERE session = ?", session.id);
    m_data.run("DELETE FROM sessions WHERE id = ?", session.id);
    m_sessions.erase(session.id);
}

void Sessions::reply(const Session& session, Record message)
{
    m_outbox.insert(
        m_outbox.begin() + static_cast<std::ptrdiff_t>(std::exchange(m_replyPlace, 0)), {session.id, std::move(message)});
}

void Sessions::Work::finish()
{
    m_transaction.commit();
    for (auto& message : std::exchange(m_sessions.m_outbox, {}))
        if (const auto* session = m_sessions.find(message.session); session && session->peer)
            session->peer->send(PluginMessageFrame{std::string(CasinoPlugin), std::move(message.record)});
}
}
