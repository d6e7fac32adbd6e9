#include "practice/game/requests.h"
#include "practice/game/refusal.h"
#include "practice/secrets.h"
#include <iostream>

namespace practice {
namespace {
// The envelope of a request, of which anything may be missing.
struct AnyRequest {
    int type = ReplyEnvelope::GENERIC_ERROR, requestId = -1;
    std::optional<Record> payload;
    template <class M = AnyRequest> static constexpr auto fields()
    {
        return std::tuple{optional<Byte>("A", &M::type), optional<Byte>("O", &M::requestId), optional<Record>("B", &M::payload)};
    }
};

void fail(const Session& session, int type, int requestId, int code)
{
    const ReplyEnvelope reply{.type = type,
        .requestId = requestId,
        .errorCode = code,
        .errorText = std::string(errorName(code)),
        .errorId = randomHex(4)};
    session.peer->tell(encode(reply));
}
}

template <class Request, class Object>
void Requests::add(Object& object, typename Request::Reply (Object::*carryOut)(Session&, const Request&))
{
    m_handlers[Request::MESSAGE_TYPE.id] = [&object, carryOut](Session& session, const RequestEnvelope& envelope) {
        const auto request = decode<Request>(envelope.payload);
        if (!request)
            throw Refusal{ServerError::MissingProtocolField};
        auto reply = (object.*carryOut)(session, *request);
        reply.isSuccess = true;
        return encodeReply(reply, envelope.type, envelope.requestId);
    };
}

Requests::Requests(Casino& casino)
    : friends(casino)
    , notices(casino)
    , hands(casino, notices, friends)
    , lobby(casino, notices, friends)
    , developer(casino, notices)
    , m_casino(casino)
{
    add(hands, &Hands::init);
    add(hands, &Hands::list);
    add(hands, &Hands::deal);
    add(hands, &Hands::draw);
    add(hands, &Hands::doubleUp);
    add(hands, &Hands::pick);
    add(hands, &Hands::collect);
    add(hands, &Hands::state);
    add(hands, &Hands::resume);
    add(notices, &Notices::redeem);
    add(notices, &Notices::update);
    add(lobby, &LobbyService::collect);
    add(lobby, &LobbyService::settings);
    add(lobby, &LobbyService::card);
    add(lobby, &LobbyService::token);
    add(developer, &Developer::reward);
    add(developer, &Developer::balance);
    add(developer, &Developer::levels);
}

bool Requests::handle(Session& session, const Record& message)
{
    const auto request = decode<AnyRequest>(message).value_or(AnyRequest{});
    const auto fault = m_casino.faults.nextReply(request.type);
    const bool isReplyLost = fault && fault->isLost;
    const auto handler = m_handlers.find(request.type);
    if (handler == m_handlers.end()) {
        fail(session, ReplyEnvelope::GENERIC_ERROR, request.requestId, ServerError::MessageTypeNotRegistered);
        return true;
    }
    try {
        if (!request.payload)
            throw Refusal{ServerError::MissingProtocolField};
        if (fault && !fault->isLost)
            throw Refusal{fault->code};
        session.peer->isMuted |= isReplyLost; // the client hears nothing more, not even why its link closes
        Sessions::Transaction transaction(m_casino.sessions);
        m_casino.sessions.reply(session, handler->second(session, {request.type, request.requestId, *request.payload}));
        transaction.commit();
    } catch (const Refusal& refusal) {
        fail(session, request.type, request.requestId, refusal.code);
    } catch (const std::exception& error) {
        std::cerr << "request " << request.type << ": " << error.what() << "\n";
        fail(session, request.type, request.requestId, ServerError::Unknown);
    }
    return !isReplyLost;
}
}
