#pragma once
#include "page/footer_strip.h"
#include "page/news.h"
#include "page/picture_sharing.h"

class TickerTab;

// Buttons that lead to the fan page and share something with friends, and beside them the news.
class Ticker final : public FooterStrip {
public:
    Ticker(Resources& resources, float width, float topPadding);
    void setInGame(bool inGame);

private:
    void build() override;
    float addTabs(Node& window); // returns where the tabs end
    TickerTab& addTab(Node& window, float x, float width, std::function<void()> act);
    void shareLevel();

    News m_news{m_resources};
    float m_topPadding; // the icon of the fan page reaches up into this room
    PictureSharing m_sharing{m_resources};
    // The wide one is shown in the lobby, the others in a game. Both shares do the same.
    Node *m_wideShare = nullptr, *m_smallShare = nullptr, *m_camera = nullptr;
};
