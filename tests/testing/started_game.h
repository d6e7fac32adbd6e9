#pragma once
#include "services/json_fields.h"
#include "shell/app.h"
#include "testing/person.h"
#include "testing/practice_world.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

inline constexpr auto ChooseGuest = "Log in with\na guest account";

// The whole game, on a phone unless a test asks for more, and the services it talks to. Frames that just pass by are not drawn,
// which would take most of the time; the platform's picture() draws one.
struct StartedGame : Frames {
    explicit StartedGame(HeadlessOptions options = {})
    {
        options.arguments.push_back("--package=" + (world.folder.path / "package").string());
        platform = makeHeadlessPlatform(std::move(options));
    }
    World world;
    std::unique_ptr<HeadlessPlatform> platform;
    std::optional<App> app;
    std::optional<Person> person;

    void start()
    {
        app.emplace(*platform);
        person.emplace(*platform, app->services().stage);
        platform->setFrames(this);
    }
    ~StartedGame() override { platform->setFrames(nullptr); }
    bool advance(double seconds) override { return m_passesBy = app->advance(seconds); }
    bool isMoving() const override { return app->isMoving(); }
    void draw() override
    {
        if (!std::exchange(m_passesBy, false))
            app->draw();
    }

    Services& services() { return app->services(); }

    Json turnSwitch(const std::string& name, const Json& body)
    {
        const auto& web = world.server->web();
        std::optional<Json> reply;
        const auto call
            = platform->http().send({.url = "http://" + web.host + ":" + std::to_string(web.port) + "/practice/" + name,
                                        .method = "POST",
                                        .body = body.dump()},
                [&](const HttpResponse& response) {
                    REQUIRE(response.status == 200);
                    reply = Json::parse(response.body);
                });
        REQUIRE(platform->waitFor([&] { return reply.has_value(); }));
        return *reply;
    }
    // Lets the game's own time go on as well as the real one, in which its services answer.
    bool until(const std::function<bool()>& done)
    {
        for (int i = 0; i < 4000; ++i) {
            platform->pass(50);
            if (done())
                return true;
            platform->waitFor([] { return false; }, 5);
        }
        return false;
    }
    bool shows(std::string_view text)
    {
        return until([&] { return person->find(text); });
    }
    void press(std::string_view text)
    {
        REQUIRE(shows(text));
        person->press(text);
    }
    // For the first time, as a guest, up to the main screen at rest.
    void comeIn()
    {
        start();
        press(ChooseGuest);
        press("OK");
        REQUIRE(shows("$1,000"));
        platform->pass(1000);
    }

private:
    bool m_passesBy = false;
};
