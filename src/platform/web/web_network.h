#pragma once
#include "core/loop.h"
#include "platform/connection.h"

// A page has no plain TCP: each frame travels as one WebSocket message.
class WebNetwork final : public Network {
public:
    explicit WebNetwork(Loop& loop)
        : m_loop(loop)
    {
    }
    bool endsWhenIdle() const override { return true; }
    std::unique_ptr<Connection> connect(const ServerAddress& address, ConnectionReports reports) override;

private:
    Loop& m_loop;
};
