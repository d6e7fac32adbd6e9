#pragma once
#include "platform/connection.h"

// A network that ignores whatever is sent. The test says what comes back, by `reports`.
struct DeafNetwork final : Network {
    struct Line final : Connection {
        void send(std::string_view) override { }
    };
    std::unique_ptr<Connection> connect(const ServerAddress&, ConnectionReports newReports) override
    {
        reports = std::move(newReports);
        return std::make_unique<Line>();
    }
    ConnectionReports reports;
};
