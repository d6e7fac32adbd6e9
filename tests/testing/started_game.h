#pragma once
#include "services/rest/json_fields.h"
#include "shell/app.h"
#include "testing/network_page.h"
#include "testing/person.h"
#include "testing/practice_world.h"
#include "testing/seldom_drawn.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

inline constexpr auto CHOOSE_GUEST = "Play with\na guest account";

// The whole game, on a phone unless a test asks for more, and the services it talks to. It begins with start() or comeIn().
struct StartedGame {
    explicit StartedGame(HeadlessOptions options = {})
    {
        options.arguments.push_back("--package=" + (world.folder.path / "package").string());
        platform = makeHeadlessPlatform(std::move(options));
        if (auto* page = platform->hostPage())
            openNetwork(*page, world.settings.web.host);
    }
    World world;
    std::unique_ptr<HeadlessPlatform> platform;
    std::optional<App> app;
    std::optional<Person> person;

    void start()
    {
        app.emplace(*platform);
        person.emplace(*platform, app->services().stage);
        platform->setFrames(&m_frames.emplace(*app));
    }
    ~StartedGame() { platform->setFrames(nullptr); }

    Services& services() { return app->services(); }

    Json turnSwitch(const std::string& name, const Json& body) { return world.turnSwitch(name, body); }
    Json setPlayer(Json body) { return world.setPlayer(services().link.model.player.userId, std::move(body)); }
    void give(Json gift) { world.give(services().link.model.player.userId, std::move(gift)); }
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
        const bool isThere = until([&] { return person->find(text); });
        platform->pass(400); // until he has seen it, and can press what it offers
        return isThere;
    }
    void press(std::string_view text)
    {
        REQUIRE(shows(text));
        person->press(text);
    }
    // Starts the game for the first time, and logs in as a guest, until the main screen is at rest.
    void comeIn()
    {
        start();
        press(CHOOSE_GUEST);
        press("OK");
        REQUIRE(shows("$1,000"));
        platform->pass(1000);
    }

private:
    std::optional<SeldomDrawn> m_frames;
};
