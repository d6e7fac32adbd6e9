#include "messages/casino/requests.h"
#include "messages/poker/messages.h"
#include "platform/system_clock.h"
#include "running.h"
#include <csignal>
#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {
// The server in a process of its own, so that it can be killed. Through a pipe it says that it is there.
pid_t serveApart(RunningServer& server)
{
    int ends[2];
    REQUIRE(pipe(ends) == 0);
    const pid_t process = fork();
    char sign = 0;
    if (process == 0) {
        const SystemClock clock;
        practice::PracticeServer apart(server.settings, clock);
        if (write(ends[1], &sign, 1) == 1)
            apart.run();
        _exit(0);
    }
    REQUIRE(read(ends[0], &sign, 1) == 1);
    close(ends[0]);
    close(ends[1]);
    return process;
}
}

TEST_CASE("practice: a kill at any moment loses nothing that was answered, and leaves every hand to be played on")
{
    RunningServer server;
    server.server.reset();
    pid_t process = serveApart(server);
    Client client(server, "guest");
    UpdateConfigurationRequest noHolds;
    noHolds.autoHoldBehavior = VPAutoHoldBehavior::None; // no time is lost on strategy after each start
    REQUIRE(client.ask(noHolds).isSuccess);

    int requests = 0, kills = 0;
    const auto ask = [&](const auto& request) {
        std::thread killer;
        if (++requests % 7 == 0) // some kills come before the request is carried out, some after
            killer = std::thread([process, moment = 300 * (++kills % 10)] {
                usleep(static_cast<useconds_t>(moment));
                kill(process, SIGKILL);
            });
        client.ask(request);
        if (killer.joinable()) {
            killer.join();
            waitpid(process, nullptr, 0);
            process = serveApart(server);
            const auto session = client.session;
            client.reconnect(server);
            CHECK(client.session == session);
        }
    };

    std::int64_t balance = 100'000;
    while (kills < 12) {
        ask(VPDealRequest{8, 100, {}});
        const auto open = client.ask(VPListGamesRequest{false}).gameList;
        if (open.empty()) // killed before it
            continue;
        balance -= 100;
        const auto& id = open.front().gameInstanceId;
        const auto state = [&] { return client.ask(VPGameStateRequest{id}); };
        const auto dealt = state().hand;
        while (kills < 20 && state().creditsWon < 0)
            ask(VPDrawRequest{id, {}, std::vector<int>{0, 1}, {}, {}});
        CHECK(state().hand[0] == dealt[0]);
        balance += state().creditsWon;
        while (kills < 20 && !client.ask(VPListGamesRequest{false}).gameList.empty())
            ask(VPCompleteGameRequest{id});
    }
    CHECK(kills < 20); // else some step has failed again and again, and not because of the kills
    client.reconnect(server);
    CHECK(client.welcome.credits == balance);
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
}
