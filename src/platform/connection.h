#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

// A stream of bytes to and from the game server: TCP, or in a page a WebSocket. Destroying it closes the connection, and
// nothing is reported any more. All reports come between frames, and each of them may destroy the connection.
class Connection {
public:
    virtual ~Connection() = default;
    // Sends exactly one frame of the game's protocol (wire/frame.h), since a page sends the bytes of each call as one message.
    // Never blocks.
    virtual void send(std::string_view frame) = 0;
};

struct ConnectionReports {
    std::function<void(bool success)> opened; // once
    std::function<void(std::string_view bytes)> received; // in pieces of any size
    std::function<void()> closed; // once, after a successful `opened`, if the server or the network ends it
};

enum class Encryption {
    Tls, // the server must encrypt and prove who it is, or the connection fails
    None, // no encryption, but a page that was loaded over TLS encrypts all the same
};
struct ServerAddress {
    std::string host;
    int port = 0;
    Encryption encryption = Encryption::Tls;
};

class Network {
public:
    virtual ~Network() = default;
    // True in a browser: there the server warns a player who sends no request for some minutes, and then ends his link.
    virtual bool endsWhenIdle() const { return false; }
    [[nodiscard]] virtual std::unique_ptr<Connection> connect(const ServerAddress& address, ConnectionReports reports) = 0;
};
