#include "services/logs/log_viewer.h"
#include "testing/logged.h"
#include <doctest/doctest.h>

namespace {
struct FakeViewer final : Network {
    struct Link final : Connection {
        std::string& sent;
        explicit Link(std::string& target)
            : sent(target)
        {
        }
        void send(std::string_view frame) override { sent += frame; }
    };
    std::unique_ptr<Connection> connect(const ServerAddress& to, ConnectionReports given) override
    {
        address = to.host + ":" + std::to_string(to.port);
        reports = std::move(given);
        return std::make_unique<Link>(sent);
    }
    std::string address, sent;
    ConnectionReports reports;
};
}

TEST_CASE("services: the log viewer gets one element a record")
{
    using namespace std::string_literals;
    const struct {
        const char* text;
        std::string element;
    } cases[]{
        {"a & b < c", "<showMessage key=\"WARN\">[Lobby.List] a &amp; b &lt; c</showMessage>"},
        {"  a  ", "<showMessage key=\"WARN\">[Lobby.List]   a</showMessage>"},
        {"A\nB\nC",
            "<showFoldMessage key=\"WARN\">\n  <title>[Lobby.List] A</title>\n  <message>B\nC</message>\n</showFoldMessage>"},
        {"A\n", "<showFoldMessage key=\"WARN\">\n  <title>[Lobby.List] A</title>\n  <message/>\n</showFoldMessage>"},
    };
    for (const auto& [text, element] : cases)
        CHECK(viewerMessage({LogLevel::Warning, "Lobby.List", text}) == "!SOS" + element + "\n\0"s);
}

TEST_CASE("services: the log viewer gets what was logged before it answered, in order")
{
    FakeViewer network;
    {
        const LogViewer viewer(network, ":5000", LogLevel::Info);
        const Logger logger("Test");
        logger.info("1");
        logger.info("2");
        CHECK(network.address == "localhost:5000");
        CHECK(network.sent.empty());
        network.reports.opened(true);
        logger.info("3");
        const auto first = network.sent.find("1<"), second = network.sent.find("2<"), third = network.sent.find("3<");
        CHECK(first < second);
        CHECK(second < third);
        CHECK(third != std::string::npos);
        network.reports.closed();
        network.sent.clear();
        logger.info("4");
        CHECK(network.sent.empty());
    }
    const LogViewer viewer(network, "elsewhere");
    CHECK(network.address == "elsewhere:4444");
    const ExpectedLog expected("no log viewer answers at elsewhere:4444");
    network.reports.opened(false);
    Logger("Test").info("5");
    CHECK(network.sent.empty());
}
