#pragma once
#include "controls/button.h"
#include "model/model.h"
#include "page/footer_strip.h"
#include "page/friend_inviter.h"
#include <map>

class FriendTile;

// Shows the player's friends, those first who are online, and the player himself at the right. Empty places invite others.
class FriendsBar final : public FooterStrip {
public:
    FriendsBar(Resources& resources, float width, float backgroundHeight);
    void setGame(int gameId); // shows the levels in this game; NOT_IN_GAME: the levels of the players

private:
    static constexpr int PER_PAGE = 6;

    void build() override;
    Button& addArrow();
    void addOwnTiles(float x, float y); // an invitation, and the player himself
    std::unique_ptr<Node> makeTile(int place); // of the friend at this place, or an invitation if there is none
    void showOwnLevel();
    void arrange();
    // Loads the portraits of the next and the previous six friends, so that they are there when the player turns to them.
    void loadNeighbours();
    void keepTiles(int from, int to); // makes the tiles for these places, and removes all others
    void turnTo(int first);
    int lastFirst() const { return std::max(0, int(m_friends.size()) - PER_PAGE); }

    float m_backgroundHeight;
    int m_gameId = Resources::NOT_IN_GAME;
    std::vector<KnownPlayer> m_friends;
    int m_first = 0; // the place of the first friend who is shown
    Node* m_row = nullptr;
    std::map<int, Node*> m_tiles; // by their place in the row
    float m_step = 0; // from one tile to the next
    std::optional<Lifetime> m_turn;
    std::optional<Lifetime> m_neighbours; // whose portraits are loaded
    Node *m_left = nullptr, *m_right = nullptr;
    FriendTile* m_oneself = nullptr;
    FriendInviter m_inviter{m_resources};
};
