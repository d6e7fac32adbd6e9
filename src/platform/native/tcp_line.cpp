#include "platform/native/tcp_line.h"
#include "platform/reports.h"

TcpLine::TcpLine(Loop& loop, const ServerAddress& address, const std::string& certificates, ConnectionReports reports)
    : m_loop(loop)
    , m_reports(std::make_shared<ConnectionReports>(std::move(reports)))
    , m_address(curl_url())
    , m_line(curl_easy_init())
    , m_multi(curl_multi_init())
{
    const auto part = [this](CURLUPart which, const std::string& text) { curl_url_set(m_address.get(), which, text.c_str(), 0); };
    part(CURLUPART_SCHEME, address.encryption == Encryption::Tls ? "https" : "http");
    part(CURLUPART_HOST, address.host.find(':') == std::string::npos ? address.host : "[" + address.host + "]"); // IPv6
    part(CURLUPART_PORT, std::to_string(address.port));
    set(CURLOPT_CURLU, m_address.get());
    set(CURLOPT_CONNECT_ONLY, 1L);
    set(CURLOPT_CONNECTTIMEOUT, 15L);
    set(CURLOPT_SSL_ENABLE_ALPN, 0L); // no HTTP follows
    set(CURLOPT_PROXY, ""); // none, whatever the environment says
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // never wait for a name that is still being looked up
    if (!certificates.empty()) {
        set(CURLOPT_CAINFO, certificates.c_str());
        set(CURLOPT_CAPATH, nullptr);
    }
    m_thread = std::thread([this] { run(); });
}

TcpLine::~TcpLine()
{
    m_isDropped = true;
    curl_multi_wakeup(m_multi.get());
    m_thread.join();
}

void TcpLine::send(std::string_view frame)
{
    {
        const std::lock_guard lock(m_mutex);
        m_waiting += frame;
    }
    curl_multi_wakeup(m_multi.get());
}

template <class Report> void TcpLine::tell(Report report)
{
    ::report(m_loop, std::weak_ptr(m_reports), std::move(report));
}

void TcpLine::run()
{
    curl_multi_add_handle(m_multi.get(), m_line.get());
    const bool success = connect();
    tell([success](ConnectionReports& reports) { reports.opened(success); });
    if (success)
        talk();
    curl_multi_remove_handle(m_multi.get(), m_line.get());
}

bool TcpLine::connect()
{
    while (!m_isDropped) {
        int ignored = 0;
        curl_multi_perform(m_multi.get(), &ignored);
        if (const auto* message = curl_multi_info_read(m_multi.get(), &ignored))
            return message->data.result == CURLE_OK;
        curl_multi_poll(m_multi.get(), nullptr, 0, 1000, nullptr);
    }
    return false;
}

void TcpLine::talk()
{
    curl_waitfd socket{};
    curl_easy_getinfo(m_line.get(), CURLINFO_ACTIVESOCKET, &socket.fd);
    std::string buffer(64 << 10, '\0');
    for (;;) {
        const bool isLast = m_isDropped; // what was sent last, such as a log-out, still goes out
        std::size_t size = 0;
        const auto result = curl_easy_recv(m_line.get(), buffer.data(), buffer.size(), &size);
        if (size > 0)
            tell([bytes = buffer.substr(0, size)](ConnectionReports& reports) { reports.received(bytes); });
        // CURLE_AGAIN means that nothing has come yet. Any other result without bytes means that the connection has ended.
        if ((size == 0 && result != CURLE_AGAIN) || !sendWaiting())
            return tell([](ConnectionReports& reports) { reports.closed(); });
        if (isLast)
            return;
        if (size > 0)
            continue;
        constexpr int Hour = 3'600'000; // the longest sleep; send() wakes the thread
        socket.events = static_cast<short>(m_sent < m_sending.size() ? CURL_WAIT_POLLIN | CURL_WAIT_POLLOUT : CURL_WAIT_POLLIN);
        curl_multi_poll(m_multi.get(), &socket, 1, Hour, nullptr);
    }
}

bool TcpLine::sendWaiting()
{
    for (;;) {
        if (m_sent == m_sending.size()) {
            const std::lock_guard lock(m_mutex);
            m_sending = std::exchange(m_waiting, {});
            m_sent = 0;
        }
        if (m_sending.empty())
            return true;
        std::size_t size = 0;
        const auto result = curl_easy_send(m_line.get(), m_sending.data() + m_sent, m_sending.size() - m_sent, &size);
        m_sent += size;
        if (result != CURLE_OK)
            return result == CURLE_AGAIN;
    }
}
