#pragma once
#include "core/loop.h"
#include "platform/connection.h"

class TcpNetwork final : public Network {
public:
    explicit TcpNetwork(Loop& loop)
        : m_loop(loop)
    {
    }
    std::unique_ptr<Connection> connect(const std::string& host, int port, ConnectionReports reports) override;

private:
    Loop& m_loop;
};
