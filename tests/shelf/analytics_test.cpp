#include "services/analytics/client_actions.h"
#include "services/fake_http.h"
#include "shelf/services/analytics.h"
#include "shelf/services/casino_analytics_target.h"
#include "shelf/services/idle_targets.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>

namespace {
struct Listening final : IAnalyticsTarget {
    std::string heard;
    void logEvent(const std::string& name, const Keys& keys) override { heard += name + (keys ? "+ " : " "); }
    void flush() override { heard += "flush "; }
};
}

TEST_CASE("shelf: whom analytics tell")
{
    Analytics analytics;
    Listening first, second;
    analytics.addTarget(first, "one");
    analytics.addTarget(second);
    analytics.addTarget(second);
    analytics.logEvent("a", {{{"gameId", "3"}}});
    analytics.logEvent("b", {}, "one");
    analytics.flush("nobody");
    VPAnalytics::logEvent(analytics, "450");
    VPAnalytics::logEvent(analytics, "620"); // the only event that it passes on
    CHECK(first.heard == "a+ b flush 620 ");
    CHECK(second.heard == "a+ a+ flush flush 620 620 ");
}

TEST_CASE("shelf: the casino's target tells the logging service")
{
    FakeHttp http;
    TestClock clock;
    const AppInfo app;
    RestClient rest(http, clock);
    rest.setServer("http", "host", "80", "static token");
    ClientActions actions(rest, app);
    CasinoAnalyticsTarget target(actions);
    const struct {
        std::string name;
        IAnalyticsTarget::Keys keys;
        std::string body;
    } cases[]{
        {"80", {{{"gameId", "3"}}}, R"({"actionCode":80,"applicationId":3,"gameId":3})"},
        {"30", {{{"gameId", "-1"}}}, R"({"actionCode":30,"applicationId":3})"},
        {"380", {}, R"({"actionCode":380,"applicationId":3})"},
        {"90", {{{"other", "3"}}}, R"({"actionCode":90,"applicationId":3,"gameId":0})"},
        {"80 or so", {}, R"({"actionCode":0,"applicationId":3})"},
    };
    for (const auto& [name, keys, body] : cases) {
        target.logEvent(name, keys);
        CHECK(http.last().body == body);
    }
}

TEST_CASE("shelf: timed events are measured from their first start")
{
    TestClock clock;
    TraceAnalyticsTarget target(clock);
    const LoggedLines log;
    target.startTimedEvent("hand", {});
    clock.time += 30;
    target.startTimedEvent("hand", {});
    clock.time += 12;
    target.endTimedEvent("hand", {});
    CHECK(log.contain("...42ms elapsed"));
    target.endTimedEvent("hand", {});
    CHECK(log.contain("...no start registered under that event id"));
}
