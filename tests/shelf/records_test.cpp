#include "services/fake_http.h"
#include "services/rest/text_service.h"
#include "shelf/services/admin_records.h"
#include "shelf/services/package_records.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

namespace {
struct Service {
    FakeHttp http;
    TestClock clock;
    Lifetime owner;
    RestClient client{http, clock};
    Service() { client.setServer("http", "host", "80", "static token"); }

    // The path, the query without what all calls have, and the body.
    template <class Record> std::string sent(const Record& record)
    {
        client.create(record, owner, [](const auto&) {});
        const auto& request = http.last();
        const auto start = std::string("http://host:80").size();
        return request.url.substr(start, request.url.find("X_ApplicationToken") - 1 - start) + " " + request.body;
    }
    template <class Record> Record read(std::string reply)
    {
        Record record;
        client.find<Record>(Record{}, owner, [&](const Result<Record>& result) { record = *result; });
        http.answered = http.calls.size() - 1;
        http.answer(200, std::move(reply));
        return record;
    }
};
}

TEST_CASE("shelf: what is sent for campaigns, groups, advertisements, tips, players and packages")
{
    Service service;
    const auto sent = [&](const auto& record) { return service.sent(record); };
    const CatalogueQuestion store{3, {7, "Android", "US", "en", "USD", 4}, "s"};
    const std::string storeQuery
        = "?userId=7&platform=Android&country=US&language=en&currency=USD&paymentProvider=4&clientAppId=2"
          "&casinoSessionId=s";
    const std::string noPackage = R"({"count":0,"currency":"","description":"","price":0,"title":""})";
    const std::string campaigns = "/campaignService/v1", groups = "/groupService/v1/groups", packages = "/storeService/v1/";
    const std::pair<std::string, std::string> cases[]{
        {sent(LoadMappings{}), campaigns + "/campaign/mappings {}"},
        {sent(LoadCampaign{}), campaigns + R"(/campaign/-1 {"descriptor":"","id":0,"name":""})"},
        {sent(SearchCampaigns{.active = true, .environment = 2}), campaigns + "?active=true&environment=2 {}"},
        {sent(SearchCampaigns{.omitDescriptor = false, .logicNode = "a b"}),
            campaigns + "?logicNode=a%20b&omitDescriptor=false {}"},
        {sent(EnvironmentsByCampaign{}), campaigns + "/-1 {}"},
        {sent(EnvironmentsByCampaign{5, true}), campaigns + "/5?active=true {}"},
        {sent(LoadEnvironments{}), campaigns + "/environments {}"},
        {sent(AddCampaign{5, 6}), campaigns + "/5/6 _"},
        {sent(AddCampaign{5, 6, "<a \"b\">"}), campaigns + "/5/6 <a \"b\">"},
        {sent(ActivateCampaign{5, 6, false}), campaigns + R"(/5/6 {"active":false})"},
        {sent(RemoveFromEnvironment{5, 6}), campaigns + "/5/6 {}"},
        {sent(UploadCampaign{"n", "d"}), campaigns + R"( {"descriptor":"d","id":0,"name":"n"})"},
        {sent(GroupResource{}), groups + " {}"},
        {sent(AddGroup{{"u"}, "n"}), groups + R"( {"name":"n","refUuid":{"value":"u"}})"},
        {sent(EditGroupRequest{8, {"u"}, "n"}), groups + R"(/8 {"description":null,"name":"n","refUuid":{"value":"u"}})"},
        {sent(DeleteGroup{8}), groups + "/8 {}"},
        {sent(AdResource{.userId = 5000000000, .eventId = 3, .locale = "en"}),
            R"(/advertisingService/v1/random?userId=5000000000&eventId=3&locale=en {"clickUrl":"","durationToShow":0,"imageUrl":"","mediaType":""})"},
        {sent(GameTipsResource{"en", 3}), "/gameTipsService/v1/localizedTips?languages=en&gameId=3 {}"},
        {sent(PlayerResource{1, 7}),
            R"(/players/v1 {"accountTypeID":1,"applicationID":-1,"originId":-1,"subApplicationID":-1,"userID":7})"},
        {sent(DeviceResource{{1, 7, 2, 3, 4}, "d"}), R"(/players/v1/1/7/2/3/4/devices {"deviceID":"d"})"},
        {sent(PaymentProfileResource{7, "a/b"}),
            packages
                + R"(profiles/7/a%2Fb {"cardExp":"","cardMask":"","cardType":"","memo":"","paymentProviderId":"","profileToken":""})"},
        {sent(PackageResource{}), packages + "store/0/packages/0/ " + noPackage},
        {sent(GiftCardResource{{3, 7, "t"}}), packages + "store/3/giftcard/7/t {}"},
        {sent(GiftCardResource{{3, 7, "t"}, 500, "USD"}), packages + "store/3/giftcard/7/t?amount=500&currency=USD {}"},
        {sent(LocalizationRequest{{{"a", "b"}}, {"en"}, {}}),
            R"(/contentService/v1/strings {"languages":["en"],"nodes":[["a","b"]]})"},
        {sent(LocalizationRequest{{}, {}, std::vector<std::string>()}),
            R"(/contentService/v2/strings {"languages":[],"nodes":[],"overlays":[]})"},
    };
    for (const auto& [is, expected] : cases)
        CHECK(is == expected);
    CHECK(sent(DirectPurchaseGameResource{store, "9"}).starts_with(packages + "store/3/games/9" + storeQuery + " {\"item\":{"));
    CHECK(sent(MinTourneyEntryStoreItemRequest{store, 100})
              .starts_with(packages + "store/item/minimum/3" + storeQuery + "&minimumAmount=100 {\"items\":{"));

    service.client.destroy(DeleteGroup{8}, service.owner, [](const auto&) {});
    CHECK(service.http.last().method == "POST");
    CHECK(service.http.last().headers.back() == std::pair<std::string, std::string>("X-HTTP-Method-Override", "DELETE"));
    CHECK(service.http.last().body.empty());
}

TEST_CASE("shelf: a device that is read can be asked for, and no log tells a package's token")
{
    Service service;
    const auto device = service.read<DeviceResource>(
        R"({"deviceID": "d", "accountTypeID": 1, "userID": 5000000000, "originId": 2, "applicationID": 3, "subApplicationID": 4})");
    CHECK(device.deviceID == "d");
    CHECK(device.path() == "/players/v1/1/5000000000/2/3/4/devices");

    const LoggedLines log;
    service.sent(PackageResource{3, 7, "paid/token=="});
    service.sent(GiftCardResource{{3, 7, "gift+token"}});
    CHECK(log.contain("/storeService/v1/store/***/packages/***/***"));
    CHECK(!log.contain("token"));
}
