#pragma once
#include "practice/network/client_line.h"
#include "practice/network/web_exchange.h"

namespace practice {
// Answers the requests of one client until it goes away.
boost::asio::awaitable<void> serveWeb(ClientLine line, const WebHandler& handler);
}
