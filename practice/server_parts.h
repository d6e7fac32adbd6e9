#pragma once
#include "practice/game/game_server.h"
#include "practice/web/services.h"

namespace practice {
// All parts of the server. Each needs only those above it. A test may use them on its own thread, without a socket.
struct ServerParts {
    ServerParts(const ServerSettings& settings_, const Clock& clock)
        : settings(settings_)
        , loop(clock)
        , data(settings.dataFile)
        , network(loop)
        , casino(data, loop, settings)
        , requests(casino)
        , game(casino, requests)
        , web(casino, requests, game)
    {
    }
    ServerSettings settings;
    Loop loop;
    Database data;
    ServerNetwork network;
    Casino casino;
    Requests requests;
    GameServer game;
    WebServices web;
};
}
