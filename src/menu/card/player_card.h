#pragma once
#include "kit/fullscreen_popup.h"
#include "kit/screens.h"
#include "menu/card/card_level.h"
#include "menu/card/statistics_view.h"
#include "messages/casino/requests.h"

// Shows who a player is, his level, and what he has won in each game. This is the player who uses the app, or a friend of his.
class PlayerCard final : public FullscreenPopup {
public:
    PlayerCard(Resources& resources, Screens::CardOwner owner);
    void show(const PlayerCardResponse& reply); // the card itself has asked for this reply

private:
    void build() override;
    void addLogo();
    void addPlayer();
    void addDecoration(float top);
    void addStatistics();
    std::string firstName() const;
    std::string socialId() const; // empty: he is not in the social network

    Logger m_log{"PlayerCard"};
    const Screens::CardOwner m_owner;
    const bool m_isOwn;
    float m_left = 0, m_right = 0; // the edges of what the card shows
    float m_playerWidth = 0; // the width of the column at the left
    Rectangle m_logo; // the logo's place
    TextBox* m_levelLabel = nullptr;
    CardLevel* m_level = nullptr;
    StatisticsView* m_statistics = nullptr;
};
