#include "services/analytics/client_actions.h"
#include "services/fake_device.h"
#include "services/fake_http.h"
#include "services/rest/page_records.h"
#include "services/rest/rest_client.h"
#include "services/rest/rest_values.h"
#include "services/rest/store_records.h"
#include "services/rest/text_service.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

namespace {
template <class Record> Json written(const Record& record)
{
    Json json;
    writeJson(json, record);
    return json;
}

struct Rest {
    FakeHttp http;
    TestClock clock;
    AppInfo app;
    Lifetime owner;
    RestClient client{http, clock};
    Rest() { client.setServer("http", "host", "80", "static token=="); }

    void login()
    {
        client.create<LoginReply>(LoginRequest{"me@x", "password 1", "Nolvar_User"}, owner, [this](const auto& result) {
            REQUIRE(result);
            client.begin(*result);
        });
        http.answer(
            200, R"({"applicationToken": {"encryptedToken": "app token", "timeToLive": 5000}, "loginUser": {"userId": 5000000000,
            "permissions": ["CanGaffeVideoPoker", null], "wallets": [{}], "email": null}, "accountSessionId": {"value": "session id"}})");
    }
};
}

TEST_CASE("services: a login over REST brings the session, and its token travels until it ends")
{
    Rest rest;
    rest.login();
    CHECK(rest.http.last().url
        == "http://host:80/accountService/v2/login?X_ApplicationToken=static%20token%3D%3D&X_Accept=application%2Fjson");
    CHECK(rest.http.last().method == "POST");
    const auto& session = rest.client.session();
    CHECK(session.user.userId == 5000000000);
    CHECK(session.user.permissions == std::vector<std::string>{"CanGaffeVideoPoker"});
    CHECK(session.id == "session id");

    RouterReply router;
    const auto ask = [&] {
        rest.client.find<RouterReply>(RouterQuestion{3, session.user.userId}, rest.owner, [&](auto result) { router = *result; });
        return rest.http.last().url;
    };
    CHECK(ask()
        == "http://host:80/routerService/v1/gameserver/"
           "3?accountId=5000000000&X_ApplicationToken=app%20token&X_Accept=application%2Fjson");
    CHECK(rest.http.last().method == "GET");
    rest.http.answer(200, R"({"host": "127.0.0.1", "more": [1]})");
    CHECK(router.host == "127.0.0.1");
    rest.clock.time += 5000;
    CHECK(ask().find("X_ApplicationToken=static%20token") != std::string::npos);
}

TEST_CASE("services: a token lasts as long as it was told, whatever the player does to his clock; a refused one is renewed once")
{
    Rest rest;
    rest.login();
    rest.clock.setAhead = 3'600'000;
    CHECK(rest.client.applicationTokenLeft() == 5000);

    std::vector<std::string> answers;
    const auto ask = [&] {
        rest.client.find<RouterReply>(RouterQuestion{3, 5}, rest.owner, [&](const auto& reply) {
            answers.push_back(reply ? reply->host : reply.isRefused() ? "refused" : "failed");
        });
    };
    std::vector<std::function<void()>> renewals;
    rest.client.setRenewal([&](auto done) { renewals.push_back(std::move(done)); });
    ask();
    rest.http.answer(401);
    REQUIRE(renewals.size() == 1);
    CHECK(answers.empty());
    rest.client.setApplicationToken("next token", 5000);
    renewals[0]();
    CHECK(rest.http.last().url.find("X_ApplicationToken=next%20token") != std::string::npos);
    rest.http.answer(200, R"({"host": "found"})");
    const ExpectedLog failed("failed: ");
    for (int i = 0; i < 2; ++i) {
        ask();
        rest.http.answer(401);
        renewals.back()();
        rest.http.answer(401, R"({"message": "Wrong password, or an old token"})");
        rest.clock.time += 5000; // The token ends, and no other one comes.
    }
    CHECK(answers == std::vector<std::string>{"found", "refused", "failed"});
    CHECK(renewals.size() == 3);
}

TEST_CASE("services: every REST call ends in one answer, and no secret gets into it or into the log")
{
    Rest rest;
    rest.login();
    const std::string deep(100000, '['), longWord(175, 'e');
    const struct {
        int status;
        std::string body, message;
        bool isRefused = false;
    } cases[]{
        {409, R"({"message": "E-mail taken", "details": ["a", "b"]})", "E-mail taken (a, b)", true},
        {404, R"({"message": "Nobody"})", "Nobody", true},
        {423, R"({"error": "locked"})", R"(unknown error:{"error":"locked"})"},
        {410, R"({"message": "Gone"})", "Gone", true},
        {404, R"({"status": 404, "message": ""})", R"(unknown error:{"message":"***","status":404})"},
        {429, R"({"message": "Later"})", "Later"},
        {404, "404 page not found", "unknown error:404 page not found"},
        {404, "", "unknown error:{}"},
        {410, "<p>moved", "unknown error:<p>moved"},
        {500, R"({"encryptedToken": "tok", "x": {"password": "tok"}})",
            R"(unknown error:{"encryptedToken":"***","x":{"password":"***"}})"},
        {500, R"({"encryptedToken": "tok)", "unknown error:unreadable JSON"},
        {500, "<p>GET /?X_ApplicationToken=app token", "unknown error:<p>GET /?X_ApplicationToken=***"},
        {500, longWord + "?X_ApplicationToken=app token", "unknown error:" + longWord + "?X_ApplicationToken=***"},
        {401, "Credentials are required to access this resource.",
            "unknown error:Credentials are required to access this resource."},
        {0, "", "no answer: no connection"},
        {200, "<html>", "could not parse server response: <html>"},
        {200, R"({"encryptedToken": "tok)", "could not parse server response: unreadable JSON"},
        {200, deep, "could not parse server response: unreadable JSON"},
        {500, deep + std::string(100000, ']'), ""},
    };
    LoggedLines log;
    for (const auto& [status, body, message, isRefused] : cases) {
        const ExpectedLog failed("failed: ");
        std::vector<std::string> errors;
        bool wasRefused = false;
        rest.client.update(PasswordChange{7, "old password", "new password"}, rest.owner, [&](const auto& result) {
            CHECK(!result);
            errors.push_back(result.error());
            wasRefused = result.isRefused();
        });
        rest.http.answer(status, body, "no connection");
        REQUIRE(errors.size() == 1);
        CHECK(wasRefused == isRefused);
        if (!message.empty())
            CHECK(errors[0] == message);
    }
    CHECK(rest.http.last().url.starts_with("http://host:80/accountService/v1/accounts/7/external/1/passwords?"));
    CHECK(rest.http.last().headers[1] == std::pair<std::string, std::string>("X-HTTP-Method-Override", "PUT"));
    CHECK(rest.http.last().body == R"({"currentPassword":"old password","newPassword":"new password"})");
    for (const auto* secret : {"tok\"", "app token", "static token", "session id", "old password", "new password"})
        CHECK_MESSAGE(!log.contain(secret), secret);
}

TEST_CASE("services: the log tells which call it was, and nothing of the player")
{
    Rest rest;
    rest.login();
    const LoggedLines log;
    const auto answer = [](const auto&) {};
    rest.client.create(NewAccount{.emailAddress = "ann@home", .firstName = "Ann", .lastName = "Smith"}, rest.owner, answer);
    rest.client.create(PromoCode{.promoCode = "LUCKY", .accountId = 5000000000, .applicationId = 3}, rest.owner, answer);
    rest.client.create(Invitation{5000000000, {"friend"}, 3}, rest.owner, answer);
    rest.client.create(GiftCardRequest{.userId = 5000000000, .country = "US"}, rest.owner, answer);
    CHECK(log.contain(R"(redeemPromoCodes {"accountId":"***","applicationId":3,"promoCode":"***"})"));
    CHECK(log.contain(R"(/giftcard/*** {"casinoSessionId":)"));
    CHECK(log.contain(R"("country":"US")"));
    for (const auto* secret : {"ann@home", "Ann", "Smith", "LUCKY", "5000000000", "friend\""})
        CHECK_MESSAGE(!log.contain(secret), secret);
}

TEST_CASE("services: records are read as far as they make sense")
{
    LoginReply reply;
    readJson(
        Json::parse(
            R"({"applicationToken": null, "loginToken": 7, "loginUser": {"userId": 1e300, "displayName": 5, "permissions": "no"},
        "accountSessionId": {"value": null}})"),
        reply);
    CHECK(reply.loginUser.userId == 0);
    CHECK(reply.loginUser.displayName == "5");
    CHECK(written(GuestUpgrade{.userId = 1, .firstName = "A"}).dump()
        == R"({"countryCode":null,"dob":null,"email":"","extId":"","extName":null,"firstName":"A","languageCode":null,"lastName":"","password":"","timezoneOffset":null})");
    CHECK(!written(LoginRequest{}).contains("clientSessionId"));
}

TEST_CASE("services: the store's records")
{
    Rest rest;
    Catalogue catalogue;
    const StoreCustomer customer{7, "Android", "US", "en", "USD", PAYMENT_PROVIDER_ID};
    rest.client.find<Catalogue>(CatalogueQuestion{3, customer, "s"}, rest.owner, [&](auto result) { catalogue = *result; });
    CHECK(rest.http.last().url.starts_with(
        "http://host:80/storeService/v1/store/3?userId=7&platform=Android&country=US&language=en&currency=USD"
        "&paymentProvider=4&clientAppId=2&casinoSessionId=s&X_"));
    rest.http.answer(200,
        R"({"theme": {"topBanner": {"value": "art"}}, "items": [{"uuid": {"value": "u"}, "price": 4.99, "count": 1e6}, {}]})");
    REQUIRE(catalogue.items.size() == 2);
    CHECK(catalogue.theme.topBanner.value == "art");
    CHECK(catalogue.items[0].price == 4.99);
    CHECK(catalogue.items[0].count == 1000000);

    std::vector<std::string> ticker;
    rest.client.find<std::vector<std::string>>(TickerQuestion{"en", 3}, rest.owner, [&](auto result) { ticker = *result; });
    rest.http.answer(200, R"(["a", "b"])");
    CHECK(ticker == std::vector<std::string>{"a", "b"});
    CHECK(BannerQuestion{"On/Open", 3, {}, {}}.path() == "/contentService/v1/events/On%2FOpen/app/3");
    CHECK(!written(PromoCode{"code", 7, 3, {}}).contains("casinoSessionId"));
}

TEST_CASE("services: what the client tells of itself")
{
    TestClock clock;
    const struct {
        int offset;
        const char* text;
    } cases[]{{120, "+02:00"}, {-300, "-05:00"}, {0, "-00:00"}, {330, "+05:00"}, {-210, "-03:00"}};
    for (const auto& [offset, text] : cases) {
        clock.offset = offset;
        CHECK(timezoneOffset(clock) == text);
    }
    CHECK(written(analyticsData({}, FakeDevice())).dump()
        == R"({"applicationId":3,"browser":null,"clientApplicationId":2,"device":"tablet","operatingSystem":"Test","originId":7,"platformVersion":"1","playVersion":"1.2.0","referralId":null,"userIp":"1.2.3.4"})");
}

TEST_CASE("services: actions of the player are told to the logging service")
{
    Rest rest;
    ClientActions actions(rest.client, rest.app);
    actions.log(ClientAction::ClickCashOut);
    CHECK(rest.http.last().body == R"({"actionCode":380,"applicationId":3})");
    rest.http.answer(200, "");
    rest.login();
    actions.log(ClientAction::GameLoad, 3);
    CHECK(rest.http.last().body == R"({"accountSessionId":{"value":"session id"},"actionCode":80,"applicationId":3,"gameId":3})");
}

TEST_CASE("services: texts come in the player's language")
{
    Rest rest;
    const Languages languages(rest.app, "zh", {{.code = "zh"}});
    Texts texts;
    std::string done;
    const auto load = [&] {
        loadTexts(rest.client, rest.app, languages, texts, rest.owner, [&](bool success) { done += success ? "y" : "n"; });
    };
    load();
    CHECK(rest.http.last().body.ends_with(
        R"("languages":["zh"],"nodes":[["com","kvb.com"],["kvb","kvb.vp"],["com.Store","kvb.com.Tickers"],["com.Popups"],)"
        R"(["kvb.com.Popups"],["com.Promos"],["kvb.com.Promos"],["kvb.com.Games"],["mob","mob.com","mob.vp","mob.kvb"],["vp","vp.com"],["vp.com.Popups"]]})"));
    rest.http.answer(200, R"({"Buttons.OK": "好", "Odd": 5})");
    CHECK(texts.get("Buttons.OK") == "好");
    CHECK(texts.language() == "zh");
    const ExpectedLog refused("Error loading localized content");
    for (const auto* nothing : {"[]", "{}", ""}) {
        load();
        rest.http.answer(200, nothing);
    }
    CHECK(done == "ynnn");
}
