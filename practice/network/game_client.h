#pragma once
#include "practice/network/game_link.h"
#include "practice/network/line.h"

namespace practice {
// One client's link to the game server, until it ends. Without a certificate, `encryption` is null.
boost::asio::awaitable<void> serveGame(Line line, GameLinkListener& listener, boost::asio::ssl::context* encryption);
}
