#include "core/loop.h"
#include "fake_device.h"
#include "fake_http.h"
#include "platform/headless/headless_device.h"
#include "services/launch_request.h"
#include "services/rest/push_registration.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

namespace {
constexpr std::int64_t ANN = 7, BEN = 5'000'000'000;

struct Phone final : FakeDevice {
    PushService* push() override { return &pushes; }
    std::optional<std::string> launchParameter(std::string_view name) const override
    {
        const auto found = parameters.find(name);
        return found == parameters.end() ? std::nullopt : std::optional(found->second);
    }
    HeadlessPush pushes;
    std::map<std::string, std::string, std::less<>> parameters;
};

// A device whose player comes and goes, and a service that keeps what it accepts.
struct PushWorld {
    PushWorld()
    {
        rest.setServer("http", "host", "80", "static");
        push.setOn(true);
    }
    void logIn(std::int64_t user)
    {
        player = user;
        push.loggedIn(user);
    }
    void logOut()
    {
        player = 0;
        push.loggedOut();
    }
    void giveToken(const std::string& newToken)
    {
        token = newToken;
        phone.pushes.dispatch(PUSH_TOKEN, token);
    }
    void switchOffAndOn()
    {
        push.setOn(false);
        CHECK(phone.pushes.sender.empty());
        push.setOn(true);
        token.clear();
    }
    void answer(int status)
    {
        while (http.answered < http.calls.size()) {
            const auto body = Json::parse(http.calls[http.answered].request.body);
            if (status == 200)
                accepted = {body["userId"], body["deviceToken"]};
            http.answer(status, status == 200 ? "{}" : R"({"message": "no token one"})");
        }
    }
    void pass(std::int64_t milliseconds)
    {
        clock.time += milliseconds;
        loop.turn();
    }

    FakeHttp http;
    TestClock clock;
    Loop loop{clock};
    AppInfo app;
    Config config{app};
    RestClient rest{http, clock};
    Phone phone;
    PushRegistration push{phone, loop, rest, app, config};
    std::int64_t player = 0;
    std::string token;
    std::pair<std::int64_t, std::string> accepted;
};
}

TEST_CASE("services: a push token is told for whoever is logged in, in whatever order things happen")
{
    using Event = void (*)(PushWorld&);
    static constexpr Event Events[]{[](PushWorld& world) { world.giveToken("token one"); },
        [](PushWorld& world) { world.logIn(ANN); }, [](PushWorld& world) { world.answer(500); },
        [](PushWorld& world) { world.logOut(); }, [](PushWorld& world) { world.logIn(BEN); },
        [](PushWorld& world) { world.switchOffAndOn(); }};
    const ExpectedLog refused("devices failed");
    std::array order{0, 1, 2, 3, 4, 5};
    do {
        CAPTURE(order);
        PushWorld world;
        for (const int event : order) {
            const auto before = world.http.calls.size();
            Events[event](world);
            if (world.http.calls.size() > before) { // at once, and for nobody else
                const auto body = Json::parse(world.http.last().body);
                CHECK(body["userId"] == world.player);
                CHECK(body["deviceToken"] == world.token);
            }
        }
        for (int i = 0; i < 3; ++i) {
            world.answer(i == 0 ? 500 : 200);
            world.pass(600'000);
        }
        if (world.player != 0 && !world.token.empty())
            CHECK(world.accepted == std::pair(world.player, world.token));
        const auto calls = world.http.calls.size();
        if (world.player != 0)
            world.logIn(world.player); // the link was lost and is back
        CHECK(world.http.calls.size() == calls);
    } while (std::next_permutation(order.begin(), order.end()));
}

TEST_CASE("services: a refused push token is offered again, ever more rarely, and no secret is logged")
{
    PushWorld world;
    const LoggedLines log;
    const ExpectedLog refused("devices failed"), broken("onError: no service");
    world.giveToken("token one");
    world.logIn(ANN);
    for (const int seconds : {10, 20, 40}) {
        world.answer(500);
        const auto calls = world.http.calls.size();
        world.pass(seconds * 1000 - 1);
        CHECK(world.http.calls.size() == calls);
        world.pass(1);
        CHECK(world.http.calls.size() == calls + 1);
    }
    world.answer(500);
    world.logIn(ANN); // a new login does not wait
    world.answer(200);
    CHECK(world.accepted.first == ANN);
    const auto calls = world.http.calls.size();
    world.switchOffAndOn();
    world.giveToken("token one"); // the same, but registered anew
    CHECK(world.http.calls.size() == calls + 1);
    world.logIn(BEN); // before the service has answered for Ann
    world.answer(200);
    CHECK(world.accepted.first == BEN);
    for (const auto user : {ANN, BEN}) // the same for Ben, whom the service knows already
        world.logIn(user);
    world.answer(200);
    CHECK(world.accepted.first == BEN);
    world.phone.pushes.dispatch(PUSH_FAILED, "no service");
    CHECK(!log.contain("token one"));
    CHECK(!log.contain(world.phone.id()));
}

TEST_CASE("services: a touched push message starts the app as launch parameters do")
{
    const struct {
        std::string message;
        std::map<std::string, std::string, std::less<>> parameters;
        std::string game, promoCode;
    } cases[]{
        {"", {}, "", ""},
        {R"({"gameId": 3, "pid": "GIFT"})", {}, "3", "GIFT"},
        {R"({"gameId": "3"})", {{"gameId", "4"}, {"pid", "CODE"}}, "4", "CODE"},
        {R"({"gameId": {"a": 1}, "pid": null})", {}, "", ""},
        {"Your bonus is ready", {}, "", ""},
        {"[3]", {}, "", ""},
    };
    for (const auto& expected : cases) {
        CAPTURE(expected.message);
        Phone phone;
        phone.pushes.message = expected.message;
        phone.parameters = expected.parameters;
        const LaunchRequest request(phone);
        CHECK(request.game == expected.game);
        CHECK(request.promoCode == expected.promoCode);
    }
}
