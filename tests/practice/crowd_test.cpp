// Nobody waits long for others, however many they are and whatever they send.
#include "practice/accounts.h"
#include "practice/network/network.h"
#include "practice/server_parts.h"
#include "practice/store/rows.h"
#include "running.h"
#include <doctest/doctest.h>
#include <sys/socket.h>
#include <unistd.h>

using nlohmann::json;

// What SQLite knows of a statement: the steps that all its runs have taken.
struct Statement {
    std::string sql;
    std::int64_t nstep = 0;
    ROW("sqlite_stmt", "sql", sql, nstep)
};

TEST_CASE("practice: where one row is wanted, thousands of others that fit are not read")
{
    RunningServer server;
    practice::Database data(server.settings.dataFile + "-other");
    data.makeTable<practice::Standing>();
    data.save(practice::Standing{.game = 1, .experience = 1});
    data.save(practice::Standing{.game = 2, .experience = std::numeric_limits<std::int64_t>::min()}); // abs() fails at this row
    CHECK(data.one<practice::Standing>("abs(experience) > 0")->game == 1);
}

TEST_CASE("practice: whoever logs in or buys is found at once, however many others there are")
{
    RunningServer running;
    running.server.reset();
    practice::ServerParts server(running.settings, running.clock);
    auto& accounts = server.casino.accounts;
    const practice::Database::Transaction transaction(server.data); // for all that follows, so that it is quick
    for (int i = 0; i < 1000; ++i) {
        const auto name = std::to_string(i);
        server.data.save(practice::Account{.user = 2000 + i, .type = practice::Branded, .identifier = name});
        server.data.save(practice::PlayerRow{.user = 2000 + i});
        server.data.save(practice::Order{i, 0, name, name});
    }
    const auto user = accounts.byIdentifier(practice::Branded, "500")->user;
    const auto token = accounts.makeToken(user);
    const auto ask = [&](const std::string& method, const std::string& path, const json& body) {
        json answer;
        server.web.handle({.method = method, .path = path, .query = {{"X_ApplicationToken", token}}, .body = body.dump()},
            [&](const practice::WebReply& reply) { answer = json::parse(reply.body); });
        return answer;
    };
    const auto store = "/storeService/v1/store/3", orders = "/storeService/v1/orders/";
    CHECK(ask("GET", store, json::object())["hasPurchased"] == false);
    auto purchase = ask("POST", "/billingService/v1/buy",
        {{"buyer", std::string(32, 'b')}, {"product", "credits_giftCardvpkvb"}})["purchases"][0];
    purchase["packageToken"] = ask("POST", store + ("/giftcard/" + std::to_string(user)), json::object())["purchaseToken"];
    CHECK(ask("POST", orders + std::to_string(user) + "/4", purchase)["paymentStatus"] == "APPROVED");
    for (const auto& statement : server.data.all<Statement>("sql LIKE '%FROM accounts%' OR sql LIKE '%FROM orders%'")) {
        CAPTURE(statement.sql);
        CHECK(statement.nstep < 1000);
    }
}

TEST_CASE("practice: a request that is nested too deep or too long is refused")
{
    RunningServer server;
    const auto statusOf = [&](const std::string& languages) {
        return server
            .call("POST", "/contentService/v1/strings", R"({"languages":)" + languages + "}", server.settings.staticToken)
            .first;
    };
    CHECK(statusOf(std::string(8000, '[') + std::string(8000, ']')) == 400);
    CHECK(statusOf("[" + std::string(20'000, ' ') + "\"en\"]") == 413);
    const auto statusOfMany = [&](std::size_t count) {
        const json purchases{{"buyer", std::string(32, 'b')}, {"givenUp", std::vector<std::string>(count, "x")}};
        return server.web("POST", "/billingService/v1/purchases", purchases).first;
    };
    CHECK(statusOfMany(500) == 200);
    CHECK(statusOfMany(501) == 400);
}

TEST_CASE("practice: between two checks of a password everybody else is served, and those who wait for one take turns")
{
    RunningServer running;
    running.server.reset();
    practice::ServerParts server(running.settings, running.clock);
    std::string served;
    std::int64_t duration = 30; // ms that each call takes
    const auto ask = [&](char name, const std::string& client, const std::string& path) {
        server.web.handle({.client = client, .method = "POST", .path = path}, [&, name](const auto&) {
            served += name;
            running.clock.time += duration;
        });
    };
    ask('1', "busy", "/accountService/v2/login");
    ask('2', "busy", "/accountService/v2/login");
    server.loop.turn();
    server.loop.turn();
    CHECK(served == "1");
    ask('3', "modest", "/loggingService/v1/clientActions");
    ask('4', "modest", "/accountService/v2/login");
    duration = 3600'000; // the server's machine sleeps meanwhile
    server.loop.turn();
    CHECK(served == "134");
    running.clock.time += 1000;
    server.loop.turn();
    CHECK(served == "1342");
}

TEST_CASE("practice: whoever asks once is heard between the many requests of another")
{
    struct Listener final : practice::GameLinkListener {
        void opened(std::shared_ptr<practice::GameLink>) override { }
        void received(practice::GameLink&, std::string_view bytes) override { hear(bytes); }
        void answeredPing(practice::GameLink&) override { }
        void closed(practice::GameLink&) override { }
        std::function<void(std::string_view)> hear;
    } listener;
    TestClock clock;
    Loop loop(clock);
    practice::ServerNetwork network(loop);
    const std::string many(5000, '\0');
    std::string heard;
    listener.hear = [&](std::string_view what) {
        heard += what;
        if (heard.size() == many.size() + 1)
            network.stop();
    };
    const practice::Address address{.port = network.listenForGames({}, listener)};
    const int busy = connectedSocket(address), modest = connectedSocket(address);
    CHECK(send(busy, many.data(), many.size(), 0) == static_cast<ssize_t>(many.size()));
    CHECK(send(modest, "\1", 1, 0) == 1);
    network.run();
    CHECK(heard.find('\1') < heard.rfind('\0'));
    close(busy);
    close(modest);
}
