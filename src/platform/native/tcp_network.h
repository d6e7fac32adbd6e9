#pragma once
#include "core/loop.h"
#include "platform/connection.h"

class TcpNetwork final : public Network {
public:
    // `certificates` names a file of certificates to trust in place of the system's.
    explicit TcpNetwork(Loop& loop, std::string certificates = {})
        : m_loop(loop)
        , m_certificates(std::move(certificates))
    {
    }
    std::unique_ptr<Connection> connect(const ServerAddress& address, ConnectionReports reports) override;

private:
    Loop& m_loop;
    std::string m_certificates;
};
