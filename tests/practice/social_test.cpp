#include "running.h"
#include <doctest/doctest.h>

using nlohmann::json;

TEST_CASE("practice: members of the social network share pictures and news, until their tokens expire")
{
    RunningServer server;
    const auto newToken = [&] {
        const auto answer = server.web("POST", "/me/session", {{"member", "100020003000400050"}}).second;
        CHECK(answer["userID"] == "100020003000400050");
        return answer["accessToken"].get<std::string>();
    };
    const auto enter = [&](const std::string& token, const std::string& member = "100020003000400050") {
        const json login{{"identifier", member}, {"context", token}, {"loginType", "Facebook_Token"}};
        return server.web("POST", "/accountService/v2/login", login).first;
    };
    const auto first = newToken();
    CHECK(enter(first) == 200);
    for (const auto& [token, member] : {std::pair{first, "another"}, {"x" + first, "100020003000400050"}, {"", ""}, {":", ""}})
        CHECK(enter(token, member) == 401);

    const auto png = std::string("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\2\xf8\0\0\3\0\r\n--", 28) + std::string(100'000, '-');
    const auto send = [&](const std::string& token, const std::string& type, const std::string& picture) {
        std::string form;
        for (const auto& [name, value] :
            {std::pair<std::string, std::string>{"access_token", token}, {"message", "Größe"}, {"fileName", "FILE"}})
            form += "--a b\r\nContent-Disposition: form-data; name=\"" + name + "\"\r\n\r\n" + value + "\r\n";
        form += "--a b\r\nContent-Disposition: form-data; name=\"source\"; filename=\"FILE\"\r\nContent-Type: " + type
            + "\r\n\r\n";
        return server.call("POST", "/me/photos", form + picture + "\r\n--a b--\r\n", "", "multipart/form-data; boundary=\"a b\"")
            .first;
    };
    CHECK(send(first, "image/png", png) == 200);
    CHECK(send(first, "image/png", "") == 400);
    CHECK(send(first, "text/html", png) == 400);
    CHECK(send("invented", "image/png", png) == 401);
    CHECK(server.call("POST", "/me/photos", "--a\r\n", "", "multipart/form-data; boundary=a").first == 400);
    CHECK(server.web("POST", "/me/feed", {{"access_token", first}, {"name", "LEVEL 2"}}).first == 200);
    const auto shared = server.turnSwitch("social", json::object())["shared"];
    REQUIRE(shared.size() == 2);
    CHECK(shared[0]
        == json{{"member", "100020003000400050"}, {"message", "Größe"}, {"width", 760}, {"height", 768}, {"bytes", png.size()}});
    CHECK(shared[1]["name"] == "LEVEL 2");

    server.turnSwitch("social", {{"expire", true}, {"life", 60}});
    CHECK(enter(first) == 401);
    CHECK(send(first, "image/png", png) == 401);
    const auto second = newToken();
    CHECK(enter(second) == 200);
    server.moveClock(60'000);
    CHECK(enter(second) == 401);
}

TEST_CASE("practice: the token of a log-in logs in again, as often as it takes, until it expires")
{
    RunningServer server;
    server.newAccount("ann@test");
    const auto reply = server.login("ann@test");
    const auto enter = [&](const std::string& name) {
        const json login{{"identifier", name}, {"context", reply["loginToken"]["encryptedToken"]}, {"loginType", "Nolvar_Token"}};
        return server.web("POST", "/accountService/v2/login", login).first;
    };
    CHECK(enter("ann@test") == 200);
    CHECK(enter("ann@test") == 200);
    server.newAccount("tom@test");
    CHECK(enter("tom@test") == 401);
    server.moveClock(reply["loginToken"]["timeToLive"]);
    CHECK(enter("ann@test") == 401);
}

TEST_CASE("practice: a friend whom a player has invited in the network's page joins soon, and brings him credits once")
{
    RunningServer server;
    Client client(server, "guest");
    const std::string token = server.login("guest")["applicationToken"]["encryptedToken"];
    const auto invite = [&] {
        const json invitation{{"accountId", client.user}, {"friendsExternalId", {"Eva"}}};
        CHECK(server.web("POST", "/promotionService/v1/inviteFriends", invitation, token).first == 200);
        server.moveClock(60'000);
    };
    invite();
    const auto bonus = client.event<NotificationEvent>();
    REQUIRE(bonus);
    CHECK(bonus->reward()->credits == 100'000);
    invite();
    CHECK_FALSE(client.event<NotificationEvent>());

    std::string last;
    for (const std::string member : {"ben", "ann"})
        last = server
                   .web("POST", "/accountService/v2/login",
                       {{"identifier", member}, {"context", "practice:" + member}, {"loginType", "Facebook_Token"}})
                   .second["applicationToken"]["encryptedToken"];
    Client ann(server);
    const auto friends = decode<AuthenticationSuccessfulEvent>(decode<EventEnvelope>(ann.login(last))->payload)->player->friends;
    for (const std::string name : {"Eva", "Player ben"})
        CHECK(std::ranges::count(friends, name, &PlayerRecord::displayName) == 1);
}
