#include "link/transaction_handler.h"
#include "messages/engine/errors.h"
#include "messages/engine/logged_record.h"
#include <algorithm>
#include <cassert>

namespace {
constexpr int IDS = 128; // 0 to 127: an id is sent as a signed byte

// As much of an incoming message as it takes to know whom it concerns.
struct MessageHead {
    int type = 256; // no message has this type, since a type fits into a byte
    int requestId = -1;
    static constexpr auto fields()
    {
        return std::tuple{required<Byte>("A", &MessageHead::type), optional<Byte>("P", &MessageHead::requestId)};
    }
};
}

TransactionHandler::TransactionHandler(Loop& loop, ServerLink& link, const MessageTypes& types)
    : m_loop(loop)
    , m_link(link)
    , m_types(types)
{
    m_link.on(ServerLink::MESSAGE, m_lifetime, [this](const Record& message) { receive(message); });
}

int TransactionHandler::nextId()
{
    const auto isTaken = [this](int id) {
        return std::any_of(m_sent.begin(), m_sent.end(), [id](const auto& open) { return open->m_id == id; });
    };
    int id = (m_lastId + 1) % IDS;
    for (int tries = 0; tries < IDS && isTaken(id); ++tries)
        id = (id + 1) % IDS;
    return m_lastId = id;
}

void TransactionHandler::send(std::shared_ptr<OpenRequest> request)
{
    assert(m_types.find(request->type().id));
    if (m_isHeld || !m_link.isConnected()) {
        m_log.debug("{name} waits for the next login", {{"name", request->type().name}});
        return m_held.push_back(std::move(request));
    }
    if (request->m_latest && m_loop.clock().uptime() > *request->m_latest)
        return giveUp({std::move(request)});
    request->m_id = nextId();
    ++request->m_timesSent;
    request->m_sentAt = m_loop.clock().uptime();
    auto message = m_types.find(request->type().id)->prepare(request->m_request.get(), request->m_id);
    m_log.debug("[==> sending] {name}\n{message}", {{"name", request->type().name}, {"message", LoggedRecord(message)}});
    m_sent.push_back(std::move(request));
    m_link.request(std::move(message));
}

void TransactionHandler::release(bool isSameSession)
{
    m_isHeld = false;
    OpenRequests late;
    for (auto& request : std::exchange(m_held, {}))
        if (request->mayGoOut(isSameSession))
            send(std::move(request));
        else
            late.push_back(std::move(request));
    giveUp(std::move(late));
}

bool TransactionHandler::giveUpAfter(std::int64_t milliseconds)
{
    const auto isAwaited = [](const auto& request) { return bool(request->m_callback); };
    const auto latest = m_loop.clock().uptime() - milliseconds;
    const auto end = std::find_if(m_sent.begin(), m_sent.end(), [=](const auto& request) { return request->m_sentAt >= latest; });
    OpenRequests late(m_sent.begin(), end);
    m_sent.erase(m_sent.begin(), end);
    const bool areAwaited = std::any_of(late.begin(), late.end(), isAwaited);
    giveUp(std::move(late));
    return areAwaited;
}

OpenRequests TransactionHandler::takeOpenRequests()
{
    auto all = std::exchange(m_sent, {});
    all.insert(all.end(), m_held.begin(), m_held.end());
    m_held.clear();
    return all;
}

void TransactionHandler::giveUp(OpenRequests requests)
{
    if (requests.empty())
        return;
    m_loop.nextFrame(m_lifetime, [this, requests = std::move(requests)] {
        for (const auto& request : requests)
            answer(*request, {.type = request->type().id, .errorText = "ConnectionLost"});
    });
}

void TransactionHandler::restart()
{
    m_log.debug("restart()");
    m_held = takeOpenRequests();
    m_lastId = 0;
    dropWaitingMessages();
}

void TransactionHandler::pause()
{
    m_log.debug("pausing in-bound message processing");
    m_isPaused = true;
}

void TransactionHandler::resume()
{
    m_log.debug("resuming in-bound message processing. processing {len} messages.", {{"len", m_waiting.size()}});
    m_isPaused = false;
    for (const auto& request : m_sent)
        request->m_sentAt = m_loop.clock().uptime(); // the time away does not count: no heartbeat was sent in it
    while (!m_isPaused && !m_waiting.empty()) { // a callback may pause again, or log in anew
        const auto message = std::move(m_waiting.front());
        m_waiting.pop_front();
        handle(message);
    }
}

void TransactionHandler::receive(const Record& message)
{
    if (m_isPaused || !m_waiting.empty()) // no message overtakes an earlier one
        m_waiting.push_back(message);
    else
        handle(message);
}

void TransactionHandler::handle(const Record& message)
{
    const auto head = decode<MessageHead>(message).value_or(MessageHead{});
    const auto* type = m_types.find(head.type);
    const bool isGenericError = head.type == ReplyEnvelope::GENERIC_ERROR;
    if (!type && !isGenericError) {
        m_log.error("MessageType not found for this: {message}", {{"message", LoggedRecord(message)}});
        return;
    }
    m_log.debug("[<== receiving] {name}\n{message}",
        {{"name", isGenericError ? "GenericError" : type->type.name}, {"message", LoggedRecord(message)}});
    if (isGenericError || !type->isEvent()) {
        handleReply(head.type, head.requestId, message);
        return;
    }
    const auto envelope = decode<EventEnvelope>(message);
    const auto error = envelope ? type->hear(envelope->payload, *this) : envelope.error();
    if (error.empty())
        return;
    m_log.error("{name} does not decode: {error}", {{"name", type->type.name}, {"error", error}});
    dispatch(UNREADABLE, head.type);
}

void TransactionHandler::handleReply(int type, int requestId, const Record& message)
{
    const auto envelope = decode<ReplyEnvelope>(message);
    // If more requests are open than there are ids, the newest request with this id gets the answer.
    const auto open = std::find_if(m_sent.rbegin(), m_sent.rend(), [=](const auto& candidate) {
        return candidate->m_id == requestId && (type == candidate->type().id || type == ReplyEnvelope::GENERIC_ERROR);
    });
    if (open == m_sent.rend()) {
        if (type == ReplyEnvelope::GENERIC_ERROR)
            m_log.error("Look at the previous request sent! {error}", {{"error", envelope ? envelope->errorText : ""}});
        else
            m_log.warn("Response received that does not match a sent Request! ResponseId: {id}, MessageType: {name}",
                {{"id", requestId}, {"name", m_types.find(type)->type.name}});
        return;
    }
    const auto request = *open;
    std::erase(m_sent, request);
    m_log.debug("Response time {time}ms", {{"time", m_loop.clock().uptime() - request->m_sentAt}});
    answer(*request, envelope ? *envelope : ReplyEnvelope{.type = type, .errorText = envelope.error()});
}

void TransactionHandler::answer(OpenRequest& request, const ReplyEnvelope& envelope)
{
    if (!envelope.isSuccess)
        m_log.warn("{name} failed! error={error}, errorString={text}, errorUUID={id}",
            {{"name", request.type().name}, {"error", errorName(envelope.errorCode)}, {"text", envelope.errorText},
                {"id", envelope.errorId}});
    const auto error = m_types.find(request.type().id)->answer(request.m_request.get(), envelope, request.m_callback);
    if (!error.empty())
        m_log.error("The reply to {name} does not decode: {error}", {{"name", request.type().name}, {"error", error}});
}
