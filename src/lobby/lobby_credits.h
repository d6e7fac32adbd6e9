#pragma once
#include "core/events.h"
#include "core/resources.h"
#include <optional>

// The credits that every game holds ready in the lobby: how much there is, when more comes, and how the player takes them.
// The server calls taking them a harvest. Amounts are in hundredths.
class LobbyCredits final : public EventDispatcher {
public:
    static constexpr int ALL_GAMES = -1;
    static constexpr EventType<> CHANGED{"changed"}; // the waiting credits have changed, or whether they are being collected
    enum class Answer {
        Collected,
        NothingCame, // no credits wait any more, or the answer was lost with the connection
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
    // Stays true until the server answers, which may be after another login.
    bool isCollecting() const { return m_isCollecting; }
    // Whether the last attempt to take these credits has failed, and no new ones have come since.
    bool hasFailed(int gameId) const { return m_failed == gameId || m_failed == ALL_GAMES; }

private:
    Resources& m_resources;
    Lifetime m_lifetime;
    bool m_isCollecting = false;
    std::optional<int> m_failed; // a game, or ALL_GAMES
};
