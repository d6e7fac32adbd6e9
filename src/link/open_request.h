#pragma once
#include "core/lifetime.h"
#include "model/message_types.h"
#include <memory>
#include <optional>
#include <vector>

// A request from the moment it is made until its one answer. It can be sent more than once: what had no answer when the
// link was lost goes out again over the next one, within limits.
class OpenRequest final {
public:
    template <class Request>
    explicit OpenRequest(Request request)
        : m_type(Request::MESSAGE_TYPE)
        , m_request(std::make_shared<Request>(std::move(request)))
    {
    }
    // The callback gets the reply, success or failure, exactly once, unless its owner has ended by then.
    template <class Request, class Callback>
    OpenRequest(Request request, const Lifetime& owner, Callback callback)
        : OpenRequest(std::move(request))
    {
        m_owner = owner.watch();
        m_callback = [tell = owner.bind(std::move(callback))](
                         const void* reply) mutable { tell(*static_cast<const typename Request::Reply*>(reply)); };
    }
    const MessageType& type() const { return m_type; }
    // Whether it may go out over the next link. What costs something goes out only once, or the player might pay twice. Anything
    // else does so three times: a server that hangs up because of it would do so for ever. What belonged to a table or popup that
    // has closed does not go out at all: the player may find there again what he has asked for, and would get it unseen.
    bool mayGoOut(bool isSameSession) const
    {
        const bool isWanted = !m_callback || !m_owner.expired();
        const auto rule = m_type.whenReplyIsLost;
        const bool isSafe = rule == MessageType::SendAgain || (rule == MessageType::SendAgainInSession && isSameSession);
        return isWanted && m_timesSent < (isSafe ? 3 : 1);
    }

private:
    friend class TransactionHandler;

    MessageType m_type;
    std::shared_ptr<const void> m_request;
    MessageTypes::ReplyListener m_callback;
    Lifetime::Watch m_owner;
    int m_id = -1; // below 0 until it is sent
    int m_timesSent = 0;
    // Milliseconds by the clock that does not jump.
    std::int64_t m_sentAt = 0;
    std::optional<std::int64_t> m_latest; // empty: the request never comes too late
};
using OpenRequests = std::vector<std::shared_ptr<OpenRequest>>;
