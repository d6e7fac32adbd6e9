#pragma once
#include "practice/game/peer.h"
#include "practice/store/rows.h"
#include "wire/envelope.h"

namespace practice {
// A player at one device. A session goes on for a while after its link is lost.
struct Session {
    Session(std::string key_, Long user_, Loop& loop)
        : key(std::move(key_))
        , user(user_)
        , endTimer(loop)
        , lobbyTimer(loop)
    {
    }

    std::string key; // the digest of `id`; only this stands in the data file
    std::string id; // a secret that only the player has; after a restart it is empty until he comes back
    Long user;
    std::size_t knownBets = 0; // how many allowed bets the client knows; a higher level allows larger ones, too
    Peer* peer = nullptr; // null while the link is lost
    Timer endTimer; // runs while the link is lost
    Timer lobbyTimer; // until the next round of lobby credits
};

class Sessions {
public:
    static constexpr Long PATIENCE = 90'000; // ms from the loss of the link to the end of the session

    Sessions(Database& data, Loop& loop); // the sessions of the last run wait for their players

    Session* find(const std::string& key);
    // Finds a session by the id that its player tells. The session keeps this id, since after a restart the server has only the
    // digest.
    Session* recognise(const std::string& id);
    std::vector<Session*> of(Long user);
    Session& begin(Long user);
    void connect(Session& session, Peer& peer);
    void disconnect(Session& session);
    void end(Session& session); // its open hands are free then

    // Everything that one request or timer changes is saved as a whole, and only then the messages about the changes are sent.
    class Transaction {
    public:
        explicit Transaction(Sessions& sessions)
            : m_sessions(sessions)
            , m_transaction(sessions.m_data)
        {
        }
        ~Transaction() { m_sessions.m_outbox.clear(); }
        void commit();

    private:
        Sessions& m_sessions;
        Database::Transaction m_transaction;
    };
    void tell(const Session& session, Record message) { m_outbox.push_back({session.key, std::move(message)}); }
    template <class Event> void tell(const Session& session, const Event& event) { tell(session, encodeEvent(event)); }
    template <class Event> void tellAll(Long user, const Event& event, const Session* except = nullptr)
    {
        for (const auto* session : of(user))
            if (session != except)
                tell(*session, event);
    }
    template <class Event> void tellOthers(const Session& self, const Event& event) { tellAll(self.user, event, &self); }
    // The reply goes out before all that its request tells.
    void reply(const Session& session, Record message) { m_outbox.insert(m_outbox.begin(), {session.key, std::move(message)}); }

private:
    struct Message {
        std::string session;
        Record record;
    };
    Session& add(const std::string& key, Long user);

    Database& m_data;
    Loop& m_loop;
    std::map<std::string, Session> m_sessions;
    std::vector<Message> m_outbox;
};
}
