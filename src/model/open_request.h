#pragma once
#include "core/lifetime.h"
#include "model/message_types.h"

// A request from the moment it is made until its one answer. It can be sent more than once: what had no answer when the
// link was lost goes out again over the next one.
class OpenRequest {
public:
    virtual ~OpenRequest() = default;
    const MessageType& type() const { return m_type; }
    bool isAnswered() const { return m_isAnswered; }

protected:
    explicit OpenRequest(MessageType type)
        : m_type(type)
    {
    }

private:
    friend class TransactionHandler;
    virtual Record encode(int requestId) const = 0;
    virtual void sending(const MessageTypes& types) const = 0;
    // Brings the model up to date, then tells the sender. A reply that does not decode, for the reason returned, counts as
    // a failed one.
    virtual std::string answer(const ReplyEnvelope& envelope, const MessageTypes& types) = 0;

    MessageType m_type;
    int m_id = -1;
    std::int64_t m_sentAt = 0;
    bool m_isAnswered = false;
};
using OpenRequests = std::vector<std::shared_ptr<OpenRequest>>;

template <class Request> class OpenRequestFor final : public OpenRequest {
public:
    using Reply = typename Request::Reply;
    using Callback = std::function<void(const Reply&)>;
    OpenRequestFor(Request request, Callback callback)
        : OpenRequest(Request::messageType)
        , m_request(std::move(request))
        , m_callback(std::move(callback))
    {
    }

private:
    Record encode(int requestId) const override { return encodeRequest(m_request, requestId); }
    void sending(const MessageTypes& types) const override { types.sending(m_request); }
    std::string answer(const ReplyEnvelope& envelope, const MessageTypes& types) override
    {
        auto result = decodeReply<Reply>(envelope);
        if (!result.value) {
            result.value.emplace();
            result.value->errorString = result.error;
        }
        types.received(m_request, *result.value);
        if (m_callback)
            m_callback(*result.value);
        return std::move(result.error);
    }

    Request m_request;
    Callback m_callback;
};

// The callback gets the reply, success or failure, exactly once, unless its owner has ended by then.
template <class Request, class Callback>
std::shared_ptr<OpenRequest> makeRequest(Request request, const Lifetime& owner, Callback callback)
{
    return std::make_shared<OpenRequestFor<Request>>(std::move(request), owner.bind(std::move(callback)));
}
template <class Request> std::shared_ptr<OpenRequest> makeRequest(Request request)
{
    return std::make_shared<OpenRequestFor<Request>>(std::move(request), nullptr);
}
