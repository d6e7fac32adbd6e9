#pragma once
#include "core/loop.h"
#include "link/open_request.h"
#include "link/server_link.h"
#include <deque>
#include <optional>

// The game server, as screens see it: it takes requests, send(PlayerCardRequest{id}, lifetime(), ...), and tells its events,
// on(RECEIVED<LobbyUpdateEvent>, lifetime(), ...). The model follows each message before anybody else hears of it. A screen
// hardly notices a lost link: what has no reply by then goes out again after the next login, as far as OpenRequest allows it.
class TransactionHandler final : public EventDispatcher {
public:
    static constexpr EventType<> HELD{"held"}; // the link is lost: no answer comes before the next login
    static constexpr EventType<> DOUBTED{"doubted"}; // a screen says that the model may be wrong: a new login puts it right
    static constexpr EventType<int> UNREADABLE{"unreadable"}; // the type of an event that was lost because it does not decode

    TransactionHandler(Loop& loop, ServerLink& link, const MessageTypes& types);

    template <class Request> void send(Request request) { send(std::make_shared<OpenRequest>(std::move(request))); }
    // The callback gets the reply, success or failure, exactly once, unless its owner has ended by then. After `latest`, a moment
    // of the clock's uptime, the player no longer expects what he has asked for, and the request does not go out any more.
    template <class Request, class Callback>
    void send(Request request, const Lifetime& owner, Callback callback, std::optional<std::int64_t> latest = {})
    {
        auto open = std::make_shared<OpenRequest>(std::move(request), owner, std::move(callback));
        open->m_latest = latest;
        send(std::move(open));
    }

    // For the health monitor, which knows when somebody is logged in: until then requests wait.
    void hold()
    {
        if (!std::exchange(m_isHeld, true))
            dispatch(HELD);
    }
    // After a login. What may not go out any more gets a failed reply now, and the login tells what has become of it.
    void release(bool isSameSession = true);
    bool isHeld() const { return m_isHeld; }
    bool isWaiting() const { return !m_sent.empty(); } // for an answer
    // Gives up what was sent longer ago and has no answer. Returns whether somebody has waited for one.
    bool giveUpAfter(std::int64_t milliseconds);
    // All requests without an answer, in the order in which they were made.
    OpenRequests takeOpenRequests();
    // Their senders get a failed reply, between frames.
    void giveUp(OpenRequests requests);

    // While paused, messages wait.
    void pause();
    void resume();

    // Before a login: ids start again, waiting messages are dropped, and what was sent waits for the new link.
    void restart();
    void dropWaitingMessages() { m_waiting.clear(); }

private:
    void send(std::shared_ptr<OpenRequest> request);
    void receive(const Record& message);
    void handle(const Record& message);
    void handleReply(int type, int requestId, const Record& message);
    void answer(OpenRequest& request, const ReplyEnvelope& envelope);
    int nextId();

    Logger m_log{"TransactionHandler"};
    Lifetime m_lifetime;
    Loop& m_loop;
    ServerLink& m_link;
    const MessageTypes& m_types;
    OpenRequests m_sent, m_held; // held: until the next login
    int m_lastId = 0;
    bool m_isHeld = false;
    bool m_isPaused = false;
    std::deque<Record> m_waiting; // messages that have come during a pause
};
