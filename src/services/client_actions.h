#pragma once
#include "core/app.h"
#include "core/lifetime.h"
#include "core/resources.h"
#include "services/rest_client.h"

// What the player does, by the numbers that the logging service knows.
enum class ClientAction {
    TimedOut = 30, // a page's link, for want of play
    GameLoad = 80,
    GameUnload = 90,
    ClickCashOut = 380, // in a page
    GameLoadComplete = 420,
};

class ClientActions {
public:
    ClientActions(RestClient& rest, const AppInfo& app)
        : m_rest(rest)
        , m_app(app)
    {
    }
    // Nothing depends on whether it arrives.
    void log(ClientAction action, int gameId = Resources::NOT_IN_GAME);

private:
    RestClient& m_rest;
    const AppInfo& m_app;
    Lifetime m_lifetime;
};
