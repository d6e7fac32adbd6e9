#pragma once
#include "controls/button.h"
#include "kit/pictures.h"
#include "model/model.h"

// What the bar of friends is made of.
class FriendsBarTile : public Button {
public:
    explicit FriendsBarTile(Resources& resources);

protected:
    void build() override;
    void addMiddle(std::string_view art); // pictures may be larger than the tile

    Resources& m_resources;
};

// A friend, or the player himself: name, picture and level. It leads to his card.
class FriendTile final : public FriendsBarTile {
public:
    FriendTile(Resources& resources, KnownPlayer who)
        : FriendsBarTile(resources)
        , m_who(std::move(who))
    {
    }
    enum class LevelOf { Player, Game };
    void setLevel(LevelOf of, int level);
    static std::string accountOf(const KnownPlayer& who); // in the social network; empty: none

private:
    void build() override;

    KnownPlayer m_who;
    Node* m_level = nullptr; // none: he has not reached any
};

// An empty place: whoever is invited may take it.
class InviteTile final : public FriendsBarTile {
public:
    using FriendsBarTile::FriendsBarTile;

private:
    void build() override;
};
