#include "link/health_monitor.h"
#include "model/desk.h"
#include "testing/fake_window.h"

TEST_CASE_FIXTURE(Desk, "link: a login says who asks, and is answered when the model is up to date")
{
    std::string heard;
    link.transactionHandler.on(RECEIVED<AuthenticationSuccessfulEvent>, owner, [&] { heard += "listener "; });
    link.connectionHandler.login({.session = "s1", .applicationToken = "token"}, owner, [&](const Result<>& result) {
        heard += result && player.state() == PlayerState::LoggedIn && player.session == "s1" ? "sender " : "early ";
    });
    CHECK(network.address == "127.0.0.1:9899");
    CHECK(network.lines == 1); // the old one is gone
    CHECK(player.state() == PlayerState::LoggingIn);
    network.reports.opened(true);

    Record payload;
    payload.set("c", "s1");
    payload.set("1", "token");
    CHECK(*std::get<LoginFrame>(network.sent.back()).record.find("B") == Record::Value(payload));
    say(accepted());
    CHECK(heard == "sender listener ");
    CHECK(player.hasPermission(Permission::CanInit));
    CHECK(!player.hasPermission(Permission::CanGaffe));
    CHECK(player.permissions.size() == 2); // an unknown one is left out
}

TEST_CASE_FIXTURE(Desk, "link: a login that fails says why and leaves the player as he was")
{
    logins.clear();
    const auto begin
        = [&] { link.connectionHandler.login({}, owner, [this](const Result<>& result) { logins += result.error() + " "; }); };
    begin();
    network.reports.opened(false);
    begin();
    network.reports.opened(true);
    say(AuthenticationFailedEvent{"Closed for tonight"});
    begin();
    network.reports.opened(true);
    network.reports.closed();
    CHECK(logins == "ConnectionFailed Closed for tonight ConnectionClosed ");
    CHECK(player.permissions.empty());
    CHECK(player.state() == PlayerState::Disconnected);
    CHECK(player.playerLevel() == 3);
    CHECK(model.friends.size() == 1);
}

TEST_CASE_FIXTURE(Desk, "link: an odd entry in a login's lists keeps nobody out, and what else cannot be read is no login")
{
    auto event = encode(accepted());
    const auto add = [&](Record& to, const char* list, Record odd) {
        auto entries = to.has(list) ? std::get<Records>(*to.find(list)) : Records();
        entries.insert(entries.begin(), std::move(odd));
        to.set(list, std::move(entries));
    };
    const auto receiveLogin = [&](Record payload) {
        logins.clear();
        link.connectionHandler.login({}, owner, [this](const Result<>& result) { logins += result ? "in" : result.error(); });
        network.reports.opened(true);
        receive(encode(EventEnvelope{AuthenticationSuccessfulEvent::MESSAGE_TYPE.id, std::move(payload)}));
    };
    Record somebody, theme = encode(VPSkin{.id = 2, .title = "Peacock", .backgroundColor = "102030"});
    const auto notification = encode(Notification{.type = 99, .id = "n9"}); // only a newer client knows the rest
    theme.remove("32"); // it has no message
    somebody.set("8", "no number");
    auto him = std::get<Record>(*event.find("e"));
    him.remove("V"); // he has one name only
    add(him, "p", {});
    add(him, "p", theme);
    add(him, "6", somebody);
    event.set("e", him);
    add(event, "c", {});
    add(event, "AD", notification);
    const ExpectedLog odd("an entry of a list is left out"), unknown("unsupported Notification type. Type: 99");
    receiveLogin(event);
    CHECK(logins == "in");
    CHECK(model.catalogue.games().size() == 3);
    CHECK(model.friends.size() == 1);
    CHECK(player.vpSkinsList.size() == 1);
    CHECK(model.notifications.all().empty());

    event.remove("9"); // his credits
    const ExpectedLog unreadable("AuthenticationSuccessful does not decode: missing key 9");
    receiveLogin(event);
    CHECK(logins == "UnreadableAnswer");
}

TEST_CASE_FIXTURE(Desk, "link: the link tells of pings, warnings and its end")
{
    std::string heard;
    link.serverLink.on(ServerLink::PING_ANSWERED, owner, [&] { heard += "ping "; });
    link.serverLink.on(ServerLink::IDLE_WARNING, owner, [&] { heard += "idle "; });
    link.serverLink.on(ServerLink::CLOSED, owner, [&] { heard += link.serverLink.isConnected() ? "still there " : "closed "; });
    link.serverLink.ping();
    CHECK(std::holds_alternative<PingFrame>(network.sent.back()));
    network.reports.received(encodeFrame(PingAnswerFrame{}) + encodeFrame(IdleWarningFrame{}));
    CHECK(heard == "ping idle ");

    ExpectedLog expected("The game server sent what is no message");
    network.reports.received(std::string("\0\0\0\2\6!", 6) + encodeFrame(PingAnswerFrame{}));
    CHECK(heard == "ping idle closed ");
    CHECK(network.lines == 0);
    CHECK(player.state() == PlayerState::Disconnected);

    login();
    link.connectionHandler.close(); // our own doing is no news
    CHECK(heard == "ping idle closed ");
    CHECK(network.lines == 0);
}

TEST_CASE_FIXTURE(Desk, "link: after each login the unfinished hands are asked for until the answer has come")
{
    FakeWindow window;
    Activation activation(window);
    HealthMonitor monitor(link, loop, {}, activation);
    const auto asks = [&] {
        network.sent.clear();
        clock.time += 5000;
        loop.turn();
        return !network.sent.empty() && request().type == VPListGamesRequest::MESSAGE_TYPE.id;
    };
    const ExpectedLog refused("VPListGames failed!");
    for (int logins = 0; logins < 2; ++logins) {
        monitor.start();
        reply(VPListGamesResponse{{.errodCode = ServerError::Unknown}, {}});
        CHECK_FALSE(model.catalogue.areHandsListed());
        CHECK(asks());
        reply(VPListGamesResponse{});
        CHECK(model.catalogue.areHandsListed());
        CHECK_FALSE(asks());
        monitor.stop();
    }
}

TEST_CASE("link: a request that the server passes over fails, and a new login tells what has become of it")
{
    const ExpectedLog lost("errorString=ConnectionLost");
    for (const auto form : {FormFactor::Phone, FormFactor::Web})
        for (const bool isAwaited : {true, false}) {
            CAPTURE(int(form));
            CAPTURE(isAwaited);
            Desk desk;
            FakeWindow window;
            Activation activation(window);
            HealthMonitor monitor(desk.link, desk.loop, {.form = form}, activation);
            int losses = 0, answers = 0;
            monitor.on(HealthMonitor::LOST, desk.owner, [&] { ++losses; });
            monitor.start(); // which asks for the unfinished hands
            if (isAwaited)
                desk.link.transactionHandler.send(PlayerCardRequest{7}, desk.owner, [&](const auto&) { ++answers; });
            const auto pass = [&](int seconds) {
                for (; seconds > 0; --seconds) {
                    for (const auto& frame : std::exchange(desk.network.sent, {}))
                        if (std::holds_alternative<PingFrame>(frame))
                            desk.network.reports.received(encodeFrame(PingAnswerFrame{}));
                    desk.clock.time += 1000;
                    desk.loop.turn();
                }
            };
            pass(55);
            CHECK(losses == 0); // it may be busy
            pass(15);
            CHECK(losses == int(isAwaited));
            CHECK(answers == int(isAwaited));
        }
}
