#pragma once
#include "messages/casino/player.h"
#include "practice/game/casino.h"

namespace practice {
// The people of the practice social network. Everybody there knows everybody; some are there from the start.
class Friends {
public:
    explicit Friends(Casino& casino);

    std::vector<PlayerRecord> of(Long user); // none for those who are not in the network
    std::vector<GameFriend> inGame(Long user, int game); // the same friends, with their levels in this game

private:
    std::vector<Account> accountsOfFriends(Long user);
    bool isOnline(Long user);

    Casino& m_casino;
};
}
