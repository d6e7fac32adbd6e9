#pragma once
#include "practice/game/developer.h"
#include "practice/game/hands.h"
#include "practice/game/lobby.h"

namespace practice {
// Passes each request to the object that carries it out, and turns errors into failed replies.
class Requests {
public:
    explicit Requests(Casino& casino);

    // Returns false if the link must be closed without a reply.
    bool handle(Session& session, const Record& message);

    Friends friends;
    Notices notices;
    Hands hands;
    LobbyService lobby;
    Developer developer;

private:
    using Handler = std::function<Record(Session&, const RequestEnvelope&)>;
    template <class Request, class Object>
    void add(Object& object, typename Request::Reply (Object::*carryOut)(Session&, const Request&));

    Casino& m_casino;
    std::map<int, Handler> m_handlers; // by type
};
}
