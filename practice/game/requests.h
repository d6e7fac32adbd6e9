#pragma once
#include "practice/game/developer.h"
#include "practice/game/hands.h"
#include "practice/game/lobby.h"

namespace practice {
// Finds who carries out a request, and turns what goes wrong into a failed reply.
class Requests {
public:
    explicit Requests(Casino& casino);

    // False when the link is to close without a word.
    bool handle(Session& session, const Record& message);

    Friends friends;
    Rewards rewards;
    Hands hands;
    LobbyService lobby;
    Developer developer;

private:
    using Handler = std::function<Record(Session&, const RequestEnvelope&)>;
    template <class Request, class Place>
    void add(Place& place, typename Request::Reply (Place::*carryOut)(Session&, const Request&));

    Casino& m_casino;
    std::map<int, Handler> m_handlers; // by type
};
}
