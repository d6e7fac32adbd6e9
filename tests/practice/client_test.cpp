#include "link/client_link.h"
#include "platform/headless/headless.h"
#include "platform/native/tcp_network.h"
#include "running.h"
#include <doctest/doctest.h>

namespace {
// The client's half of the protocol, with a player who is logged in over real TCP.
class RemoteTable {
public:
    explicit RemoteTable(RunningServer& running)
        : m_running(running)
    {
        running.newAccount("player");
        const auto reply = running.login("player");
        std::optional<Result<>> result;
        link.connectionHandler.setServers({{running.settings.game.host, running.settings.game.port, Encryption::None}});
        link.connectionHandler.login(
            {.session = reply["accountSessionId"]["value"], .applicationToken = reply["applicationToken"]["encryptedToken"]},
            m_owner, [&](const Result<>& answer) { result = answer; });
        REQUIRE(m_platform->waitFor([&] { return result.has_value(); }));
        REQUIRE(*result);
    }

    template <class Request> typename Request::Reply ask(Request request)
    {
        std::optional<typename Request::Reply> reply;
        link.transactionHandler.send(std::move(request), m_owner, [&](const typename Request::Reply& answer) {
            reply = answer;
            creditsAtReply = link.model.player.credits();
        });
        REQUIRE(m_platform->waitFor([&] { return reply.has_value(); }));
        REQUIRE(reply->isSuccess);
        return *reply;
    }
    // What the server says to another device of the same player.
    std::int64_t balanceOfServer() { return Client(m_running, "player").welcome.credits; }

private:
    RunningServer& m_running;
    std::unique_ptr<HeadlessPlatform> m_platform = makeHeadlessPlatform();
    Lifetime m_owner;

public:
    ClientLink link{m_platform->loop(), m_platform->network()};
    std::int64_t creditsAtReply = 0;
};

enum class End { Lost, Collected, DoubledAndCollected };

End playHand(RemoteTable& table, int gameId)
{
    auto& player = table.link.model.player;
    const auto before = player.credits();
    const auto dealt = table.ask(VPDealRequest{gameId, 500, {}});
    CHECK(table.creditsAtReply == before - 500);
    CHECK(table.link.model.catalogue.byId(gameId)->incomplete().size() == 1);

    VPDrawRequest draw{.gameInstanceId = dealt.gameInstanceId, .hold = std::vector<int>{}, .casinoContext = VPDrawData{1}};
    if (dealt.casinoContext)
        draw.hold = dealt.casinoContext->autoHeld;
    const auto drawn = table.ask(draw);
    for (const int position : *draw.hold)
        CHECK(drawn.hand.at(position) == dealt.hand.at(position));
    if (drawn.creditsWon < 1)
        return End::Lost;

    const auto dealer = table.ask(VPDoubleUpDealRequest{dealt.gameInstanceId, {}});
    CHECK(dealer.id >= 0);
    const auto picked = table.ask(VPDoubleUpSelectRequest{dealt.gameInstanceId, 1});
    CHECK(picked.hand.size() == 4);
    if (picked.creditsWon < 1)
        return End::Lost;
    const auto collected = table.ask(VPCompleteGameRequest{dealt.gameInstanceId});
    CHECK(collected.creditsWon == picked.creditsWon);
    CHECK(table.creditsAtReply == collected.credits);
    return picked.wins ? End::DoubledAndCollected : End::Collected;
}
}

TEST_CASE("practice: the client plays every variant over TCP, and both ends agree on the balance after every hand")
{
    RunningServer running;
    RemoteTable table(running);
    auto& model = table.link.model;
    const auto variants = model.catalogue.byType(GameType::VideoPoker);
    CHECK(variants.size() == 8);
    CHECK(table.ask(VPListGamesRequest{false}).gameList.empty());
    for (const auto* variant : variants) {
        CAPTURE(variant->id);
        CHECK(table.ask(VPInitRequest{variant->id}).paylines.size() >= 9);
        bool hasLost = false, hasDoubled = false;
        for (int hands = 0; hands < 60 && !(hasLost && hasDoubled); ++hands) {
            const auto end = playHand(table, variant->id);
            hasLost |= end == End::Lost;
            hasDoubled |= end == End::DoubledAndCollected;
            CHECK(model.player.credits() == table.balanceOfServer());
            CHECK(variant->incomplete().empty());
        }
        CHECK(hasLost);
        CHECK(hasDoubled);
    }
    CHECK(model.player.playerExperience() > 0);
}

TEST_CASE("practice: a login travels encrypted, to the first address that proves who it is")
{
    RunningServer running;
    auto& settings = running.settings;
    settings.certificate = running.folder.path / "certificate";
    const auto make
        = "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:P-256 -nodes -subj /CN=practice -addext subjectAltName=IP:"
        + settings.game.host + " -keyout " + settings.certificate + " -out " + settings.certificate + " 2>&1";
    REQUIRE(std::system(make.c_str()) == 0);
    running.restartServer();
    running.newAccount("player");
    const auto reply = running.login("player");

    const auto platform = makeHeadlessPlatform();
    const ServerAddress server{settings.game.host, settings.game.port}, dead{settings.game.host, 1},
        plain{settings.web.host, settings.web.port};
    const struct {
        std::string trusted;
        std::vector<ServerAddress> servers;
        std::string result;
    } cases[]{
        {settings.certificate, {dead, plain, server}, ""},
        {settings.certificate, {dead, plain}, "ConnectionFailed"},
        {"", {server}, "ConnectionFailed"},
    };
    for (const auto& [trusted, servers, expected] : cases) {
        const Lifetime owner;
        TcpNetwork network(platform->loop(), trusted);
        ClientLink link(platform->loop(), network);
        link.connectionHandler.setServers(servers);
        std::optional<std::string> result;
        link.connectionHandler.login(
            {.session = reply["accountSessionId"]["value"], .applicationToken = reply["applicationToken"]["encryptedToken"]},
            owner, [&](const Result<>& answer) { result = answer.error(); });
        REQUIRE(platform->waitFor([&] { return result.has_value(); }));
        CHECK(*result == expected);
    }
}
