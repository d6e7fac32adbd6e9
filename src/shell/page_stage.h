#pragma once
#include "core/log.h"
#include "core/resources.h"
#include "kit/opened.h"
#include "platform/host_page.h"

// Fits the stage of the web form to the page, or to the whole screen when the player asks for that. There the game has no
// header, and is as large as its height or width allows. If the browser has no full screen, nobody can ask for it.
class PageStage final {
public:
    PageStage(Resources& resources, HostPage& page);

private:
    void fit();
    void fillScreen(bool fill);

    Logger m_log{"WebFullscreenUtil"};
    Lifetime m_lifetime;
    Resources& m_resources;
    HostPage& m_page;
    Opened<Node> m_cover; // covers the game until the browser has answered whether the game may fill the screen
};
