#include "account/form_field.h"
#include "account/text_keys.h"
#include "testing/logged.h"
#include "testing/started_game.h"

TEST_CASE("shell: the stage is as large as the device needs, with the art that suits it")
{
    using enum FormFactor;
    const struct {
        Size screen;
        FormFactor form;
        Size stage;
        int artScale;
    } cases[]{
        {{1920, 1080}, Phone, {1137.8f, 640}, 2},
        {{1080, 1920}, Phone, {1137.8f, 640}, 2}, // held upright
        {{800, 480}, Phone, {1066.7f, 640}, 1},
        {{960, 640}, Phone, {960, 640}, 1},
        {{1024, 600}, Phone, {1092.3f, 640}, 1}, // larger one way only
        {{1600, 480}, Phone, {2133.3f, 640}, 1},
        {{800, 780}, Phone, {960, 936}, 1},
        {{2208, 1840}, Phone, {1104, 920}, 2},
        {{300, 0}, Phone, {960, 640}, 1}, // in a frame of a page that is still closed
        {{2048, 1536}, Tablet, {1024, 768}, 2},
        {{1280, 800}, Tablet, {1228.8f, 768}, 2},
        {{800, 600}, Tablet, {1024, 768}, 1},
        {{760, 830}, Web, {760, 830}, 1},
        {{1400, 830}, Web, {1400, 830}, 1},
        {{2800, 1660}, Web, {1400, 830}, 2}, // a dense screen
        {{600, 830}, Web, {760, 830}, 1}, // narrower than the column: all of it, smaller
        {{0, 0}, Web, {760, 830}, 1}, // hidden by the page
        {{3000, 830}, Web, {2048, 830}, 1},
    };
    for (const auto& expected : cases) {
        const auto form = chooseForm(expected.screen, expected.form);
        CAPTURE(expected.screen.width);
        CHECK(form.form == expected.form);
        CHECK(form.stage.width == doctest::Approx(expected.stage.width).epsilon(0.0001));
        CHECK(form.stage.height == doctest::Approx(expected.stage.height).epsilon(0.0001));
        CHECK(form.artScale == expected.artScale);
    }
}

TEST_CASE("shell: whatever keeps the game from starting is named, and its button tries again")
{
    const auto service = [](const char* path, int times) { return Json{{"path", path}, {"status", 500}, {"times", times}}; };
    const int artFiles = 2, attempts = 6;
    const struct {
        const char* name; // of the switch
        Json body;
        std::string code;
        const char* button;
    } cases[]{
        {"config", {{"available", false}}, "100", nullptr},
        {"config", {{"broken", "404"}}, "101", "RETRY"},
        {"config", {{"broken", "json"}}, "101", "RETRY"},
        {"rest", service("/contentService", 1), "102", "RETRY"},
        {"rest", service("/poker/online/shared", artFiles * attempts), "102", "RETRY"},
    };
    const ExpectedLog unreachable("Unable to load"), broken("configuration is broken"), art("required texture 'game_icon_1_en'"),
        missing("Missing: "), texts("contentService/v1/strings failed");
    for (const auto& expected : cases) {
        CAPTURE(expected.code);
        StartedGame game;
        game.turnSwitch(expected.name, expected.body);
        game.start();
        REQUIRE(game.shows(expected.code));
        game.platform->picture().save(std::string("build/pictures/maintenance-") + expected.code + ".png");
        game.turnSwitch("config", {{"available", true}, {"broken", ""}});
        if (expected.button)
            game.press(expected.button);
        else
            game.platform->back(); // the same, whatever the service calls the button
        CHECK(game.shows(CHOOSE_GUEST));
    }
}

TEST_CASE("shell: whose app ended while he signed up has his account at the next start, or reads that nobody knows")
{
    const BothManners manner;
    for (const bool triesAgain : {true, false}) { // or he plays as a guest
        CAPTURE(triesAgain);
        StartedGame game;
        game.start();
        game.press("Create an account");
        REQUIRE(game.shows("Sign up"));
        const std::string typed[]{"ann@home.example", "Ann", "Smith", "a long password", "a long password"};
        const auto fields = allOf<FormField>(game.services().entrance);
        REQUIRE(fields.size() == std::size(typed));
        for (std::size_t i = 0; i < fields.size(); ++i)
            fields[i]->setText(typed[i]);
        game.turnSwitch("rest", {{"path", "/v1/accounts"}, {"delay", 60'000}});
        game.press("Sign up");
        REQUIRE(game.until([&] { return game.world.hasNoFaultLeft(); }));

        const ExpectedLog failed("failed: "), attempts("login attempt");
        game.turnSwitch("rest", {{"path", "/v2/login"}, {"status", 500}});
        game.start();
        CHECK(game.shows("We don’t know yet whether this has worked. Please try again soon."));
        CHECK(game.person->find("ann@home.example"));
        CHECK(game.person->find("Log in")); // he can log in as well
        if (triesAgain) {
            game.start();
            CHECK(game.shows("$1,000"));
            CHECK(game.shows("From now on you log in with ann@home.example and your new password."));
        } else {
            game.platform->back();
            game.press(CHOOSE_GUEST);
            game.press("OK");
            CHECK(game.shows("$1,000"));
            CHECK_FALSE(game.person->find(game.services().texts.get(LoginMessage::FAILURE_NOLVAR_CREATE)));
        }
    }
}

TEST_CASE("shell: the splash dissolves into the first screen, and then all is at rest")
{
    StartedGame game;
    game.start();
    const auto& stage = game.app->services().stage;
    REQUIRE(game.until([&] { return game.person->find(CHOOSE_GUEST); }));
    CHECK(stage.isMoving());
    for (int i = 1; i <= 9; ++i) {
        game.platform->picture().save("build/pictures/feel-start-" + std::to_string(i) + ".png");
        game.platform->pass(33);
    }
    CHECK_FALSE(stage.isMoving());
    game.press(CHOOSE_GUEST);
}

TEST_CASE("shell: without its configuration the game shows at least whose it is")
{
    const TemporaryFolder package;
    for (const auto* folder : {"assets", "fonts"})
        std::filesystem::create_symlink(std::filesystem::absolute("build/package") / folder, package.path / folder);
    const ExpectedLog unable("Unable to load config/game-config.xml"), speechless("language isn't supported");
    const auto platform = makeHeadlessPlatform({.arguments = {"--package=" + package.path.string()}});
    App app(*platform);
    platform->setFrames(&app);
    platform->pass(100);
    const auto picture = platform->picture().rgba;
    CHECK(std::count_if(picture.begin(), picture.end(), [](auto part) { return part > 100 && part < 255; }) > 10000);
    platform->setFrames(nullptr);
}

TEST_CASE("shell: a maintenance of which nothing is said keeps nobody out")
{
    StartedGame game;
    game.turnSwitch("config", {{"broken", "silent"}});
    game.start();
    CHECK(game.shows(CHOOSE_GUEST));
}

TEST_CASE("shell: an app that is too old sends the player to its store, and starts no game")
{
    StartedGame game;
    game.turnSwitch("config", {{"minimumVersion", "9.0.0"}});
    game.turnSwitch("rest", {{"path", "/poker/online/shared"}, {"status", 404}, {"times", 99}}); // the new art has other files
    game.start();
    for (int i = 0; i < 2; ++i) // he may come back without the new version
        game.press("OK");
    const auto store = game.services().config.current().poker.storeAndroid;
    CHECK(game.platform->device().opened == std::vector{store, store});
    CHECK_FALSE(game.person->find(CHOOSE_GUEST));
}

TEST_CASE("shell: a guest comes in, sees his balance, logs out by the side menu and comes back")
{
    StartedGame game;
    game.comeIn();
    game.platform->picture().save("build/pictures/main-phone.png");

    game.platform->window().dispatch(MENU);
    game.platform->pass(400);
    game.press("LOG OUT");
    const auto& services = game.app->services();
    CHECK_FALSE(services.link.serverLink.isConnected());
    game.press("No, thanks");
    game.platform->pass(400);
    game.press(CHOOSE_GUEST);
    CHECK(game.until([&] { return services.entrance.children().empty() && services.healthMonitor.isConnected(); }));
    CHECK(game.shows("$1,000"));
    game.platform->back();
    CHECK(game.shows("Calling it a day?"));

    const LoggedLines log;
    game.app->services().healthMonitor.dispatch(HealthMonitor::LOST, HealthMonitor::Loss::Idle); // as in a page
    CHECK(log.contain("analytics event: 30")); // ClientAction::TimedOut
}

TEST_CASE("shell: a guest who gets an account keeps his screen, but another player gets a new one")
{
    const BothManners manner;
    StartedGame game;
    game.comeIn();
    auto& services = game.app->services();
    const auto screen = services.stage.children()[1]->lifetime().watch(); // above the background
    const Lifetime owner;
    bool isIn = false;
    services.connectionFlow.on(
        ConnectionFlow::ENDED, owner, [&](auto outcome) { isIn = outcome == ConnectionFlow::Outcome::In; });
    const auto comesIn = [&] { return game.until([&] { return std::exchange(isIn, false); }); };
    services.connectionFlow.signUp({"ann@home.example", "Ann", "", "a long password"});
    REQUIRE(comesIn());
    CHECK_FALSE(services.identity.email.empty());
    CHECK_FALSE(screen.expired());
    const PossibleLog unanswered("VPListGames failed!"); // what the first login asks for, unless the answer is quick
    services.connectionFlow.connect(AuthenticationType::GUEST); // this device's next one
    REQUIRE(comesIn());
    CHECK(screen.expired());
    CHECK(game.shows("$1,000"));
}

TEST_CASE("shell: the player finds his screen as he left it")
{
    StartedGame game;
    game.comeIn();
    const auto before = game.platform->picture();

    game.platform->window().loseContext();
    game.platform->pass(100);
    CHECK(game.platform->picture().rgba == before.rgba);

    game.platform->setActive(false);
    const int drawn = game.platform->framesDrawn();
    game.platform->pass(90'000); // long enough for the link to be lost
    CHECK(game.platform->framesDrawn() == drawn);
    game.platform->setActive(true);
    CHECK(game.until([&] { return game.app->services().healthMonitor.isConnected(); }));
    game.platform->pass(1000);
    CHECK(game.platform->picture().rgba == before.rgba);

    // He has played elsewhere meanwhile.
    game.turnSwitch("player", {{"player", game.app->services().link.model.player.userId}, {"balance", 250000}});
    CHECK(game.shows("$2,500"));

    game.platform->resize(1200, 640);
    game.platform->pass(100);
    CHECK(game.app->services().stage.viewport() == Rectangle{120, 0, 960, 640});
    CHECK(game.shows("$2,500"));
}

TEST_CASE("shell: on a screen with smaller pixels the same pictures are shown, but sharper")
{
    StartedGame game;
    game.comeIn();
    auto& services = game.app->services();
    const auto icon = services.assets.texture(services.artFiles.lobbyIcon(1));
    const auto size = icon->size;
    const auto before = game.platform->picture();

    game.platform->resize(1920, 1280);
    const Lifetime owner;
    bool isOver = false;
    services.loader.whenTried(owner, [&] { isOver = true; });
    REQUIRE(game.until([&] { return isOver; }));
    CHECK(icon->scale == 2);
    game.platform->pass(100);
    CHECK(icon->size.width == doctest::Approx(size.width).epsilon(0.01));
    // Seen from afar nothing has changed.
    const auto after = game.platform->picture();
    after.save("build/pictures/lobby-sharper.png");
    double difference = 0;
    for (int i = 0, row = before.width * 4; i < int(before.rgba.size()); ++i) {
        const int x = i % row / 4 * 8 + i % 4, y = i / row * 2; // the first of four pixels
        int sum = 0;
        for (const int next : {0, 4, row * 2, row * 2 + 4})
            sum += after.rgba[std::size_t(y * row * 2 + x + next)];
        difference += std::abs(sum / 4 - before.rgba[std::size_t(i)]);
    }
    CHECK(difference / double(before.rgba.size()) < 3);
}
