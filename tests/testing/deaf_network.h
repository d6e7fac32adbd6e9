#pragma once
#include "platform/connection.h"

// Swallows whatever is sent; the owner says what comes back.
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
