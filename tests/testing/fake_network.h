#pragma once
#include "platform/connection.h"
#include "wire/frame.h"

// A network that keeps what the client sends. The test says what comes back, by `reports`.
struct FakeNetwork final : Network {
    struct Line final : Connection {
        explicit Line(FakeNetwork& network_)
            : network(network_)
        {
        }
        ~Line() override { --network.lines; }
        void send(std::string_view bytes) override
        {
            network.reader.add(bytes);
            while (auto frame = network.reader.next())
                network.sent.push_back(std::move(*frame));
        }
        FakeNetwork& network;
    };
    std::unique_ptr<Connection> connect(const ServerAddress& to, ConnectionReports newReports) override
    {
        address = to.host + ":" + std::to_string(to.port);
        reports = std::move(newReports);
        ++lines;
        return std::make_unique<Line>(*this);
    }

    bool endsWhenIdle() const override { return isInBrowser; }

    bool isInBrowser = false;
    std::string address;
    ConnectionReports reports;
    FrameReader reader;
    std::vector<Frame> sent;
    int lines = 0; // that are open
};
