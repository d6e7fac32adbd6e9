#pragma once
#include "core/loop.h"
#include "model/open_request.h"
#include "model/server_link.h"
#include <deque>

// Sends requests, finds the request that a reply answers, and hands out events: on(RECEIVED<LobbyUpdateEvent>, ...).
// The model follows each message before anybody else hears of it.
class TransactionHandler final : public EventDispatcher {
public:
    TransactionHandler(Loop& loop, ServerLink& link, const MessageTypes& types);

    // Without a link it stays open, until it is taken and sent again.
    void send(std::shared_ptr<OpenRequest> request);
    template <class Request> void send(Request request) { send(makeRequest(std::move(request))); }
    template <class Request, class Callback> void send(Request request, const Lifetime& owner, Callback callback)
    {
        send(makeRequest(std::move(request), owner, std::move(callback)));
    }

    // Those without an answer, in the order in which they were sent. Whoever takes them sends them again or gives them up.
    OpenRequests takeOpenRequests() { return std::exchange(m_open, {}); }
    // Their senders get a failed reply, between frames.
    void giveUp(OpenRequests requests);

    // While paused, messages wait.
    void pause();
    void resume();

    // Before a login: ids start again, waiting messages are dropped, and requests that nobody has taken are given up.
    void restart();
    void dropWaiting() { m_waiting.clear(); }

private:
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
    OpenRequests m_open;
    int m_lastId = 0;
    bool m_isPaused = false;
    std::deque<Record> m_waiting;
};
