#pragma once
#include "core/loop.h"
#include "platform/connection.h"
#include "platform/descriptor.h"
#include <mutex>
#include <string>

struct addrinfo;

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
