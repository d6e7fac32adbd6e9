#include "display/label.h"
#include "platform/headless/headless.h"
#include "services/json_fields.h"
#include "shell/app.h"
#include "testing/logged.h"
#include "testing/practice_world.h"
#include <doctest/doctest.h>

TEST_CASE("shell: the stage is as large as the device needs, with the art that suits it")
{
    const struct {
        Size screen;
        bool isTablet;
        Size stage;
        int artScale;
    } cases[]{
        {{1920, 1080}, false, {1137.8f, 640}, 2},
        {{1080, 1920}, false, {1137.8f, 640}, 2}, // held upright
        {{800, 480}, false, {1066.7f, 640}, 1},
        {{960, 640}, false, {960, 640}, 1},
        {{1024, 600}, false, {1024, 600}, 1}, // larger one way only
        {{3000, 2000}, false, {1500, 1000}, 2},
        {{2048, 1536}, true, {1024, 768}, 2},
        {{1280, 800}, true, {1228.8f, 768}, 2},
        {{800, 600}, true, {800, 600}, 1},
    };
    for (const auto& expected : cases) {
        const auto form = chooseForm(expected.screen, expected.isTablet);
        CAPTURE(expected.screen.width);
        CHECK(form.form == (expected.isTablet ? FormFactor::Tablet : FormFactor::Phone));
        CHECK(form.stage.width == doctest::Approx(expected.stage.width).epsilon(0.0001));
        CHECK(form.stage.height == doctest::Approx(expected.stage.height).epsilon(0.0001));
        CHECK(form.artScale == expected.artScale);
    }
}

namespace {
// The whole game on a phone, and the services it talks to.
struct StartedGame {
    World world;
    std::unique_ptr<HeadlessPlatform> platform
        = makeHeadlessPlatform({.arguments = {"--package=" + (world.folder.path / "package").string()}});
    std::optional<App> app;

    void start()
    {
        app.emplace(*platform);
        platform->setFrames(&*app);
    }
    ~StartedGame() { platform->setFrames(nullptr); }

    void turnSwitch(const std::string& name, const Json& body)
    {
        const auto& web = world.server->web();
        bool done = false;
        const auto call
            = platform->http().send({.url = "http://" + web.host + ":" + std::to_string(web.port) + "/practice/" + name,
                                        .method = "POST",
                                        .body = body.dump()},
                [&](const HttpResponse& response) { done = response.status == 200; });
        REQUIRE(platform->waitFor([&] { return done; }));
    }
    static const Node* find(const Node& node, const std::string& text)
    {
        const auto* label = dynamic_cast<const Label*>(&node);
        if (label && label->text() == text)
            return label;
        for (const auto& child : node.children())
            if (const auto* found = find(*child, text))
                return found;
        return nullptr;
    }
    // Waits for the text to appear, while the game's own time goes on.
    const Node* shows(const std::string& text)
    {
        const Node* found = nullptr;
        platform->waitFor(
            [&] {
                platform->pass(50);
                found = find(app->services().stage, text);
                return found;
            },
            20'000);
        return found;
    }
    void tap(const Node& node)
    {
        const auto bounds = node.bounds(app->services().stage);
        platform->tap({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
    }
};
}

TEST_CASE("shell: whatever keeps the game from starting is named, and its button tries again")
{
    const struct {
        Json config; // of the service
        const char* code;
        const char* button;
    } cases[]{
        {{{"available", false}}, "100", nullptr},
        {{{"broken", "404"}}, "101", "RETRY"},
        {{{"broken", "json"}}, "101", "RETRY"},
    };
    const ExpectedLog unreachable("Unable to load"), broken("configuration is broken");
    for (const auto& expected : cases) {
        CAPTURE(expected.code);
        StartedGame game;
        game.turnSwitch("config", expected.config);
        game.start();
        REQUIRE(game.shows(expected.code));
        game.platform->picture().save(std::string("build/pictures/maintenance-") + expected.code + ".png");
        game.turnSwitch("config", {{"available", true}, {"broken", ""}});
        if (expected.button)
            game.tap(*game.shows(expected.button));
        else
            game.platform->back(); // the same, whatever the service calls the button
        CHECK(game.platform->waitFor([&] {
            game.platform->pass(50);
            return !StartedGame::find(game.app->services().stage, expected.code);
        }));
    }
}

TEST_CASE("shell: an app that is too old sends the player to its store, and starts no game")
{
    StartedGame game;
    game.turnSwitch("config", {{"minimumVersion", {{"major", 9}, {"minor", 0}, {"sub", 0}}}});
    game.start();
    CHECK(game.shows("OK"));
}

TEST_CASE("shell: a guest comes in, sees his balance, logs out by the side menu and comes back")
{
    StartedGame game;
    game.start();
    game.tap(*game.shows("Log in with\na guest account"));
    game.tap(*game.shows("OK"));
    CHECK(game.shows("$1,000"));
    game.platform->pass(1000);
    game.platform->picture().save("build/pictures/main-phone.png");

    game.platform->window().dispatch(MENU);
    game.platform->pass(400);
    game.tap(*game.shows("LOG OUT"));
    game.tap(*game.shows("No, thanks"));
    game.platform->pass(400);
    game.tap(*game.shows("Log in with\na guest account"));
    const auto& services = game.app->services();
    CHECK(game.platform->waitFor([&] {
        game.platform->pass(50);
        return services.windows.children().empty() && services.monitor.isConnected();
    }));
    CHECK(game.shows("$1,000"));
    game.platform->back();
    CHECK(game.shows("Calling it a night?"));
}
