#include "platform/native/tcp_line.h"
#include "platform/reports.h"
#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>

namespace {
constexpr int ConnectMilliseconds = 15000; // for each address of a name
}

TcpLine::TcpLine(Loop& loop, std::weak_ptr<ConnectionReports> reports)
    : m_reports(std::move(reports))
    , m_wake(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC))
    , m_loop(&loop)
{
}

template <class Call> void TcpLine::tell(Call call)
{
    const std::lock_guard lock(m_mutex);
    if (m_loop)
        report(*m_loop, m_reports, std::move(call));
}

void TcpLine::run(const std::string& host, int port)
{
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_socktype = SOCK_STREAM;
    Descriptor socket;
    if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found) == 0) {
        for (const auto* address = found; address && !socket; address = address->ai_next)
            socket = reach(*address);
        freeaddrinfo(found);
    }
    tell([success = bool(socket)](ConnectionReports& reports) { reports.opened(success); });
    if (socket && talk(socket.get()) == End::Closed)
        tell([](ConnectionReports& reports) { reports.closed(); });
}

Descriptor TcpLine::reach(const addrinfo& address)
{
    Descriptor result(::socket(address.ai_family, address.ai_socktype | SOCK_NONBLOCK | SOCK_CLOEXEC, address.ai_protocol));
    if (!result)
        return {};
    const int on = 1;
    setsockopt(result.get(), IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    if (::connect(result.get(), address.ai_addr, address.ai_addrlen) == 0)
        return result;
    int error = errno;
    socklen_t size = sizeof error;
    if (error != EINPROGRESS || !waitFor(result.get(), POLLOUT, ConnectMilliseconds))
        return {};
    getsockopt(result.get(), SOL_SOCKET, SO_ERROR, &error, &size);
    return error == 0 ? std::move(result) : Descriptor();
}

bool TcpLine::waitFor(int socket, short events, int milliseconds)
{
    for (;;) {
        pollfd waiting[] = {{socket, events, 0}, {m_wake.get(), POLLIN, 0}};
        const int ready = poll(waiting, 2, milliseconds);
        if (ready < 0 && errno == EINTR)
            continue;
        std::uint64_t count = 0;
        if (waiting[1].revents)
            (void)!::read(m_wake.get(), &count, sizeof count);
        const std::lock_guard lock(m_mutex);
        if (!m_loop || ready <= 0)
            return false;
        if (waiting[0].revents || (events & POLLIN))
            return true;
    }
}

TcpLine::End TcpLine::talk(int socket)
{
    std::string buffer(64 << 10, '\0');
    for (;;) {
        const auto got = ::recv(socket, buffer.data(), buffer.size(), 0);
        if (got > 0)
            tell([bytes = buffer.substr(0, static_cast<std::size_t>(got))](
                     ConnectionReports& reports) { reports.received(bytes); });
        else if (got == 0 || (errno != EAGAIN && errno != EINTR))
            return End::Closed;
        if (!sendWaiting(socket))
            return End::Closed;
        if (got > 0)
            continue;
        const bool more = [this] {
            const std::lock_guard lock(m_mutex);
            return !m_waiting.empty();
        }();
        if (!waitFor(socket, more ? POLLIN | POLLOUT : POLLIN, -1)) {
            sendWaiting(socket); // a last word, such as a log-out, still goes
            return End::Dropped;
        }
    }
}

bool TcpLine::sendWaiting(int socket)
{
    const std::lock_guard lock(m_mutex);
    if (m_waiting.empty())
        return true;
    const auto sent = ::send(socket, m_waiting.data(), m_waiting.size(), MSG_NOSIGNAL);
    if (sent > 0)
        m_waiting.erase(0, static_cast<std::size_t>(sent));
    return sent >= 0 || errno == EAGAIN || errno == EINTR;
}

void TcpLine::send(std::string_view bytes)
{
    {
        const std::lock_guard lock(m_mutex);
        m_waiting += bytes;
    }
    eventfd_write(m_wake.get(), 1);
}

void TcpLine::drop()
{
    {
        const std::lock_guard lock(m_mutex);
        m_loop = nullptr;
    }
    eventfd_write(m_wake.get(), 1);
}
