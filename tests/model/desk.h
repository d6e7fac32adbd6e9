#pragma once
#include "link/client_link.h"
#include "testing/fake_network.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>

// A client with a player who is logged in, and games 1 to 3.
struct Desk {
    Desk()
    {
        link.connectionHandler.setServers({{"127.0.0.1", 9899, Encryption::None}});
        login();
        network.sent.clear();
    }
    static AuthenticationSuccessfulEvent accepted()
    {
        AuthenticationSuccessfulEvent event;
        event.credits = 1000;
        event.session = "s1";
        event.permissions = {0, 2, 7};
        for (int id = 1; id <= 3; ++id)
            event.gameList.push_back({id, true, GameType::VideoPoker, {}, GamePlayerData{.gameLevel = id, .credits = 50}});
        event.player.emplace();
        event.player->playerLevel = 3;
        event.player->playerLevelThresholds = {100, 250};
        event.player->vpBetMultipliers = {100};
        event.player->lobbySpins = 95;
        event.player->friends = {{.userId = 7, .displayName = "Zoë"}};
        return event;
    }
    void login()
    {
        link.connectionHandler.login({.session = "account", .applicationToken = "token"}, owner,
            [this](const Result<>& result) { logins += result ? "accepted " : result.error() + " "; });
        network.reports.opened(true);
        say(accepted());
    }

    void receive(const Record& message)
    {
        network.reports.received(encodeFrame(PluginMessageFrame{std::string(CASINO_PLUGIN), message}));
    }
    template <class Event> void say(const Event& event) { receive(encodeEvent(event)); }
    RequestEnvelope request() // the last one that was sent
    {
        REQUIRE(!network.sent.empty());
        const auto& frame = network.sent.back();
        REQUIRE(std::holds_alternative<PluginRequestFrame>(frame));
        return *decode<RequestEnvelope>(std::get<PluginRequestFrame>(frame).record);
    }
    template <class Reply> void reply(Reply reply)
    {
        reply.isSuccess = reply.errodCode == Response::NO_CODE;
        const auto asked = request();
        receive(encodeReply(reply, asked.type, asked.requestId));
    }
    // Sends a request and lets the server answer at once.
    template <class Request> void ask(Request question, typename Request::Reply answer)
    {
        link.transactionHandler.send(std::move(question));
        reply(std::move(answer));
    }

    TestClock clock;
    Loop loop{clock};
    FakeNetwork network;
    Lifetime owner;
    ClientLink link{loop, network};
    Model& model = link.model;
    Player& player = link.model.player;
    std::string logins;
};
