#pragma once
#include "controls/list.h"
#include "menu/card/card_level.h"
#include "menu/card/statistics.h"

// The places of the columns of a player card, for its rows and for the captions above them.
struct CardColumns {
    explicit CardColumns(float rowWidth);
    float width, level, biggestWin, credits; // `width` is that of a column, the others are left edges
};

// One game on a player card. A tap on a game of video poker shows more details below it, and the next tap hides them.
class GameRow final : public ListItem {
public:
    enum class Kind { Poker, Slots };
    GameRow(Resources& resources, const std::vector<GameStatistics>& games, float width, Kind kind);
    void show(std::size_t index) override;
    void setSelected(bool selected) override;
    void setPressed(bool pressed) override;
    bool tapped() override { return hasDetails(); }

private:
    bool hasDetails() const { return m_kind == Kind::Poker && m_isPlayed; }
    void build() override;
    void addColumns();
    void addDetails();
    void setOpened(float part);
    void showLogo(int gameId, bool isPlayed);

    Resources& m_resources;
    const std::vector<GameStatistics>& m_games;
    const Kind m_kind;
    const CardColumns m_columns;
    const float m_closedHeight, m_openHeight;
    bool m_isPlayed = false, m_isSelected = false;
    float m_opened = 0; // how far the row is open: 0 closed, 1 open

    Image *m_logo = nullptr, *m_arrow = nullptr;
    Node *m_line = nullptr, *m_details = nullptr;
    CardLevel* m_level = nullptr;
    TextBox *m_biggestWin = nullptr, *m_credits = nullptr;
    std::array<TextBox*, 3> m_values{}; // of the details
    std::optional<Lifetime> m_motion;
};
