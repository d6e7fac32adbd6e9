#pragma once
#include "practice/network/client_line.h"
#include "practice/network/web_exchange.h"

namespace practice {
// Answers one client's requests until he goes.
boost::asio::awaitable<void> serveWeb(ClientLine line, const WebHandler& handler);
}
