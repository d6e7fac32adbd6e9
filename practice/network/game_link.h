#pragma once
#include <memory>
#include <string>
#include <string_view>

namespace practice {
// The server's end of a link to the game port. A browser speaks through a WebSocket, other clients through plain TCP.
class GameLink {
public:
    virtual ~GameLink() = default;
    virtual void send(std::string frame) = 0;
    virtual void ping() { } // a browser answers it at once; any other client gets none, since it sends pings itself
    virtual void close() = 0; // closes when everything has been sent; the listener hears nothing more
    virtual bool isWebSocket() const = 0;
};

class GameLinkListener {
public:
    virtual ~GameLinkListener() = default;
    virtual void opened(std::shared_ptr<GameLink> link) = 0;
    virtual void received(GameLink& link, std::string_view bytes) = 0; // of a WebSocket one whole message
    virtual void answeredPing(GameLink& link) = 0;
    virtual void closed(GameLink& link) = 0; // the other end has closed the link
};
}
