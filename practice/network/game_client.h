#pragma once
#include "practice/network/client_line.h"
#include "practice/network/game_link.h"

namespace practice {
// Serves one client's link to the game server until it ends. `encryption` is null if there is no certificate.
boost::asio::awaitable<void> serveGame(ClientLine line, GameLinkListener& listener, boost::asio::ssl::context* encryption);
}
