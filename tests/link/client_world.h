#pragma once
#include "core/console.h"
#include "link/connection_flow.h"
#include "link/fake_prompt.h"
#include "link/lossy_network.h"
#include "platform/headless/offscreen_platform.h"
#include "services/fake_device.h"
#include "services/rest/remote_configuration.h"
#include "testing/fake_window.h"
#include "testing/practice_world.h"
#include <condition_variable>

// All of the client that stands below its screens.
class TestClient {
public:
    TestClient(World& world, const std::string& name); // the same name: the same device

    // Lets the time pass until `done` is true: faster than it really does, but not while answers are under way. Presses the
    // button of the reconnect prompt whenever it can, as the player would. False: `done` has never been true.
    bool until(const std::function<bool()>& done, std::int64_t milliseconds = 120'000, std::int64_t step = 200);
    void pass(std::int64_t milliseconds); // while nothing much happens
    bool connect(std::string_view kind = AuthenticationType::GUEST);
    bool comesIn(); // by the login under way
    void turnSwitch(const std::string& name, const Json& body); // of the practice server

    template <class Request> typename Request::Reply ask(Request request)
    {
        std::optional<typename Request::Reply> reply;
        link.transactionHandler.send(std::move(request), owner, [&](const auto& answer) { reply = answer; });
        until([&] { return reply.has_value(); });
        return reply.value_or(typename Request::Reply{});
    }

    World& world;
    Lifetime owner;
    Loop loop{world.clock};
    DiskFiles files;
    PatientHttp curl{loop};
    LossyHttp http{curl};
    TcpNetwork tcp{loop};
    LossyNetwork network{tcp, loop};
    FakeDevice device;
    FakeWindow window;
    AppInfo app;
    Console console;
    Settings settings{files, app, console};
    Config config{app};
    RemoteFiles remote{http, config, app, world.clock};
    RestClient rest{http, world.clock};
    Identity identity{settings, app, device, files};
    Activation activation{window};
    ClientLink link{loop, network};
    HealthMonitor monitor{link, loop, app, activation};
    FakePrompt prompt;
    ConnectionFlow connectionFlow;
    int presses = 0; // of the reconnect prompt
    bool isThere = true; // the player, to press it

private:
    bool m_isConfigured = false;
    std::mutex m_mutex; // guards m_posted
    std::condition_variable m_wake;
    bool m_posted = false;
};
