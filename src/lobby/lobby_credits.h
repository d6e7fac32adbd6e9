#pragma once
#include "core/events.h"
#include "core/resources.h"

// The credits that every game holds ready in the lobby: how much there is, when more comes, and how the player takes them.
// Amounts are in hundredths.
class LobbyCredits final : public EventDispatcher {
public:
    static constexpr int ALL_GAMES = -1;
    static constexpr EventType<> CHANGED{"changed"}; // what waits, or whether it is being collected
    enum class Answer {
        Collected,
        NothingThere, // for instance since an earlier answer was lost with the link
        Refused
    };
    struct Collection {
        int gameId; // or ALL_GAMES
        Answer answer;
    };
    static constexpr EventType<Collection> ANSWERED{"answered"}; // comes before CHANGED

    explicit LobbyCredits(Resources& resources);
    std::int64_t waiting(int gameId = ALL_GAMES) const;
    std::int64_t secondsToNext() const;

    void collect(int gameId = ALL_GAMES);
    bool isCollecting() const { return m_isCollecting; } // until the server answers, be it after another login

private:
    Resources& m_resources;
    Lifetime m_lifetime;
    bool m_isCollecting = false;
};
