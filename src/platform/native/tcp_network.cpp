#include "platform/native/tcp_network.h"
#include "platform/native/tcp_line.h"
#include <thread>

namespace {
class TcpConnection final : public Connection {
public:
    TcpConnection(Loop& loop, const std::string& host, int port, ConnectionReports reports)
        : m_reports(std::make_shared<ConnectionReports>(std::move(reports)))
        , m_line(std::make_shared<TcpLine>(loop, m_reports))
    {
        // Looking up a name cannot be broken off, so nobody waits for the thread: it ends with the line.
        std::thread([line = m_line, host, port] { line->run(host, port); }).detach();
    }
    ~TcpConnection() override { m_line->drop(); }
    void send(std::string_view frame) override { m_line->send(frame); }

private:
    std::shared_ptr<ConnectionReports> m_reports;
    std::shared_ptr<TcpLine> m_line;
};
}

std::unique_ptr<Connection> TcpNetwork::connect(const std::string& host, int port, ConnectionReports reports)
{
    return std::make_unique<TcpConnection>(m_loop, host, port, std::move(reports));
}
