#pragma once
#include "controls/button.h"
#include "kit/pictures.h"
#include "model/model.h"

// The base of all tiles in the bar of friends.
class FriendsBarTile : public Button {
public:
    explicit FriendsBarTile(Resources& resources);

protected:
    void build() override;
    void addMiddle(std::string_view art); // a picture in the middle, which may be larger than the tile

    Resources& m_resources;
};

// A friend, or the player himself, with name, picture and level. It leads to the card of that person.
class FriendTile final : public FriendsBarTile {
public:
    FriendTile(Resources& resources, KnownPlayer who)
        : FriendsBarTile(resources)
        , m_who(std::move(who))
    {
    }
    void showLevel(const KnownPlayer& who, int gameId); // `who` is this person as he is now
    static std::string accountOf(const KnownPlayer& who); // the person's id in the social network, or nothing

private:
    void build() override;

    KnownPlayer m_who;
    Node* m_level = nullptr; // null: this person has not reached any level
};

// An empty place, with which the player invites friends.
class InviteTile final : public FriendsBarTile {
public:
    using FriendsBarTile::FriendsBarTile;

private:
    void build() override;
};
