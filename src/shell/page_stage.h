#pragma once
#include "core/resources.h"
#include "kit/opened.h"
#include "platform/host_page.h"

// Fits the stage of the web form to the page, and to the whole screen when the player asks for that: there the game is seen
// without its header, as large as its height or width allows. A browser that has no full screen is not asked for it.
class PageStage final {
public:
    PageStage(Resources& resources, HostPage& page);

private:
    void fit();
    void fillScreen(bool fill);

    Lifetime m_lifetime;
    Resources& m_resources;
    HostPage& m_page;
    Opened<Node> m_cover; // from the click until the browser has answered
};
