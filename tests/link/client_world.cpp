#include "link/client_world.h"
#include "services/rest/rest_values.h"
#include <doctest/doctest.h>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

TestClient::TestClient(World& world_, const std::string& name)
    : world(world_)
    , files({world.folder.path / "package", world.folder.path / name, world.folder.path / (name + "-cache")})
    , device(name)
    , connectionFlow(
          {loop, rest, identity, settings, activation, link, monitor, prompt, {analyticsData(app, device), "US", "en"}})
{
    loop.setWake([this] {
        const std::lock_guard lock(m_mutex);
        m_posted = true;
        m_wake.notify_one();
    });
    REQUIRE(config.load(files));
    remote.fetchConfiguration(owner, [this](const std::optional<RemoteConfiguration>& document) {
        REQUIRE(document);
        document->settings->applyTo(config.current());
        const auto& edition = config.current();
        rest.setServer(edition.restScheme, edition.restHost, edition.restPort, config.staticToken());
        m_isConfigured = true;
    });
    REQUIRE(until([this] { return m_isConfigured; }));
}

void TestClient::pass(std::int64_t milliseconds)
{
    until([] { return false; }, milliseconds, 3000);
}

bool TestClient::until(const std::function<bool()>& done, std::int64_t milliseconds, std::int64_t step)
{
    for (const auto end = world.clock.time + milliseconds; world.clock.time < end;) {
        loop.turn();
        if (done())
            return true;
        if (isThere && prompt.press()) {
            ++presses;
            continue;
        }
        // On a busy machine the link takes its time; the test's clock must not run on meanwhile.
        const int patience = network.awaited.count + http.awaited.count > 0 ? 1500 : 2;
        std::unique_lock lock(m_mutex);
        const bool isQuiet = !m_wake.wait_for(lock, std::chrono::milliseconds(patience), [this] { return m_posted; });
        m_posted = false;
        lock.unlock();
        if (isQuiet) {
            network.awaited = http.awaited = {}; // whoever has not answered by now is not going to
            world.moveClock(step);
        }
    }
    return false;
}

bool TestClient::connect(std::string_view kind)
{
    connectionFlow.connect(kind);
    return comesIn();
}

bool TestClient::comesIn()
{
    std::optional<ConnectionFlow::Outcome> outcome;
    const Lifetime meanwhile;
    connectionFlow.on(ConnectionFlow::ENDED, meanwhile, [&](auto how) { outcome = how; });
    until([&] { return outcome.has_value(); });
    const bool isIn = outcome == ConnectionFlow::Outcome::In;
    if (isIn)
        ask(VPListGamesRequest{false}); // what the monitor has asked at once is answered, too
    return isIn;
}

void TestClient::turnSwitch(const std::string& name, const Json& body)
{
    const auto& web = world.server->web();
    bool isDone = false;
    HttpRequest request{fmt::format("http://{}:{}/practice/{}", web.host, web.port, name), "POST"};
    request.body = body.dump();
    const auto call = curl.send(std::move(request),
        [&](const HttpResponse& response) {
            CHECK(response.status == 200);
            isDone = true;
        },
        {});
    until([&] { return isDone; });
}
