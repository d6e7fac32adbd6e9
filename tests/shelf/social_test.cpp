#include "platform/headless/headless.h"
#include "shelf/social/facebook_dialogs.h"
#include "shelf/social/facebook_functions.h"
#include "shelf/social/facebook_permissions.h"
#include "testing/logged.h"
#include <cstdlib>
#include <ctime>
#include <doctest/doctest.h>

TEST_CASE("shelf: a closed set of people stays as it is, and what is made of it is open")
{
    FacebookUsers closed({"1", "2"}, true);
    {
        ExpectedLog refused("closed instance");
        closed.addUser("3");
    }
    auto open = closed.mergeWith(FacebookUsers::of(std::vector<SimpleFacebookUser>{{"2", "Ann"}, {"3", "Bob"}}));
    open.addUser("3");
    open.removeUser("9");
    CHECK(closed.toArrayString() == "1,2");
    CHECK(open.toArrayString() == "1,2,3");
    CHECK(open.removeUsersFrom(closed).toArrayString() == "3");
}

TEST_CASE("shelf: permissions for an app's own actions carry its name")
{
    CHECK(FacebookUserOpenGraphPermissions::applicationActionsFor("poker") == "user_actions:poker");
    CHECK(FacebookFriendOpenGraphPermissions::applicationActionsFor("poker") == "friends_actions:poker");
}

TEST_CASE("shelf: times are read as the social network writes them")
{
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    constexpr std::int64_t Hour = 3'600'000, FirstOfMay = 1'335'830'400'000; // 2012, midnight UTC
    const struct {
        std::string text;
        std::optional<std::int64_t> time;
    } cases[]{
        {"60", 60'000},
        {"12/25/2012", 1'356'390'000'000},
        {"12/25", -2'178'057'600'000 - Hour}, // of 1900, since no year is named
        {"2012-05-01T10:00:00+0000", FirstOfMay + 10 * Hour},
        {"2012-05-01t10:00:00z", FirstOfMay + 10 * Hour},
        {"2012-05-01T10:00:00.250Z", FirstOfMay + 10 * Hour + 250},
        {"2012-05-01T10:00:00+02:00", FirstOfMay + 8 * Hour},
        {"2012-05-01 10:00:00-0030", FirstOfMay + 10 * Hour + Hour / 2},
        {"2012-05-01T10:00", FirstOfMay + 8 * Hour}, // summer time
        {"2012-02-30T10:00:00Z", {}},
        {"99999999999999999999", {}},
        {"yesterday", {}},
        {"", {}},
    };
    for (const auto& one : cases) {
        INFO(one.text);
        CHECK(FacebookDateUtil::stringToDate(one.text) == one.time);
    }
    CHECK(FacebookDateUtil::dateToUnix(FirstOfMay) == 1'335'830'400);
    unsetenv("TZ");
    tzset();
}

TEST_CASE("shelf: the page tells rates, friends and requests; what it leaves out is empty")
{
    const auto platform = makeHeadlessPlatform({.arguments = {"--hosted"}});
    JSBridge bridge(platform->hostPage(), platform->loop());
    auto& functions = platform->hostPage()->functions;
    functions["FacebookServices.UserInfo.getFriends"]
        = [](const std::string&) { return R"({"data":[{"id":"1","uid":17,"name":"Ann"},{"id":"2"}]})"; };
    functions["FacebookServices.AppRequest.getPending"] = [](const std::string&) {
        return R"({"data":[{"id":"8","application":{"namespace":"poker"},"from":{"name":"Bob"},"created_time":60}]})";
    };
    functions["FacebookServices.UserInfo.getCurrency"]
        = [](const std::string&) { return R"({"user_currency":"EUR","usd_exchange_inverse":"0.92","currency_offset":100})"; };
    Lifetime owner;
    std::optional<FacebookRates> rates;
    bridge.call(PageCall::GET_RATES, owner, [&](const auto& answer) { rates = answer; });
    std::vector<SimpleFacebookUser> friends;
    std::vector<FacebookAppRequest> requests;
    const auto ask = [&] {
        askForList(bridge, PageCall::APP_FRIENDS, owner, [&](const auto& answer) { friends = answer; });
        askForList(bridge, PageCall::PENDING_REQUESTS, owner, [&](const auto& answer) { requests = answer; });
        platform->pass(50);
    };
    ask();
    CHECK((rates && rates->usdExchangeInverse == 0.92 && rates->currencyOffset == 100));
    REQUIRE(friends.size() == 2);
    CHECK(friends[0].id + friends[0].name + friends[1].id + friends[1].name == "17Ann2");
    REQUIRE(requests.size() == 1);
    CHECK(requests[0].app->appNamespace == "poker");
    CHECK(requests[0].from->name == "Bob");
    CHECK_FALSE(requests[0].to);
    CHECK(requests[0].created() == 60'000);

    for (auto& [name, function] : functions)
        function = [](const std::string&) { return "{\"error\":1}"; };
    ask();
    CHECK((friends.empty() && requests.empty()));
}

TEST_CASE("shelf: dialogs are described by the names that the social network knows")
{
    const FacebookFeedDialog story{.name = "Royal flush",
        .from = addressOf({"", "Ann"}),
        .properties = propertiesText({{"Win", 10}, {"Win", 4000}, {"Game", "Jacks"}}),
        .actions = actionsText({{"Play", "https://games.example"}})};
    CHECK(jsonText(story)
        == R"({"actions":"[{\"link\":\"https://games.example\",\"name\":\"Play\"}]","caption":"","description":"",)"
           R"("display":"iframe","from":"Ann","method":"feed","name":"Royal flush","properties":"{\"Game\":\"Jacks\",\"Win\":4000}"})");

    CHECK_FALSE(FacebookUserFilter::make("app_users", {})); // a word of the network's own
    const auto friends = FacebookUserFilter::make("friends", {{"1", "2"}});
    const FacebookAppRequestDialog request{.message = "Come", .filters = {FacebookUserFilter::ALL_USERS, *friends}};
    CHECK(jsonText(request)
        == R"({"data":"","display":"iframe","exclude_ids":[],"filters":["all",{"name":"friends","user_ids":["1","2"]}],)"
           R"("max_recipients":50,"message":"Come","method":"apprequests"})");
}
