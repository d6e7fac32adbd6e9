#include "platform/native/tcp_network.h"
#include "platform/native/tcp_line.h"

std::unique_ptr<Connection> TcpNetwork::connect(const ServerAddress& address, ConnectionReports reports)
{
    return std::make_unique<TcpLine>(m_loop, address, m_certificates, std::move(reports));
}
