#include "link/client_run.h"
#include "testing/logged.h"

namespace {
enum class PageAnswer { AtOnce, Late, Nothing, Throws, Never };
constexpr PageAnswer ANSWERS[]{PageAnswer::AtOnce, PageAnswer::Late, PageAnswer::Nothing, PageAnswer::Throws, PageAnswer::Never};

// The page's next call of this function is answered so, later ones as ever. Gives what brings the late answer.
std::function<void()> spoil(HeadlessPage& page, const std::string& name, PageAnswer answer)
{
    const auto usual = page.functions.at(name);
    const auto arguments = std::make_shared<std::string>();
    page.functions.at(name) = [&page, name, usual, answer, arguments](const std::string& given) -> std::string {
        page.functions.at(name) = usual;
        *arguments = given;
        if (answer == PageAnswer::AtOnce)
            return usual(given);
        if (answer == PageAnswer::Throws)
            throw std::runtime_error("no");
        if (answer == PageAnswer::Nothing)
            page.callGame(SlowVisit::idOf(given), "[null]");
        return "null";
    };
    return [&page, usual, arguments] {
        if (const auto value = usual(*arguments); value != "null")
            page.callGame(SlowVisit::idOf(*arguments), '[' + value + ']');
    };
}

struct PageVisit : SlowVisit {
    explicit PageVisit(bool isNetwork) { openPage(isNetwork); }
    // Everybody answers, but nobody presses anything.
    void serve()
    {
        for (int i = 0; i < 20; ++i, run->loop.turn())
            service.serveNext();
    }
    int asked(const std::string& name) const
    {
        return int(std::ranges::count_if(page->calls, [&](const auto& call) { return call.starts_with(name); }));
    }
    std::string lastLogin() const
    {
        std::string type;
        for (const auto& call : service.http.calls)
            if (call.request.url.find("/login") != std::string::npos)
                type = nlohmann::json::parse(call.request.body)["loginType"];
        return type;
    }
};
constexpr auto SESSION = "FacebookServices.UserInfo.getAuthResponse", PROFILE = "FacebookServices.UserInfo.getUserProfile",
               CURRENCY = "FacebookServices.UserInfo.getCurrency", PORTAL = "nolvarAPI.login";
}

TEST_CASE("link: whatever a page answers, the player gets in, or may try again as soon as the page does")
{
    const ExpectedLog nobody("does not say who plays"), untold("may not tell"), thrown("Cannot call");
    LoggedLines log;
    for (const auto* name : {"getDomainPublic", SESSION, PROFILE, CURRENCY, PORTAL})
        for (const auto answer : ANSWERS) {
            const int way = int(answer);
            CAPTURE(name);
            CAPTURE(way);
            const bool isNetwork = name != PORTAL, isNeeded = name != CURRENCY;
            PageVisit visit(isNetwork);
            const auto comeLate = spoil(*visit.page, name, answer);
            visit.run->goOn();
            auto& prompt = visit.run->prompt;
            if (isNeeded && (answer == PageAnswer::Late || answer == PageAnswer::Never)) {
                visit.wait(25);
                CHECK_FALSE(prompt.isOpen());
                visit.wait(10);
                CHECK(prompt.isOpen());
            }
            while (visit.asked(name) == 0)
                visit.run->loop.turn();
            if (answer == PageAnswer::Late)
                comeLate();
            if (answer == PageAnswer::Late && isNeeded)
                visit.serve();
            else
                visit.run->settle();
            CHECK(visit.run->isIn());
            CHECK_FALSE(prompt.isOpen());
            CHECK(visit.run->taps == (isNeeded && answer >= PageAnswer::Nothing ? 1 : 0));
            CHECK(visit.run->link.model.player.userId == 7);
            CHECK(visit.lastLogin() == (isNetwork ? "Facebook_Token" : "Nolvar_Token"));
            if (isNetwork)
                CHECK(visit.run->identity.social.currency
                    == (isNeeded || answer < PageAnswer::Nothing ? "EUR"
                            : answer == PageAnswer::Never        ? ""
                                                                 : "USD"));
        }
    CHECK_FALSE(log.contain("secret"));
}

TEST_CASE("link: a lost link heals in a page, even after the token has ended; a service that is out of order leads to the button")
{
    const ExpectedLog refused("failed: "), attempts("login attempt"), given("errorString=ConnectionLost");
    for (const bool isNetwork : {true, false}) {
        const auto* const question = isNetwork ? SESSION : PORTAL;
        PageVisit visit(isNetwork);
        auto& run = *visit.run;
        run.goOn();
        run.settle();
        REQUIRE(run.isIn());
        run.monitor.fakeTimeout();
        run.settle();
        CHECK(visit.asked(question) == 1);

        visit.token = "another secret";
        for (auto& [name, account] : visit.service.accounts)
            account.password = visit.token;
        run.monitor.fakeTimeout();
        run.settle();
        CHECK(run.isIn());
        CHECK(run.taps == 0);
        CHECK(visit.asked(question) == 2);

        visit.token = "what opens nothing";
        for (auto& [name, account] : visit.service.accounts)
            account.password = "a third one";
        run.outcome.reset();
        run.monitor.fakeTimeout();
        visit.serve();
        CHECK(visit.asked(question) == 3); // once, not for ever
        CHECK(run.prompt.isOpen());
        CHECK_FALSE(run.outcome);
        visit.token = "a third one";
        run.settle();
        CHECK(run.isIn());
        CHECK(run.taps == 1);

        // When the player himself logs in again, the page is asked anew who plays.
        run.goOn();
        while (!visit.service.serveNext(SlowService::Way::Fail))
            run.loop.turn();
        visit.serve();
        CHECK(visit.asked(question) == 5);
        run.settle();
        CHECK(run.isIn());
        CHECK(run.taps == 2);
        CHECK(visit.asked(question) == 6);
    }
}

TEST_CASE("link: the portal may have the social network's functions, too; whoever is no member there enters by his account")
{
    for (const bool isSilent : {false, true}) {
        CAPTURE(isSilent);
        PageVisit visit(false);
        visit.page->functions["getDomainPublic"] = [](const std::string&) { return R"("friends.example")"; };
        visit.page->functions[SESSION] = [&](const std::string& given) {
            if (!isSilent)
                visit.page->callGame(SlowVisit::idOf(given), "[null]");
            return "null";
        };
        visit.run->goOn();
        visit.run->settle();
        CHECK(visit.run->isIn());
        CHECK(visit.run->taps == isSilent);
        CHECK(visit.lastLogin() == "Nolvar_Token");
    }
}

TEST_CASE("link: a social network that is slow once is asked again, also where the portal is silent")
{
    for (const bool isHidden : {false, true}) { // The player looks at another page meanwhile, so the time is not up.
        CAPTURE(isHidden);
        PageVisit visit(true);
        visit.page->functions[PORTAL] = [](const std::string&) { return "null"; };
        spoil(*visit.page, SESSION, PageAnswer::Never);
        visit.run->goOn();
        visit.wait(10);
        if (isHidden) {
            visit.run->window.dispatch(DEACTIVATE);
            visit.run->window.dispatch(ACTIVATE);
        }
        visit.run->settle();
        CHECK(visit.run->isIn());
        CHECK(visit.asked(PORTAL) == !isHidden);
    }
}

TEST_CASE("link: in a page no login that this device has kept is read, or lost")
{
    PageVisit visit(true);
    auto& identity = visit.run->identity;
    identity.begin("ben@home.example", "his password");
    identity.setUserId(8); // The login has worked.
    visit.restart();
    visit.run->settle();
    CHECK(visit.run->link.model.player.externalId == "17");
    visit.page.reset();
    visit.start();
    CHECK(visit.run->identity.kind() == AuthenticationType::NOLVAR);
    CHECK(visit.run->identity.email == "ben@home.example");
    CHECK(visit.run->identity.password() == "his password");
}

TEST_CASE("link: nobody's id goes with another one's token")
{
    const ExpectedLog nobody("does not say who plays");
    PageVisit visit(true);
    visit.run->goOn();
    visit.run->settle();
    visit.token = "the token of another player";
    visit.page->functions[PROFILE] = [](const std::string&) { return R"({"name":"Ben"})"; };
    visit.run->goOn();
    visit.serve();
    CHECK(visit.run->prompt.isOpen());
    CHECK(visit.run->social.accessToken() == "secret token");
    CHECK(visit.run->identity.social.token == "secret token");
}

TEST_CASE("link: only a trusted page speaks for the social network")
{
    const ExpectedLog untold("may not tell"), nobody("does not say who plays");
    PageVisit visit(true);
    visit.page->functions["getDomainPublic"] = [](const std::string&) { return R"("evil.example")"; };
    visit.run->goOn();
    visit.serve();
    CHECK(visit.run->prompt.isOpen());
    CHECK(visit.asked(SESSION) == 0);
}

TEST_CASE("link: in a page, whoever has answered its question is told why he waits then, however long he took")
{
    PageVisit visit(false);
    const auto answer = spoil(*visit.page, PORTAL, PageAnswer::Late);
    visit.run->goOn();
    visit.wait(20);
    answer();
    CHECK_FALSE(visit.run->prompt.isOpen());
    visit.wait(20);
    CHECK(visit.run->prompt.isOpen());
}
