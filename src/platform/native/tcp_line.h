#pragma once
#include "core/loop.h"
#include "platform/connection.h"
#include <mutex>
#include <string>

struct addrinfo;

// A file or socket that closes itself.
class Descriptor {
public:
    Descriptor() = default;
    explicit Descriptor(int number)
        : m_number(number)
    {
    }
    Descriptor(Descriptor&& other) noexcept
        : m_number(std::exchange(other.m_number, -1))
    {
    }
    Descriptor& operator=(Descriptor&& other) noexcept
    {
        std::swap(m_number, other.m_number);
        return *this;
    }
    ~Descriptor();
    int get() const { return m_number; }
    explicit operator bool() const { return m_number >= 0; }

private:
    int m_number = -1;
};

// The thread's side of a connection: looks up the name, connects, then moves bytes until either side ends it.
class TcpLine {
public:
    TcpLine(Loop& loop, std::weak_ptr<ConnectionReports> reports);

    void run(const std::string& host, int port); // on the thread
    void send(std::string_view bytes); // these two on the main thread
    void drop();

private:
    enum class End { Dropped, Closed };

    Descriptor reach(const addrinfo& address);
    End talk(int socket);
    bool sendWaiting(int socket);
    bool waitFor(int socket, short events, int milliseconds); // false: dropped, or the time is over
    template <class Call> void tell(Call call);

    std::weak_ptr<ConnectionReports> m_reports;
    Descriptor m_wake;
    std::mutex m_mutex; // guards the rest
    Loop* m_loop; // none after drop()
    std::string m_waiting;
};
