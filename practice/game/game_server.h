#pragma once
#include "practice/game/requests.h"

namespace practice {
// Handles the links to the game port: reads frames, logs players in, and closes links that have been silent for too long.
class GameServer final : public GameLinkListener {
public:
    GameServer(Casino& casino, Requests& requests)
        : m_casino(casino)
        , m_requests(requests)
    {
    }

    void opened(std::shared_ptr<GameLink> link) override;
    void received(GameLink& link, std::string_view bytes) override;
    void answeredPing(GameLink& link) override;
    void closed(GameLink& link) override;
    void drop(Peer& peer); // its session goes on for a while

private:
    // These two return false if the link must be closed.
    bool handle(Peer& peer, Frame frame);
    bool login(Peer& peer, const Record& record);
    void answerLogin(Peer& peer, const AuthRequest& request, std::optional<Long> user);
    bool askHolders(Long user, Long since); // true: one of them has not answered yet
    std::string refusalOf(const AuthRequest& request, std::optional<Long> user);
    Session& sessionFor(Long user, const std::string& wanted);
    void watch(Peer& peer);

    Casino& m_casino;
    Requests& m_requests;
    std::map<GameLink*, Peer> m_peers;
};
}
