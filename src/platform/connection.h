#pragma once
#include "platform/files.h"
#include <functional>
#include <memory>
#include <string>
#include <string_view>

// A stream of bytes to the game server: TCP, or from a page a WebSocket. Destroying it closes it silently.
// All reports come between frames.
class Connection {
public:
    virtual ~Connection() = default;
    // One whole frame a call, since a page sends each as one message. Never blocks.
    virtual void send(std::string_view frame) = 0;
};

struct ConnectionReports {
    std::function<void(bool success)> opened; // once
    std::function<void(std::string_view bytes)> received; // in pieces of any size
    std::function<void()> closed; // once, after a successful `opened`, when the other side or the network ended it
};

enum class Encryption {
    Tls, // a server that does not encrypt, or cannot prove who it is, does not open
    None, // a page that has come over TLS encrypts all the same
};
struct ServerAddress {
    std::string host;
    int port = 0;
    Encryption encryption = Encryption::Tls;
};

class Network {
public:
    virtual ~Network() = default;
    // In a browser: the server ends the link of a player who asks nothing for some minutes, and warns him before.
    virtual bool endsWhenIdle() const { return false; }
    [[nodiscard]] virtual std::unique_ptr<Connection> connect(const ServerAddress& address, ConnectionReports reports) = 0;
};
