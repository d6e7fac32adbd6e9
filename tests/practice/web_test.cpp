#include "core/numbers.h"
#include "core/text.h"
#include "messages/casino/events.h"
#include "messages/poker/messages.h"
#include "practice/accounts.h"
#include "practice/secrets.h"
#include "practice/server_parts.h"
#include "practice/store/rows.h"
#include "running.h"
#include <doctest/doctest.h>
#include <filesystem>
#include <fstream>
#include <set>
#include <sqlite3.h>
#include <sstream>

using nlohmann::json;

TEST_CASE("practice: a guest's account becomes a branded one, and keeps everything else")
{
    RunningServer server;
    const auto user = server.newAccount("device");
    CHECK(server.newAccount("device") == 0); // it exists
    CHECK(server.newAccount(std::string(2000, 'd')) == 0); // nobody has so long a name
    const auto login = server.login("device");
    const std::string token = login["applicationToken"]["encryptedToken"];
    const auto account = "/accountService/v1/accounts/" + std::to_string(user) + "/external/1/";
    const json upgrade{
        {"firstName", "Ann"}, {"lastName", nullptr}, {"email", "ann@test"}, {"password", "one"}, {"extId", "ann@test"}};

    server.newAccount("other");
    const std::string stranger = server.login("other")["applicationToken"]["encryptedToken"];
    CHECK(server.web("PUT", account + "0", upgrade, stranger).first == 403);
    CHECK(server.web("PUT", account + "0", upgrade).first == 401); // the static token
    for (const std::string address : {"ann@", "@test", "ann"}) {
        auto mistyped = upgrade;
        mistyped["extId"] = address;
        CHECK(server.web("PUT", account + "0", mistyped, token).first == 400);
    }
    for (int i = 0; i < 2; ++i) // its answer may have been lost
        CHECK(server.web("PUT", account + "0", upgrade, token).second["userId"] == user);

    const auto enter = [&](const std::string& name, const std::string& password) {
        const auto [status, reply] = server.web(
            "POST", "/accountService/v2/login", {{"identifier", name}, {"context", password}, {"loginType", "Nolvar_User"}});
        return status == 200 ? reply["loginUser"]["userId"].get<std::int64_t>() : -status;
    };
    CHECK(enter("ann@test", "one") == user);
    CHECK(enter("device", "device") == -401);
    CHECK(server.web("PUT", account + "passwords", {{"currentPassword", "no"}, {"newPassword", "two"}}, token).first == 403);
    CHECK(server.web("PUT", account + "passwords", {{"currentPassword", "one"}, {"newPassword", "two"}}, token).first == 200);
    CHECK(enter("ann@test", "one") == -401);
    CHECK(enter("ann@test", "two") == user);

    // Who has a name is no guest, even if his address is his password.
    json tom{{"accountTypeId", 1}, {"externalId", "tom@test"}, {"emailAddress", "tom@test"}, {"externalPassword", "tom@test"},
        {"firstName", "Tom"}};
    server.web("POST", "/accountService/v1/accounts", tom);
    CHECK(server.login("tom@test")["loginUser"]["email"] == "tom@test");
    tom["externalId"] = "tom@";
    CHECK(server.web("POST", "/accountService/v1/accounts", tom).first == 400);
}

TEST_CASE("practice: a paid package is credited once, and only to the player who was offered it")
{
    RunningServer server;
    Client client(server, "guest");
    const std::string token = server.login("guest")["applicationToken"]["encryptedToken"], buyer(32, 'b');
    const auto user = std::to_string(client.user);
    const auto items = server.web("GET", "/storeService/v1/store/3?userId=" + user, {}, token).second["items"];
    const auto shop = [&](const std::string& action, json body) {
        body.emplace("buyer", buyer);
        return server.web("POST", "/billingService/v1/" + action, body);
    };
    const auto order = [&](const json& purchase, const std::string& offer) {
        json body = purchase;
        body["packageToken"] = offer;
        return server.web("POST", "/storeService/v1/orders/" + user + "/4", body, token).second;
    };

    const json small{{"product", "credits_startervpkvb"}, {"purchaseRequest", "mine"}};
    const auto purchase = shop("buy", small).second["purchases"][0];
    CHECK(purchase["purchaseRequest"] == "mine");
    CHECK(shop("buy", small).first == 409);
    CHECK(shop("purchases", {}).second["purchases"] == json::array({purchase}));
    CHECK(shop("purchases", {{"buyer", std::string(32, 'x')}}).second["purchases"].empty());
    CHECK(shop("consume", {{"buyer", std::string(32, 'x')}, {"orderNumber", purchase["orderNumber"]}}).first == 404);

    auto forged = purchase;
    forged["receipt"] = purchase["receipt"].get<std::string>() + " ";
    CHECK(order(forged, items[3]["purchaseToken"])["paymentStatus"] == "INVALID_RECIEPT");
    for (const auto& offer : {json("invented"), items[0]["purchaseToken"]}) // the latter of a dearer one
        CHECK(order(purchase, offer)["paymentStatus"] == "INVALID_TOKEN");
    server.turnSwitch("payment", {{"status", "PENDING"}});
    CHECK(order(purchase, items[3]["purchaseToken"])["paymentStatus"] == "PENDING");
    const auto first = order(purchase, items[3]["purchaseToken"]);
    CHECK(first["paymentStatus"] == "APPROVED");
    CHECK(order(purchase, items[3]["purchaseToken"]) == first);
    client.reconnect(server);
    CHECK(client.welcome.credits == 100'000 + items[3]["count"].get<std::int64_t>());
    CHECK(client.welcome.notifications.size() == 1);

    CHECK(shop("purchases", {{"givenUp", {"mine", "late"}}}).second["purchases"].size() == 1);
    CHECK(shop("buy", {{"product", "credits_regularvpkvb"}, {"purchaseRequest", "late"}}).first == 409);

    CHECK(shop("consume", {{"orderNumber", purchase["orderNumber"]}}).first == 200);
    CHECK(shop("purchases", {}).second["purchases"].empty());
    const auto second = shop("buy", small).second["purchases"][0];
    server.moveClock(600'000);
    CHECK(shop("purchases", {}).second["purchases"].size() == 1); // he may still come for his credits
    CHECK(order(second, "invented")["paymentStatus"] == "INVALID_TOKEN");
    server.moveClock(600'000);
    CHECK(shop("purchases", {}).second["purchases"].empty());
    CHECK(order(second, items[3]["purchaseToken"])["paymentStatus"] == "CANCELLED");
    server.turnSwitch("payment", {{"status", "DECLINED"}}); // for the next new order
    CHECK(order(purchase, items[3]["purchaseToken"]) == first);
    CHECK(shop("buy", small).first == 200);
}

TEST_CASE("practice: with --sale there is one on every day, and a banner says so")
{
    RunningServer server;
    server.settings.hasSale = practice::readArguments({"--sale"}).hasSale;
    server.restartServer();
    server.moveClock(30 * 24 * 3600'000LL);
    const auto user = std::to_string(server.newAccount("guest"));
    const std::string token = server.login("guest")["applicationToken"]["encryptedToken"];
    const auto get = [&](const std::string& path) { return server.web("GET", path + "?userId=" + user, {}, token).second; };
    CHECK(get("/storeService/v1/store/3/saleStatus")["sale"] == true);
    CHECK(get("/contentService/v1/events/OnStoreOpen/app/3")["screen"]["items"].size() == 6);
}

TEST_CASE("practice: files come only out of their folder, and what is missing is no success")
{
    RunningServer server;
    const auto& folder = server.folder.path;
    std::filesystem::create_directory(folder / "files");
    std::ofstream(folder / "files/art.txt") << "art";
    std::ofstream(folder / "practice-secret") << "secret";
    server.settings.files = folder / "files";
    server.settings.page = folder / "page"; // none is built there
    server.restartServer();
    CHECK(server.web("GET", "/art.txt?v=7").second == "art");
    const auto tooLong = "/" + std::string(300, 'a');
    for (const auto* const path :
        {"/none.txt", "/../practice-secret", "/%2e%2e/practice-secret", "//etc/passwd", "/", "", "*art.txt", tooLong.c_str()})
        CHECK(server.web("GET", path).first == 404);
}

TEST_CASE("practice: whoever asks is sent to the host at which he has asked")
{
    RunningServer server; // whose address is a number
    const auto port = std::to_string(server.settings.web.port);
    const auto settings = server.web("GET", "/3/2/Android/1_2_0.json?v=0.1").second["settings"];
    CHECK(settings["baseUrl"] == "http://localhost:" + port + "/");
    CHECK(settings["webserviceHost"] == "localhost");
    CHECK(settings["webservicePort"] == port);
    const auto user = server.newAccount("ann");
    const std::string token = server.login("ann")["applicationToken"]["encryptedToken"];
    CHECK(server.web("GET", "/routerService/v1/gameserver/3?userId=" + std::to_string(user), {}, token).second["host"]
        == "localhost");
}

TEST_CASE("practice: the server can end while an answer is still due")
{
    RunningServer server;
    server.turnSwitch("rest", {{"path", "/late"}, {"delay", 60'000}});
    server.settings.game = server.settings.web; // a Client connects to this address
    Client browser(server);
    browser.sendBytes("GET /late HTTP/1.1\r\nHost: test\r\n\r\n");
    server.web("GET", "/other"); // by now the first has been read
    server.server.reset();
    CHECK(browser.receiveBytes(1).empty());
}

TEST_CASE("practice: the data file is its owner's, and whoever reads it can enter no session")
{
    RunningServer server;
    Client client(server, "guest");
    const std::string session = server.login("guest")["accountSessionId"]["value"];
    std::size_t size = 0;
    for (const auto* const ending : {"", "-wal"}) {
        const auto path = server.settings.dataFile + ending;
        CHECK((std::filesystem::status(path).permissions() & std::filesystem::perms::mask) == std::filesystem::perms(0600));
        std::ostringstream content;
        content << std::ifstream(path, std::ios::binary).rdbuf();
        CHECK(content.str().find(client.session) == std::string::npos);
        CHECK(content.str().find(session) == std::string::npos);
        size += content.str().size();
    }
    CHECK(size > 10'000);
}

TEST_CASE("practice: what is no data file of the server is refused, and stays as it is")
{
    const TemporaryFolder folder;
    const auto refusal = [](const std::string& path) {
        try {
            practice::Database data(path);
            return std::string();
        } catch (const std::runtime_error& refused) {
            return std::string(refused.what()).substr(path.size());
        }
    };
    const auto rightsOf = [](const std::string& path) { return std::filesystem::status(path).permissions(); };
    const std::string letter = folder.path / "a letter? #1", other = folder.path / "other.sqlite",
                      own = folder.path / "own.sqlite";
    std::ofstream(letter) << std::string(5000, 'x');
    sqlite3* file = nullptr;
    REQUIRE(sqlite3_open(other.c_str(), &file) == SQLITE_OK);
    REQUIRE(sqlite3_exec(file, "CREATE TABLE accounts (name)", nullptr, nullptr, nullptr) == SQLITE_OK);
    sqlite3_close(file);
    for (const auto& path : {folder.path.string(), letter, other}) {
        std::filesystem::permissions(path, std::filesystem::perms(0755));
        CHECK(refusal(path) == " is there already, and no data file of this server");
        CHECK(rightsOf(path) == std::filesystem::perms(0755));
    }
    practice::Database data(own);
    CHECK(refusal(own) == " is in use: another program runs with it, perhaps a second practice server");
    data.run("CREATE TABLE accounts (identifier)");
    {
        const FullDisk full(std::filesystem::file_size(own));
        CHECK_THROWS(data.run("PRAGMA wal_checkpoint")); // from now on, the file is whole only with its log
    }
    CHECK(refusal(own) == " is in use: another program runs with it, perhaps a second practice server");
}

TEST_CASE("practice: a data file of an older server gets the columns that it lacks")
{
    RunningServer server;
    practice::Database data(server.settings.dataFile + "-old");
    data.run("CREATE TABLE standings (user, game, experience, PRIMARY KEY (user, game))");
    data.run("INSERT INTO standings VALUES (1, 2, 300)");
    data.makeTable<practice::Standing>();
    auto standing = *data.one<practice::Standing>("user = 1");
    CHECK(standing.experience == 300);
    CHECK(standing.isNew); // the default
    standing.isNew = false;
    data.save(standing);
    CHECK(!data.one<practice::Standing>("user = 1")->isNew);
}

TEST_CASE("practice: a password that an older server has kept is still known, and no other")
{
    const std::string kept = "00112233445566778899aabbccddeeff"
                             "e20c15616aece5885789889a0c1860e296741d5519c6d0f5970e977c75781f04";
    const auto cost = practice::ServerSettings().passwordCost;
    CHECK(practice::isPassword("one", kept, cost));
    CHECK(!practice::isPassword("two", kept, cost));
}

TEST_CASE("practice: where an older server has made two accounts of one address, each stays open")
{
    RunningServer server;
    server.server.reset();
    const std::vector<std::string> names{"ANN@test", "Ann@test", "ann@test"};
    {
        practice::Database data(server.settings.dataFile);
        practice::Accounts accounts(data, server.clock, server.settings);
        for (const auto& name : names) {
            practice::Account account;
            account.type = practice::Branded;
            account.identifier = account.email = name;
            account.firstName = "Ann";
            accounts.create(account, name);
        }
    }
    server.restartServer();
    for (const auto& name : names) {
        CHECK(server.login(name)["loginUser"]["email"] == name);
        const json withBlank{{"identifier", name + " "}, {"context", name}, {"loginType", "Nolvar_User"}};
        CHECK(server.web("POST", "/accountService/v2/login", withBlank).second["loginUser"]["email"] == name);
    }
}

TEST_CASE("practice: in the social network everybody finds friends, with faces and with a level in each game, and news")
{
    RunningServer server;
    server.server.reset();
    {
        practice::Database data(server.settings.dataFile);
        practice::Account endless; // an older server has taken this name
        endless.type = practice::Social;
        endless.identifier = endless.lastName = std::string(2000, 'x');
        endless.firstName = "Player";
        practice::Accounts(data, server.clock, server.settings).create(endless, "");
    }
    server.restartServer();
    std::string token; // of the last one
    for (const std::string member : {"eva", "karim", "ann"})
        token = server
                    .web("POST", "/accountService/v2/login",
                        {{"identifier", member}, {"context", "practice:" + member}, {"loginType", "Facebook_Token"}})
                    .second["applicationToken"]["encryptedToken"];
    Client client(server);
    const auto event = decode<EventEnvelope>(client.login(token));
    const auto friends = decode<AuthenticationSuccessfulEvent>(event->payload)->player->friends;
    const auto inGame = client.ask(VPInitRequest{3}).casinoContext->friends;
    REQUIRE(friends.size() > 6); // more than fit side by side
    REQUIRE(inGame.size() == friends.size());
    std::set<std::string_view> names;
    for (std::size_t i = 0; i < friends.size(); ++i) {
        CHECK(names.insert(firstNameOf(friends[i].displayName)).second); // nobody could tell two of them apart
        CHECK(friends[i].displayName.size() < 1000);
        CHECK(inGame[i].userId == friends[i].userId);
        CHECK(inGame[i].online == friends[i].online);
        CHECK(inGame[i].gameLevel > 0);
    }
    const auto face
        = [&](const std::string& id) { return server.call("GET", "/v2.3/" + id + "/picture/" + id + ".jpg", "", ""); };
    CHECK(face("maria").first == 200);
    CHECK(face("maria") != face("lee"));
    CHECK(face("newcomer") == face("stranger"));
    const auto news = server.web("GET", "/tickerService/v1/localizedTickers?languages=de", {}, token).second;
    CHECK(news.size() > 2);
    CHECK(news.dump().find("{SPINS}") != std::string::npos);
    const auto maria = std::ranges::find(friends, "Maria", &PlayerRecord::displayName);
    const auto games = client.ask(PlayerCardRequest{maria->userId}).games;
    const auto best = std::ranges::max(games, {}, &PlayerCardGame::biggestWin).biggestWin;
    CHECK(news.dump().find(moneyText(best)) != std::string::npos); // the news tells of this win
}

TEST_CASE("practice: texts come with and without overlays")
{
    RunningServer server;
    const json body{{"nodes", json::array()}, {"languages", {"en"}}};
    auto withOverlays = body;
    withOverlays["overlays"] = json::array();
    const auto [status, texts] = server.web("POST", "/contentService/v1/strings", body);
    CHECK(status == 200);
    CHECK(texts.size() > 100);
    CHECK(server.web("POST", "/contentService/v2/strings", withOverlays).second == texts);
    CHECK(server.web("POST", "/contentService/v2/strings", body).first == 400);
}
