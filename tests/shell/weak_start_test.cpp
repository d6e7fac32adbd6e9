#include "core/text.h"
#include "popups/art_names.h"
#include "practice/rules/variant.h"
#include "testing/logged.h"
#include "testing/started_game.h"

TEST_CASE("shell: art on the disk that lacks a picture keeps nobody out of the lobby or from his table")
{
    StartedGame game;
    game.comeIn();
    const auto openTable = [&] {
        game.services().screens.dispatch(Screens::GAME, {GameType::VideoPoker, 1});
        return game.shows("DEAL");
    };
    REQUIRE(openTable());
    auto& files = game.platform->files();
    const auto folder = files.list(Place::Cache, "").at(0).name + "/";
    for (const auto& file : files.list(Place::Cache, folder)) {
        const auto art = files.read(Place::Cache, folder + file.name).value();
        if (file.name.ends_with(".xml"))
            REQUIRE(files.write(
                Place::Cache, folder + file.name, replaceAll(replaceAll(art, "game_icon_1_en", "old"), "held_btn", "old")));
    }

    const ExpectedLog lobby("required texture 'game_icon_1_en'"), table("required texture 'held_btn'");
    game.start();
    REQUIRE(game.shows("$1,000"));
    CHECK(openTable());
}

TEST_CASE("shell: the game starts with all its pictures, also those that a bad line has kept from a page or from a tablet")
{
    const ExpectedLog missing("Missing: "), again("will have to reload"), configuration("Unable to load");
    const ExpectedLog bare("Texture not found"); // on the screen that says why the game does not start
    StartedGame game({.width = 2048, .height = 1536, .tablet = true});
    game.turnSwitch("config", {{"broken", "404"}});
    const auto usual = std::exchange(AssetSource::decoder, [](std::string_view url, AssetKind kind, Bytes bytes) {
        return url.find(".png") == url.npos ? decode(url, kind, std::move(bytes)) : Failure{"cut off"};
    });
    game.start();
    REQUIRE(game.shows("101"));
    AssetSource::decoder = usual;
    game.turnSwitch("config", {{"broken", ""}});
    game.turnSwitch("rest", {{"path", "kvb_tablet_x2_1-1_en.png"}, {"status", 500}});
    game.press("RETRY");
    REQUIRE(game.shows(CHOOSE_GUEST));
    const auto& services = game.services();
    for (const auto& atlas : services.artFiles.packagedAtlases())
        CHECK((services.assets.holdsAtlas(atlas.name) || atlas.name.find("_4-") != std::string::npos)); // that one comes later
    for (int id = 1; id <= practice::VARIANTS; ++id)
        CHECK(services.assets.findTexture(services.artFiles.lobbyIcon(id)));
}

TEST_CASE("shell: sounds and the art of new levels come later if the line has failed at first")
{
    const ExpectedLog missing("Missing: ");
    StartedGame game;
    const auto usual = std::exchange(AssetSource::decoder, [](std::string_view url, AssetKind kind, Bytes bytes) {
        const bool isLate = url.find("_3_en") != url.npos || url.find("spinner") != url.npos // as in a page
            || url.find(AppSound::PLAYER_LEVEL_UP) != url.npos;
        return isLate ? Failure{"cut off"} : decode(url, kind, std::move(bytes));
    });
    game.start();
    REQUIRE(game.shows(CHOOSE_GUEST));
    auto& services = game.services();
    const Lifetime owner;
    bool isOver = false;
    services.loader.whenTried(owner, [&] { isOver = true; });
    REQUIRE(game.until([&] { return isOver; }));
    const auto now = [&] { return game.platform->loop().clock().now(); };
    for (const auto end = now() + 210'000; now() < end; game.platform->waitFor([] { return false; }, 5))
        game.platform->pass(1000); // the next attempt would come much later
    AssetSource::decoder = usual;
    const auto picture = services.artFiles.levelUpPicture(1);
    game.press(CHOOSE_GUEST);
    game.press("OK");
    const auto start = now();
    CHECK(game.until([&] {
        return services.assets.findTexture(picture) && services.audio.play(AppSound::PLAYER_LEVEL_UP)
            && !services.assets.textures(Art::RECONNECT_SPINNER_PREFIX).empty();
    }));
    CHECK(now() - start < 20'000);
}

TEST_CASE("shell: while the art or the texts keep him waiting, the player reads why, in his language")
{
    {
        StartedGame speechless({.arguments = {"--language=de"}});
        speechless.turnSwitch("rest", {{"path", "/contentService"}, {"delay", 60'000}});
        speechless.start();
        CHECK(speechless.shows("Die Verbindung ist sehr schwach. Bitte prüf sie oder warte kurz."));
    }
    StartedGame game;
    const auto weak = "The connection is very weak. Please check it, or wait a moment.";
    game.turnSwitch("rest", {{"path", "/poker/online/shared"}, {"delay", 60'000}, {"times", 2}});
    game.start();
    game.platform->setActive(false);
    game.platform->pass(20'000);
    game.platform->setActive(true);
    CHECK_FALSE(game.person->sees(weak)); // he has not waited yet
    REQUIRE(game.shows(weak));
    game.platform->pass(200);
    game.platform->picture().save("build/pictures/splash-waiting.png");
    REQUIRE(game.until([&] { return game.world.hasNoFaultLeft(); }));
    game.world.moveClock(60'000);
    game.press(CHOOSE_GUEST);
    game.press("OK");
    REQUIRE(game.shows("$1,000"));

    game.turnSwitch("rest", {{"path", "/video-poker/"}, {"delay", 60'000}});
    game.services().screens.dispatch(Screens::GAME, {GameType::VideoPoker, 8});
    for (const int away : {15'000, 0}) { // when the notice is due, and while it is there
        game.turnSwitch("link", {{"player", game.services().link.model.player.userId}, {"do", "close"}});
        REQUIRE(game.shows("Try again"));
        game.platform->pass(away);
        game.press("Try again"); // which it does not cover
        REQUIRE(game.until([&] { return !game.person->find("Try again"); }));
        CHECK(game.person->sees(weak));
    }
    REQUIRE(game.until([&] { return game.world.hasNoFaultLeft(); }));
    game.world.moveClock(60'000);
    CHECK(game.until([&] { return !game.person->find(weak); })); // it is no longer true
}

TEST_CASE("shell: a call during the first start does not count as a server that is silent")
{
    const ExpectedLog missing("Missing: "), again("will have to reload");
    StartedGame game;
    const Json refusal{{"path", "/poker/online/shared"}, {"status", 500}, {"times", 2}};
    game.turnSwitch("rest", refusal);
    auto lateRefusal = refusal;
    lateRefusal["delay"] = 60'000;
    game.turnSwitch("rest", lateRefusal);
    game.start();
    REQUIRE(game.until([&] { return game.world.hasNoFaultLeft(); }));
    game.platform->setActive(false);
    game.platform->pass(20'000);
    game.platform->setActive(true);
    game.world.moveClock(60'000);
    CHECK(game.shows(CHOOSE_GUEST));
}
