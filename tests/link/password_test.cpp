#include "link/client_run.h"
#include "services/other_window.h"
#include "testing/logged.h"

namespace {
using Way = SlowService::Way;
const std::string ANN = "ann@home.example", PASSWORD = "a long password";

// Ann plays, and changes her password.
struct AnnsVisit : SlowVisit {
    AnnsVisit()
    {
        service.accounts[ANN] = {PASSWORD, 7};
        run->identity.begin(ANN, PASSWORD);
        run->connectionFlow.connect(AuthenticationType::NOLVAR);
        run->settle();
    }
};
}

TEST_CASE("link: a new password whose answer comes late does not take the place of one that another window has set since")
{
    AnnsVisit visit;
    visit.run->connectionFlow.changePassword(PASSWORD, "first password");
    OtherWindow other(visit.files);
    other.identity.setPassword("second password");
    other.identity.keepForNextStart();
    visit.service.serveNext();
    visit.run->loop.turn();
    CHECK(OtherWindow(visit.files).identity.password() == "second password");
}

TEST_CASE("link: a changed password is never lost, whatever becomes of the answer, and the old one blamed only if it is wrong")
{
    using News = AccountLogin::News;
    const ExpectedLog rest("failed: ");
    for (const bool happens : {false, true}) // though the service has failed afterwards
        for (const auto login : {Way::Answer, Way::Fail})
            for (const bool isRight : {true, false}) { // what he has typed at his next attempt
                AnnsVisit visit;
                News news{};
                const Lifetime owner;
                visit.run->connectionFlow.on(ConnectionFlow::LOGIN_CHANGED, owner, [&](News what) { news = what; });
                const auto change = [&](const std::string& current, std::initializer_list<Way> ways) {
                    visit.run->connectionFlow.changePassword(current, "another password");
                    for (const auto way : ways)
                        visit.service.serveNext(way), visit.run->loop.turn();
                    while (visit.service.serveNext())
                        visit.run->loop.turn();
                };
                if (happens)
                    visit.service.accounts[ANN].password = "another password";
                change(PASSWORD, {Way::Fail, login});
                CHECK(news == (happens && login == Way::Answer ? News::Done : News::Unknown));

                change(isRight ? visit.service.accounts[ANN].password : "a wrong one", {});
                CHECK(news == (isRight || happens ? News::Done : News::Refused));
                visit.restart();
                visit.run->settle();
                CHECK(visit.run->taps == 0);
                CHECK(visit.hasHisAccount());
            }
}

TEST_CASE("link: a password that changes while the old one is on its way keeps nobody out")
{
    const ExpectedLog refused("failed: ");
    AnnsVisit visit;
    visit.run->connectionFlow.changePassword(PASSWORD, "another password");
    visit.run->monitor.fakeTimeout();
    visit.run->settle();
    CHECK(visit.run->isIn());
    CHECK(visit.run->taps == 0);
    CHECK(visit.run->outcome == ConnectionFlow::Outcome::In);
}

TEST_CASE("link: an empty answer of somebody on the way changes no password")
{
    const ExpectedLog refused("failed: ");
    AnnsVisit visit;
    visit.run->connectionFlow.changePassword(PASSWORD, "another password");
    visit.service.http.answer(200, "");
    while (visit.service.serveNext())
        visit.run->loop.turn();
    visit.restart();
    visit.run->settle();
    CHECK(visit.run->taps == 0);
    CHECK(visit.hasHisAccount());
}

TEST_CASE("link: who has to log in again, since his password was changed elsewhere, hears no more of the game server")
{
    const ExpectedLog refused("failed: ");
    AnnsVisit visit;
    visit.service.accounts[ANN].password = "another password";
    visit.run->monitor.fakeTimeout(); // as when his token could not be renewed: the link itself still stands
    while (visit.service.serveNext())
        visit.run->loop.turn();
    CHECK(visit.run->outcome == ConnectionFlow::Outcome::Refused);
    CHECK(visit.service.network.lines == 0);
}

TEST_CASE("link: whoever sends a new password while the link is lost stays in his game, also when the services fail")
{
    const ExpectedLog rest("failed: "), attempt("login attempt");
    AnnsVisit visit;
    std::exchange(visit.service.network.reports, {}).closed();
    visit.run->connectionFlow.changePassword(PASSWORD, "another password");
    visit.service.serveNext(Way::Fail);
    visit.run->settle();
    CHECK(visit.run->taps == 0);
    CHECK(visit.hasHisAccount());
    CHECK(visit.service.accounts[ANN].password == "another password");
}
