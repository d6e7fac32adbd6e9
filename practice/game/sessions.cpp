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
    for (const auto& row : data.all<GameSession>("true"))
        add(row.id, row.user);
}

Session& Sessions::add(const std::string& key, Long user)
{
    auto& session = m_sessions.try_emplace(key, key, user, m_loop).first->second;
    disconnect(session); // nobody is there yet, and the session waits as after the loss of its link
    return session;
}

Session* Sessions::find(const std::string& key)
{
    const auto found = m_sessions.find(key);
    return found == m_sessions.end() ? nullptr : &found->second;
}

Session* Sessions::recognise(const std::string& id)
{
    auto* session = find(digest(id));
    if (session)
        session->id = id;
    return session;
}

std::vector<Session*> Sessions::of(Long user)
{
    std::vector<Session*> found;
    for (auto& [key, session] : m_sessions)
        if (session.user == user)
            found.push_back(&session);
    return found;
}

Session& Sessions::begin(Long user)
{
    const auto id = randomHex(), key = digest(id);
    m_data.save(GameSession{key, user});
    auto& session = add(key, user);
    session.id = id;
    return session;
}

void Sessions::connect(Session& session, Peer& peer)
{
    session.endTimer.stop();
    session.peer = &peer;
    peer.session = session.key;
}

void Sessions::disconnect(Session& session)
{
    session.peer = nullptr;
    session.lobbyTimer.stop();
    session.endTimer.once(PATIENCE, [this, key = session.key] {
        Transaction transaction(*this);
        end(*find(key));
        transaction.commit();
    });
}

void Sessions::end(Session& session)
{
    // Other devices hear of only a hundred hands, since everybody waits meanwhile. The list at their next login has all.
    for (const auto& hand :
        m_data.all<PlayedHand>("user = ? AND closedAt = 0 AND session = ? LIMIT 100", session.user, session.key))
        tellOthers(session, VpGameAbandonedEvent{hand.id, hand.game});
    m_data.run("DELETE FROM sessions WHERE id = ?", session.key);
    m_sessions.erase(session.key);
}

void Sessions::Transaction::commit()
{
    m_transaction.commit();
    for (auto& message : std::exchange(m_sessions.m_outbox, {}))
        if (const auto* session = m_sessions.find(message.session); session && session->peer)
            session->peer->tell(std::move(message.record));
}
}
