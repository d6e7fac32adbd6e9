#pragma once
#include "practice/network/client_line.h"
#include "practice/network/game_link.h"

namespace practice {
// One client's link to the game server, until it ends. Without a certificate, `encryption` is null.
boost::asio::awaitable<void> serveGame(ClientLine line, GameLinkListener& listener, boost::asio::ssl::context* encryption);
}
