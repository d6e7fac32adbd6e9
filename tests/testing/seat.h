#pragma once
#include "services/rest/json_fields.h"
#include "testing/game_app.h"
#include "testing/practice_world.h"
#include <nlohmann/json.hpp>

// A guest who has logged in at the practice server, with all that screens need. The server can fail his requests on demand.
struct Seat {
    explicit Seat(FormFactor form = FormFactor::Phone)
        : app(form)
    {
        auto& edition = app.services.config.current();
        const auto& web = world.settings.web;
        edition.baseUrl = "http://" + web.host + ":" + std::to_string(web.port) + "/";
        app.services.rest.setServer("http", web.host, std::to_string(web.port), app.services.config.staticToken());
        logIn();
    }
    void logIn()
    {
        bool isIn = false;
        const Lifetime meanwhile;
        auto& flow = app.services.connectionFlow;
        flow.on(ConnectionFlow::ENDED, meanwhile, [&](auto outcome) { isIn = outcome == ConnectionFlow::Outcome::In; });
        flow.connect(AuthenticationType::GUEST);
        REQUIRE(waitFor([&] { return isIn; }));
        ask(VPListGamesRequest{false}); // when this is answered, so is all that the client asks after a login
    }
    // Waits for `done` while the game's own time stands still.
    bool waitFor(const std::function<bool()>& done) { return app.platform->waitFor(done); }

    // Waits for `done` while the game's own time goes on, too.
    bool until(const std::function<bool()>& done)
    {
        for (int i = 0; i < 4000; ++i) {
            app.platform->pass(50);
            if (done() || app.platform->waitFor(done, 5))
                return true;
        }
        return false;
    }

    void setPlayer(Json body) { world.setPlayer(app.model.player.userId, std::move(body)); }
    template <class Request> void failNext(int code, int times = 1)
    {
        world.turnSwitch("reply", {{"type", Request::MESSAGE_TYPE.id}, {"code", code}, {"times", times}});
    }
    template <class Request> typename Request::Reply ask(Request request)
    {
        std::optional<typename Request::Reply> reply;
        app.resources.server.send(std::move(request), owner, [&](const auto& answer) { reply = answer; });
        REQUIRE(waitFor([&] { return reply.has_value(); }));
        return *reply;
    }

    World world;
    GameApp app;
    Lifetime owner;
};
