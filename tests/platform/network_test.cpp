#include "local_server.h"
#include "platform/headless/headless.h"
#include <doctest/doctest.h>

namespace {
struct Heard {
    int opened = 0, refused = 0, closed = 0;
    std::string bytes;
    ConnectionReports reports()
    {
        return {[this](bool success) { ++(success ? opened : refused); }, [this](std::string_view piece) { bytes += piece; },
            [this] { ++closed; }};
    }
};
}

TEST_CASE("platform: a connection carries frames of any size both ways, and tells once that it was closed")
{
    const auto platform = makeHeadlessPlatform();
    constexpr std::size_t Large = 8 << 20;
    const LocalServer server([](const Caller& peer) {
        const auto frame = peer.receive("", Large + 5);
        peer.send("in ");
        peer.send(frame.substr(Large));
    });
    Heard heard;
    const auto connection = platform->network().connect({"127.0.0.1", server.port, Encryption::None}, heard.reports());
    CHECK(heard.opened == 0); // never inside the call that asked
    REQUIRE(platform->waitFor([&] { return heard.opened == 1; }));
    connection->send(std::string(Large, 'x'));
    connection->send("parts");
    REQUIRE(platform->waitFor([&] { return heard.closed > 0; }));
    platform->loop().turn();
    CHECK(heard.bytes == "in parts");
    CHECK(heard.closed == 1);
    CHECK(heard.refused == 0);
}

TEST_CASE("platform: a refused connection and an unknown host are told")
{
    const auto platform = makeHeadlessPlatform();
    for (const auto* host : {"127.0.0.1", "no host"}) {
        Heard heard;
        const auto connection = platform->network().connect({host, 1, Encryption::None}, heard.reports());
        REQUIRE(platform->waitFor([&] { return heard.refused > 0; }));
        connection->send("nobody listens");
        platform->loop().turn();
        CHECK(heard.opened + heard.closed == 0);
    }
}

TEST_CASE("platform: a dropped connection still sends its last word, and reports nothing more")
{
    const auto platform = makeHeadlessPlatform();
    std::string lastWord;
    {
        const LocalServer server([&](const Caller& peer) {
            peer.send("hello");
            lastWord = peer.receive("");
        });
        Heard heard;
        std::unique_ptr<Connection> connection;
        auto reports = heard.reports();
        reports.received = [&](std::string_view) {
            connection->send("bye");
            connection.reset();
        };
        connection = platform->network().connect({"127.0.0.1", server.port, Encryption::None}, std::move(reports));
        REQUIRE(platform->waitFor([&] { return !connection; }));
        platform->loop().turn();
        CHECK(heard.closed == 0);
    }
    CHECK(lastWord == "bye");
}

TEST_CASE("platform: a server that does not encrypt gets no byte of what was to be encrypted")
{
    const auto platform = makeHeadlessPlatform();
    std::string received;
    {
        const LocalServer server([&](const Caller& peer) {
            peer.send("hello");
            received = peer.receive("");
        });
        Heard heard;
        const auto connection = platform->network().connect({"127.0.0.1", server.port}, heard.reports());
        connection->send("password");
        REQUIRE(platform->waitFor([&] { return heard.refused > 0; }));
        platform->loop().turn();
        CHECK(heard.opened + heard.closed == 0);
    }
    CHECK(!received.empty());
    CHECK(received.find("password") == received.npos);
}
