#pragma once
#include "controls/screen_navigator.h"
#include "controls/tab_bar.h"
#include "menu/card/game_row.h"

// The larger part of a player card: the games of the player behind two tabs, one for each kind.
class StatisticsView final : public Control {
public:
    StatisticsView(Resources& resources, Size size);
    void show(CardStatistics statistics);

private:
    void build() override;
    void addTabs();
    void loadLogos(GameRow::Kind kind);
    void addFrame();
    void addCaptions(float top, float height);
    List& list() const { return *static_cast<List*>(m_lists->screen()); }
    std::unique_ptr<Node> makeList(GameRow::Kind kind, const std::vector<GameStatistics>& games);

    Resources& m_resources;
    float m_border = 0; // of the frame
    float m_rowWidth = 0;
    CardStatistics m_statistics;
    TabBar* m_tabs = nullptr;
    ScreenNavigator* m_lists = nullptr;
};
