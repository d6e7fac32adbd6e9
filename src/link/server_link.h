#pragma once
#include "core/events.h"
#include "core/log.h"
#include "platform/connection.h"
#include "wire/frame.h"

// The frames that go to and fro between the client and the game server, on one connection at a time.
class ServerLink final : public EventDispatcher {
public:
    static constexpr EventType<bool> OPENED{"opened"}; // whether it succeeded
    static constexpr EventType<> CLOSED{"closed"}; // whatever has ended the connection, except close()
    static constexpr EventType<> PING_ANSWERED{"pingAnswered"}, IDLE_WARNING{"idleWarning"};
    static constexpr EventType<> REQUESTED{"requested"}; // a request goes out, which counts as a sign that the player is there
    static constexpr EventType<Record> MESSAGE{"message"};

    explicit ServerLink(Network& network)
        : m_network(network)
    {
    }
    // Closes the connection that is still there, if any.
    void open(const ServerAddress& address);
    void close();
    bool isConnected() const { return m_isConnected; }
    bool endsWhenIdle() const { return m_network.endsWhenIdle(); }

    // Without a connection these send nothing.
    void login(Record record) { send(LoginFrame{std::move(record)}); }
    void request(Record record);
    void ping() { send(PingFrame{}); }

private:
    void send(const Frame& frame);
    void receive(std::string_view bytes);
    void handle(const Frame& frame);
    void lose();

    Network& m_network;
    Logger m_log{"ServerLink"};
    std::unique_ptr<Connection> m_connection;
    std::optional<Lifetime> m_current; // of this connection: a listener may close it, or open another
    FrameReader m_reader;
    bool m_isConnected = false;
};
