#include "platform/web/web_network.h"
#include "platform/reports.h"
#include <emscripten.h>

namespace {
class WebSocket final : public Connection {
public:
    WebSocket(Loop& loop, ConnectionReports reports)
        : m_loop(loop)
        , m_reports(std::make_shared<ConnectionReports>(std::move(reports)))
    {
    }
    ~WebSocket() override;
    void send(std::string_view frame) override;

    void opened()
    {
        m_opened = true;
        report(m_loop, std::weak_ptr(m_reports), [](ConnectionReports& reports) { reports.opened(true); });
    }
    void received(std::string bytes)
    {
        report(m_loop, std::weak_ptr(m_reports),
            [bytes = std::move(bytes)](ConnectionReports& reports) { reports.received(bytes); });
    }
    void closed()
    {
        if (m_opened)
            report(m_loop, std::weak_ptr(m_reports), [](ConnectionReports& reports) { reports.closed(); });
        else
            report(m_loop, std::weak_ptr(m_reports), [](ConnectionReports& reports) { reports.opened(false); });
    }

private:
    Loop& m_loop;
    std::shared_ptr<ConnectionReports> m_reports;
    bool m_opened = false;
};
}

extern "C" {
void web_socket(WebSocket* self, const char* host, int port, bool isEncrypted);
void web_socket_send(WebSocket* self, const char* bytes, std::size_t size);
void web_drop(void* self);
EMSCRIPTEN_KEEPALIVE void web_socket_opened(WebSocket* self)
{
    self->opened();
}
EMSCRIPTEN_KEEPALIVE void web_socket_closed(WebSocket* self)
{
    self->closed();
}
EMSCRIPTEN_KEEPALIVE void web_socket_received(WebSocket* self, const char* bytes, std::size_t size)
{
    self->received({bytes, size});
}
}

WebSocket::~WebSocket()
{
    web_drop(this);
}
void WebSocket::send(std::string_view frame)
{
    web_socket_send(this, frame.data(), frame.size());
}

std::unique_ptr<Connection> WebNetwork::connect(const ServerAddress& address, ConnectionReports reports)
{
    auto socket = std::make_unique<WebSocket>(m_loop, std::move(reports));
    web_socket(socket.get(), address.host.c_str(), address.port, address.encryption == Encryption::Tls);
    return socket;
}
