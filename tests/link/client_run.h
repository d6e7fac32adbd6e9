#pragma once
#include "core/console.h"
#include "link/connection_flow.h"
#include "link/fake_prompt.h"
#include "link/slow_service.h"
#include "platform/headless/headless_page.h"
#include "services/browser/facebook_web.h"
#include "services/fake_device.h"
#include "services/memory_files.h"
#include "services/rest/rest_values.h"
#include "testing/fake_window.h"

// From its start until the app is closed or killed. What it has kept is there for the next.
struct ClientRun {
    ClientRun(SlowService& service_, MemoryFiles& files_, TestClock& clock_, HostPage* page)
        : service(service_)
        , clock(clock_)
        , files(files_)
        , bridge(page, loop)
    {
        config.current().trustedPages = {"friends.example"};
        rest.setServer("http", "host", "80", "static token");
        connectionFlow.on(ConnectionFlow::ENDED, owner, [this](auto how) { outcome = how; });
        if (!page)
            identity.recallLastPlayer();
    }
    ~ClientRun()
    {
        service.network.reports = {};
        service.http.answered = service.http.calls.size();
    }
    bool isIn() const { return monitor.isConnected(); }
    // Everybody answers, and time passes. The player presses what the screen offers him, and `taps` counts that.
    void settle()
    {
        for (const auto end = clock.time + 300'000; clock.time < end && !isIn() && !files.hasDied;) {
            loop.turn();
            if (service.serveNext())
                continue;
            const bool isLeftOut = outcome && outcome != ConnectionFlow::Outcome::In;
            taps += isLeftOut || prompt.press();
            if (isLeftOut) {
                outcome.reset();
                goOn();
            }
            clock.time += 500;
        }
    }
    void goOn()
    {
        if (bridge.isAvailable()) {
            connectionFlow.connect({});
        } else if (identity.isNew()) {
            connectionFlow.connect(AuthenticationType::NOLVAR);
        } else {
            identity.kind().empty() ? connectionFlow.connect(AuthenticationType::GUEST) : connectionFlow.reconnect();
        }
    }

    SlowService& service;
    TestClock& clock;
    Lifetime owner;
    Loop loop{clock};
    MemoryFiles& files;
    FakeDevice device;
    FakeWindow window;
    AppInfo app;
    Console console;
    Settings settings{files, app, console};
    RestClient rest{service.http, clock};
    Identity identity{settings, app, device, files};
    Activation activation{window};
    ClientLink link{loop, service.network};
    HealthMonitor monitor{link, loop, app, activation};
    FakePrompt prompt;
    JSBridge bridge;
    Config config{app};
    FacebookWeb social{bridge, loop, service.http, config};
    PageLogin pageLogin{bridge, social, identity};
    ConnectionFlow connectionFlow{{loop, rest, identity, settings, activation, link, monitor, prompt,
        {analyticsData(app, device), "US", "en"}, bridge.isAvailable() ? &pageLogin : nullptr}};
    std::optional<ConnectionFlow::Outcome> outcome;
    int taps = 0;
};

struct SlowVisit {
    MemoryFiles files;
    SlowService service;
    TestClock clock;
    std::optional<HeadlessPage> page; // none: he sits in front of a phone
    std::optional<ClientRun> run;

    SlowVisit() { start(); }
    void start()
    {
        run.reset();
        files.hasDied = false;
        files.changesLeft = -1;
        run.emplace(service, files, clock, page ? &*page : nullptr);
    }
    void restart()
    {
        start();
        run->goOn();
    }
    // A page in which Ann, who is user 7, plays: of the social network, or of the maker's portal.
    void openPage(bool isNetwork)
    {
        using Given = const std::string&;
        page.emplace();
        if (isNetwork)
            page->functions = {{"getDomainPublic", [](Given) { return R"("friends.example")"; }},
                {"FacebookServices.UserInfo.getAuthResponse",
                    [this](Given) { return R"({"accessToken":")" + token + R"(","expiresIn":"5000","userID":"17"})"; }},
                {"FacebookServices.UserInfo.getUserProfile", [](Given) { return R"({"id":17,"name":"Ann Smith"})"; }},
                {"FacebookServices.UserInfo.getCurrency", [](Given) { return R"({"user_currency":"EUR"})"; }}};
        else
            page->functions = {{"nolvarAPI.login", [this](Given given) {
                                    page->callGame(idOf(given),
                                        R"([{"loginToken":{"encryptedToken":")" + token
                                            + R"("},"loginUser":{"email":"ann@home.example"}},"elsewhere.example"])");
                                    return "null";
                                }}};
        service.accounts[isNetwork ? "17" : "ann@home.example"] = {token, 7};
        start();
    }
    static std::string idOf(const std::string& arguments) { return nlohmann::json::parse(arguments).back(); }
    std::string token = "secret token";

    bool hasHisAccount() const
    {
        const bool isNew = service.accounts.size() == 1 && service.lastUser == 101;
        return run->isIn() && run->link.model.player.userId == (isNew ? 101 : 7);
    }
    void wait(int seconds)
    {
        for (int i = 0; i < seconds; i += 5) {
            clock.time += 5000;
            run->loop.turn();
        }
    }
};
