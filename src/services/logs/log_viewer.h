#pragma once
#include "core/log_target.h"
#include "platform/connection.h"
#include <optional>
#include <string>

// Sends the log to a viewer on another machine. Connects with the first record, and only once: if that fails or the
// viewer goes away, it gets nothing more from this run.
class LogViewer final : public LogTarget {
public:
    // "host", "host:port" or ":port"
    LogViewer(Network& network, std::string_view address, LogLevel level = LogLevel::Debug);
    ~LogViewer() override;
    void write(const LogRecord& record) override;

private:
    void connected(bool success);

    Network& m_network;
    std::string m_host = "localhost";
    int m_port = 4444;
    std::unique_ptr<Connection> m_connection;
    std::optional<std::string> m_waiting{""}; // what is sent once the viewer answers; none after that
    bool m_isAsked = false, m_isOpen = false;
};

// One record as the viewer reads it: "!SOS", an XML element, a line feed and a zero byte.
std::string viewerMessage(const LogRecord& record);
