#include "link/client_run.h"
#include "services/other_window.h"
#include "testing/logged.h"

namespace {
constexpr auto DEVICE = "0123456789abcdef0123456789abcdef";

const NewPlayer ANN{"ann@home.example", "Ann", "Smith", "a long password"};

// By the maker's own account.
void logIn(SlowVisit& visit, const std::string& email, const std::string& password)
{
    visit.run->identity.begin(email, password);
    visit.run->connectionFlow.connect(AuthenticationType::NOLVAR);
}

void changePassword(SlowVisit& visit, bool succeeds)
{
    visit.service.accounts[ANN.email] = {ANN.password, 7};
    logIn(visit, ANN.email, ANN.password);
    visit.run->settle();
    visit.run->identity.want({.password = "another password"}, ANN.password);
    visit.run->identity.setSent();
    if (succeeds)
        visit.service.accounts[ANN.email].password = "another password";
    visit.restart();
}

void comeBackAsGuest(SlowVisit& visit)
{
    visit.service.accounts[DEVICE] = {DEVICE, 7};
    visit.run->connectionFlow.connect(AuthenticationType::GUEST);
    visit.run->settle();
    visit.restart();
}

void signUp(SlowVisit& visit)
{
    comeBackAsGuest(visit);
    visit.run->settle();
    visit.run->connectionFlow.signUp(ANN);
}

void signUpAsSomebodyWithHisPassword(SlowVisit& visit)
{
    visit.service.accounts[ANN.email] = {ANN.password, 8};
    signUp(visit);
}

void signUpUnheard(SlowVisit& visit)
{
    signUp(visit);
    visit.service.serveNext();
    visit.run->loop.turn();
    visit.service.serveNext(SlowService::Way::LoseAnswer);
    visit.restart();
}

void signUpInAnotherWindow(SlowVisit& visit)
{
    comeBackAsGuest(visit);
    visit.run->settle();
    visit.service.accounts = {{ANN.email, {ANN.password, 7}}};
    OtherWindow other(visit.files);
    other.identity.want(ANN);
    other.identity.setSent();
    other.identity.applySent();
    visit.run->connectionFlow.reconnect();
}

// All but the first and the last have user id 7 from before.
const struct {
    std::string name;
    void (*begin)(SlowVisit&);
} LOGINS[]{
    {"a new guest", [](SlowVisit& visit) { visit.run->connectionFlow.connect(AuthenticationType::GUEST); }},
    {"a guest", comeBackAsGuest},
    {"a guest signs up", signUp},
    {"a guest signs up as somebody whose password is the same", signUpAsSomebodyWithHisPassword},
    {"a guest has signed up, and was not told", signUpUnheard},
    {"a guest has signed up in another window", signUpInAnotherWindow},
    {"a guest has signed up in another window, and does so here, too",
        [](SlowVisit& visit) {
            signUpInAnotherWindow(visit);
            visit.run->connectionFlow.signUp({"ann@office.example", "Ann", "Smith", "another password"});
        }},
    {"somebody who was not told whether his new password counts", [](SlowVisit& visit) { changePassword(visit, true); }},
    {"somebody who was not told that his old password still counts", [](SlowVisit& visit) { changePassword(visit, false); }},
    {"a member of the social network in its page", [](SlowVisit& visit) { visit.openPage(true), visit.run->goOn(); }},
    {"somebody whom the maker's page has logged in", [](SlowVisit& visit) { visit.openPage(false), visit.run->goOn(); }},
    {"somebody signs up where nobody has played", [](SlowVisit& visit) { visit.run->connectionFlow.signUp(ANN); }},
};

struct Interruption {
    std::string name;
    void (*happen)(SlowVisit&);
};
using Way = SlowService::Way;
const Interruption EVENTS[]{
    {"a failure", [](SlowVisit& visit) { visit.service.serveNext(Way::Fail); }},
    {"a lost answer",
        [](SlowVisit& visit) {
            visit.service.serveNext(Way::LoseAnswer);
            visit.wait(31);
        }},
    {"a restart", [](SlowVisit& visit) { visit.restart(); }},
    {"a restart instead of the answer",
        [](SlowVisit& visit) {
            visit.service.serveNext(Way::LoseAnswer);
            visit.restart();
        }},
    {"a stay in the background",
        [](SlowVisit& visit) {
            visit.run->window.dispatch(DEACTIVATE);
            visit.service.serveNext();
            visit.wait(90);
            visit.run->window.dispatch(ACTIVATE);
        }},
    {"the link is cut",
        [](SlowVisit& visit) {
            if (const auto closed = std::exchange(visit.service.network.reports, {}).closed)
                closed();
        }},
    {"an impatient tap", [](SlowVisit& visit) { visit.run->prompt.press(); }},
};

// Runs `check` for every login, interrupted by the event after each of its answers.
template <class Check> void atEveryMoment(const Interruption& event, Check check)
{
    for (const auto& login : LOGINS)
        for (int moment = 0, isOver = 0; !isOver; ++moment) {
            CAPTURE(login.name);
            CAPTURE(event.name);
            CAPTURE(moment);
            SlowVisit visit;
            login.begin(visit);
            visit.run->outcome.reset();
            visit.run->taps = 0;
            for (int answers = 0; answers < moment; ++answers) {
                visit.service.serveNext();
                visit.run->loop.turn();
            }
            isOver = visit.run->isIn() && moment > 0;
            event.happen(visit);
            check(visit);
        }
}
}

TEST_CASE("link: whatever interrupts a login, the player comes back to his account by himself or by one tap")
{
    const ExpectedLog attempts("login attempt"), rest("failed: "), silence("does not answer"), closed("Authentication error");
    for (const auto& event : EVENTS)
        atEveryMoment(event, [](SlowVisit& visit) {
            visit.run->settle();
            CHECK(visit.run->isIn());
            CHECK(visit.run->taps <= 1);
            CHECK(visit.hasHisAccount());

            visit.restart(); // whatever was pending is settled now
            visit.run->settle();
            CHECK(visit.run->isIn());
            CHECK(visit.run->taps == 0);
            CHECK(visit.hasHisAccount());
            CHECK((visit.run->identity.kind() == AuthenticationType::GUEST) == visit.service.accounts.contains(DEVICE));
        });
}

TEST_CASE("link: nobody forgets who he is, or becomes somebody else, because of who plays in another window")
{
    const ExpectedLog refused("failed: ");
    const std::string ben = "ben@home.example", next = "another password";
    for (const bool isNobody : {false, true})
        for (const bool isChangedHere : {false, true}) { // his password
            CAPTURE(isNobody);
            CAPTURE(isChangedHere);
            SlowVisit visit;
            visit.service.accounts = {{ANN.email, {ANN.password, 7}}, {ben, {"bens password", 8}}};
            logIn(visit, ANN.email, ANN.password);
            visit.run->settle();
            OtherWindow other(visit.files);
            other.identity.forget();
            if (!isNobody) {
                other.identity.email = ben;
                other.identity.setPassword("bens password");
                other.identity.keepForNextStart();
            }
            if (isChangedHere)
                visit.run->connectionFlow.changePassword(ANN.password, next);
            visit.service.serveNext();
            visit.run->loop.turn();
            visit.service.accounts[ANN.email].password = next;
            visit.run->connectionFlow.reconnect();
            while (visit.service.serveNext())
                visit.run->loop.turn();
            CHECK(visit.run->identity.email == ANN.email);
            using Outcome = ConnectionFlow::Outcome; // refused: he is asked for the new password
            CHECK(visit.run->outcome == (isChangedHere ? Outcome::In : Outcome::Refused));
            CHECK(OtherWindow(visit.files).identity.email == (isNobody ? "" : ben)); // who comes in at the next start
        }
}

TEST_CASE("link: a member of the social network who is refused does not become the guest of another window")
{
    const ExpectedLog refused("failed: ");
    SlowVisit visit;
    visit.service.accounts = {{"17", {"a token", 7}}, {DEVICE, {DEVICE, 8}}};
    visit.run->identity.social = {"17", "a token", "Ann Smith", "EUR"};
    visit.run->connectionFlow.connect(AuthenticationType::FACEBOOK);
    visit.run->settle();
    OtherWindow(visit.files).identity.begin(AuthenticationType::GUEST);
    visit.service.accounts["17"].password = "another token";
    visit.run->connectionFlow.reconnect();
    while (visit.service.serveNext())
        visit.run->loop.turn();
    CHECK(visit.run->outcome == ConnectionFlow::Outcome::Refused);
}

TEST_CASE("link: a log-out ends whatever is under way")
{
    const Interruption logOut{"a log-out", [](SlowVisit& visit) {
                                  visit.run->identity.forget();
                                  visit.run->connectionFlow.logOut();
                                  visit.run->outcome.reset();
                              }};
    const ExpectedLog rest("failed: "), given("errorString=ConnectionLost");
    atEveryMoment(logOut, [](SlowVisit& visit) {
        const auto calls = visit.service.http.calls.size();
        while (visit.service.serveNext())
            visit.run->loop.turn();
        visit.run->window.dispatch(DEACTIVATE);
        visit.wait(1000);
        visit.run->window.dispatch(ACTIVATE);
        visit.wait(4000); // longer than a token lasts
        CHECK(visit.service.http.calls.size() == calls);
        CHECK(visit.service.network.lines == 0);
        CHECK_FALSE(visit.run->prompt.isOpen());
        CHECK_FALSE(visit.run->outcome);
        CHECK(visit.run->link.model.player.userId == -1);
    });
}

TEST_CASE("link: a login can be killed between any two changes of what is kept")
{
    const ExpectedLog rest("failed: ");
    for (const auto& login : LOGINS)
        for (int changes = 0, isOver = 0; !isOver; ++changes) {
            CAPTURE(login.name);
            CAPTURE(changes);
            SlowVisit visit;
            login.begin(visit);
            visit.files.changesLeft = changes;
            visit.run->settle();
            isOver = !visit.files.hasDied;
            visit.restart();
            visit.run->settle();
            CHECK(visit.hasHisAccount());
            CHECK(visit.run->taps <= 1);
        }
}

TEST_CASE("link: a guest whom the server has lost is a new one, and nobody else")
{
    const ExpectedLog refused("failed: "), attempts("login attempt");
    for (const bool hasSignedUp : {false, true}) { // with an address whose account opens with the same password
        SlowVisit visit;
        if (hasSignedUp) {
            signUpAsSomebodyWithHisPassword(visit);
            visit.service.serveNext(); // the guest's login; the rest is not heard
        } else {
            comeBackAsGuest(visit);
        }
        visit.run->settings.set(Setting::GUEST_WARNING, 1);
        visit.service.accounts.erase(DEVICE);
        visit.restart();
        visit.run->settle();
        CHECK(visit.run->link.model.player.userId > 100);
        CHECK(visit.run->identity.email.empty());
        CHECK(visit.run->taps == 1); // he has chosen that
        CHECK(visit.run->settings.number(Setting::GUEST_WARNING) == 0); // so that he is told

        // He reads that he is refused, and only when he asks for it he is somebody new, unless a service fails.
        visit.service.accounts.erase(DEVICE);
        const auto play = [&](std::initializer_list<Way> ways) {
            for (const auto way : ways) {
                visit.service.serveNext(way);
                visit.run->loop.turn();
            }
            return visit.run->outcome;
        };
        visit.run->connectionFlow.reconnect();
        CHECK(play({Way::Answer}) == ConnectionFlow::Outcome::Refused);
        visit.run->connectionFlow.connect(AuthenticationType::GUEST);
        CHECK(play({Way::Fail, Way::Answer}) == ConnectionFlow::Outcome::Failed);
        CHECK_FALSE(visit.service.accounts.contains(DEVICE));
    }
}

TEST_CASE("link: a guest's lost sign-up is found again, also after somebody else has played here")
{
    const ExpectedLog refused("failed: "), given("errorString=ConnectionLost");
    for (const bool isHimself : {false, true}) { // by what he had signed up with
        SlowVisit visit;
        visit.service.accounts["ben@home.example"] = {"another password", 8};
        signUpUnheard(visit);
        visit.run->connectionFlow.logOut();
        isHimself ? logIn(visit, ANN.email, ANN.password) : logIn(visit, "ben@home.example", "another password");
        visit.run->settle();
        CHECK(visit.run->link.model.player.userId == (isHimself ? 7 : 8));

        visit.restart();
        visit.run->settle();
        visit.run->connectionFlow.connect(AuthenticationType::GUEST);
        visit.run->settle();
        CHECK(visit.run->taps == 0);
        CHECK((visit.run->link.model.player.userId == 7) == !isHimself); // who knows where his account is begins a new one
    }
}

TEST_CASE("link: logins belong together until the player logs out, or is refused")
{
    const ExpectedLog refused("failed: "), given("errorString=ConnectionLost");
    SlowVisit visit;
    const auto logIn = [&](auto begin) {
        begin();
        visit.run->outcome.reset();
        while (!visit.run->outcome) {
            visit.run->loop.turn();
            visit.service.serveNext();
        }
        std::string session;
        for (const auto& call : visit.service.http.calls)
            if (call.request.url.find("/login") != std::string::npos)
                session = nlohmann::json::parse(call.request.body)["clientSessionId"];
        return session;
    };
    auto& flow = visit.run->connectionFlow;
    const auto first = logIn([&] { flow.connect(AuthenticationType::GUEST); });
    CHECK(!first.empty());
    CHECK(logIn([&] { flow.signUp(ANN); }) == first);
    visit.clock.time += 1;
    visit.run->identity.setPassword("a wrong one");
    visit.run->identity.keepForNextStart();
    CHECK(logIn([&] { flow.reconnect(); }) == first);
    visit.run->identity.setPassword(ANN.password);
    const auto second = logIn([&] { flow.reconnect(); });
    CHECK(second != first);
    flow.logOut();
    CHECK(logIn([&] { flow.connect(AuthenticationType::GUEST); }) != second);
}
