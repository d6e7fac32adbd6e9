#pragma once
#include "practice/game/requests.h"
#include "practice/web/call.h"

namespace practice {
// Sends the events that tests ask for. Each also changes the data of the player, as if the event had really happened.
class Pushes {
public:
    Pushes(Casino& casino, Requests& requests)
        : m_casino(casino)
        , m_requests(requests)
    {
    }
    // `payload` has the keys of the wire, as the event's `fields()` name them. What is missing follows from the data.
    void push(Long user, int type, const Json& payload);

private:
    void notification(Long user, const Json& payload);
    void resumedElsewhere(Long user, const Json& payload);
    void abandonedElsewhere(Long user, const Json& payload);
    void gameSwitched(const Json& payload);
    void lobbyCredits(Long user);
    void gameLevel(Long user, const Json& payload);
    void playerLevel(Long user, const Json& payload);
    void changed(Long user, const Json& payload);
    void theme(Long user, const Json& payload);

    Casino& m_casino;
    Requests& m_requests;
};
}
