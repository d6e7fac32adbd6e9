#pragma once
#include "page/footer_strip.h"
#include "page/news.h"
#include "page/picture_sharing.h"

class TickerTab;

// The ways to the fan page and to the friends' walls, and beside them the news.
class Ticker final : public FooterStrip {
public:
    Ticker(Resources& resources, float width, float topPadding);
    void setInGame(bool inGame);

private:
    void build() override;
    float addTabs(Node& window); // where they end
    TickerTab& addTab(Node& window, float x, float width, std::function<void()> act);
    void shareLevel();

    News m_news{m_resources};
    float m_topPadding; // into which the icon rises
    PictureSharing m_sharing{m_resources};
    Node *m_share = nullptr, *m_shareLevel = nullptr, *m_camera = nullptr; // the first in the lobby, the others in a game
};
