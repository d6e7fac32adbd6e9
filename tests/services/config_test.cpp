#include "core/addresses.h"
#include "platform/headless/offscreen_platform.h"
#include "services/activation.h"
#include "services/fake_http.h"
#include "services/rest/remote_configuration.h"
#include "testing/logged.h"
#include <doctest/doctest.h>

namespace {
struct PackagedFiles {
    TemporaryFolder folder;
    DiskFiles files{{"data/package", folder.path / "storage", folder.path / "cache"}};
    MovedClock clock;
    FakeHttp http;
    AppInfo app;
    Lifetime owner;
};
}

TEST_CASE("services: the packaged configuration knows the editions")
{
    PackagedFiles package;
    Config config(package.app);
    REQUIRE(config.load(package.files));
    const auto& kvb = config.current();
    CHECK(kvb.id == "kvb");
    CHECK(kvb.poker.installedAndroid.ends_with("://loadApp"));
    CHECK(!kvb.billingKey.empty());
    CHECK(!kvb.pokerIosId.empty());
    REQUIRE(kvb.languages.size() == 11);
    CHECK(kvb.languages[7].id == 9);
    CHECK(kvb.languages[0].locales == std::vector<std::string>{"en-us", "en_gb"});
    CHECK(config.edition("vtc").id == "vtc");
    CHECK(config.edition("unknown").id == "vtc");
    CHECK(config.staticToken().size() == 108);
    CHECK(config.assetVersion() == "1.2.0");
    CHECK(config.configurationRoot() == "http://127.0.0.1:8080/");
    for (const auto& [server, root] : {std::pair{"10.0.0.7", "http://10.0.0.7:8080/"}, {"10.0.0.7:81", "http://10.0.0.7:81/"},
             {"https://h/x/", "https://h/x/"}}) {
        REQUIRE(config.load(package.files, server));
        CHECK(config.configurationRoot() == root);
        CHECK(config.graphRoot() == root);
        CHECK(config.trustsPage(hostOf(root)));
        CHECK(config.trustsPage("apps.friends.example"));
        CHECK_FALSE(config.trustsPage("friends.example"));
        CHECK_FALSE(config.trustsPage(""));
    }

    REQUIRE(package.files.write(Place::Storage, "config/game-config.xml",
        R"(<cgp-config><deployment graph="http://posts/" portraits="http://portraits/"/><casino/></cgp-config>)"));
    DiskFiles other({package.folder.path / "storage", package.folder.path, package.folder.path});
    Config social(package.app);
    REQUIRE(social.load(other));
    CHECK(social.graphRoot() == "http://posts/");
    CHECK(social.portraitRoot() == "http://portraits/");
    REQUIRE(social.load(other, "10.0.0.7")); // which stands in for the social network
    CHECK(social.graphRoot() == "http://10.0.0.7:8080/");
    CHECK(social.portraitRoot() == "http://10.0.0.7:8080/");

    DiskFiles empty({"no/such/folder", package.folder.path, package.folder.path});
    const ExpectedLog expected("Unable to load config/game-config.xml");
    CHECK(!Config(package.app).load(empty));
}

TEST_CASE("services: the remote configuration tells where everything lies")
{
    PackagedFiles package;
    Config config(package.app);
    REQUIRE(config.load(package.files));
    RemoteFiles remote(package.http, config, package.app, package.clock);
    std::optional<RemoteConfiguration> document;
    const auto fetch = [&](int status, const char* body) {
        remote.fetchConfiguration(package.owner, [&](auto result) { document = std::move(result); });
        package.http.answer(status, body);
        return document.has_value();
    };
    REQUIRE(fetch(200, R"({"health": {"available": true}, "minimumVersion": {"major": 1, "minor": 2, "sub": 1},
        "settings": {"baseUrl": "http://files/", "webserviceHost": "h", "webservicePort": 8080, "webservicePrefix": "https", "facebookId": "0"}})"));
    CHECK(package.http.last().url.starts_with("http://127.0.0.1:8080/3/2/Android/1_2_0.json?v="));
    document->settings->applyTo(config.current());
    CHECK(config.current().restPort == "8080");
    CHECK(document->requiresUpgrade("1.2.0"));
    for (const auto* version : {"1.2.1", "1.3.0", "2.0.0", "1.2"})
        CHECK_MESSAGE(!document->requiresUpgrade(version), version);
    document->minimumVersion = RemoteConfiguration::Version{.major = 1, .sub = 5}; // without the one between
    CHECK(!document->requiresUpgrade("1.0.2"));

    remote.fetchAssetVersion(package.owner, [] {});
    CHECK(package.http.last().url.starts_with("http://files/poker/online/mobile-version.xml?v="));
    package.http.answer(200, "<versions><vtc>5</vtc><kvb>7</kvb></versions>");
    CHECK(config.assetVersion() == "7");

    REQUIRE(fetch(200,
        R"({"health": {"available": false, "message": [{"language": "en", "value": "Closed"}, {"language": "pt", "value": "Fechado"}]}})"));
    CHECK(RemoteConfiguration::textIn("pt", document->health->message) == "Fechado");
    CHECK(RemoteConfiguration::textIn("fr", document->health->message) == "Closed");
    CHECK(RemoteConfiguration::textIn("fr", document->health->button).empty());

    const ExpectedLog broken("the remote configuration is broken"),
        missing("Unable to load http://127.0.0.1:8080/3/2/Android/1_2_0.json: 404");
    for (const auto* body : {"{", "[]", "{}", R"({"health": {"available": true}})"})
        CHECK_MESSAGE(!fetch(200, body), body);
    CHECK(!fetch(404, "{}"));
}

TEST_CASE("services: the app goes into the background and comes back")
{
    const auto platform = makeHeadlessPlatform();
    Activation activation(platform->window());
    Lifetime owner;
    std::string heard;
    activation.on(Activation::STOPPED, owner, [&] { heard += "stopped "; });
    activation.on(Activation::STARTED, owner, [&] { heard += "started "; });
    platform->setActive(true);
    platform->setActive(false);
    platform->setActive(false);
    platform->setActive(true);
    CHECK(heard == "stopped started ");
}
