#include "assets/asset_loader.h"
#include "assets/asset_store.h"
#include "assets/load_attempts.h"
#include "assets/md5.h"
#include "assets/small_png.h"
#include "display/images.h"
#include "display/page.h"
#include "platform/headless/headless.h"
#include "services/config.h"
#include "sound/audio_manager.h"
#include "testing/logged.h"
#include "testing/screen.h"
#include "testing/slow_http.h"
#include <doctest/doctest.h>
#include <fstream>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>
#include <zlib.h>

namespace {

// Answers by address, at the next frame, and remembers what was asked. What it does not know is a 404.
struct Web final : Http {
    explicit Web(Loop& owner)
        : loop(owner)
    {
    }
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress) override
    {
        asked.push_back(request.url);
        most = std::max(most, ++open);
        loop.nextFrame(lifetime, [this, done, url = request.url] {
            --open;
            const auto found = pages.find(url);
            done(found == pages.end() ? HttpResponse{404, "", {}, "<html>No such page</html>"}
                                      : HttpResponse{200, "", {}, found->second});
        });
        return std::make_unique<HttpCall>();
    }
    Loop& loop;
    std::map<std::string, Bytes> pages;
    std::vector<std::string> asked;
    int open = 0, most = 0;
    Lifetime lifetime;
};

// One run of the app; the next one finds its files.
struct Run {
    explicit Run(HeadlessPlatform& machine, std::string appVersion = "1.2.0")
        : platform(machine)
        , source({machine.files(), web, workers}, store, appVersion)
    {
        config.readAssetVersion("<versions><kvb>7</kvb></versions>");
    }
    void load(AssetList list)
    {
        bool done = false;
        loader.load(std::move(list), [&] { done = true; });
        REQUIRE(platform.waitFor([&] { return done; }));
    }
    void loadImages(std::vector<ImageFile> images)
    {
        bool done = false;
        loader.loadImages(std::move(images), [&] { done = true; });
        REQUIRE(platform.waitFor([&] { return done; }));
    }

    HeadlessPlatform& platform;
    Web web{platform.loop()};
    Workers workers{platform.loop(), 3};
    AssetStore store{1};
    AssetSource source;
    AudioManager audio{platform.sound(), platform.loop()};
    Renderer renderer;
    AppInfo app{.form = FormFactor::Phone};
    Config config{app};
    AssetLoader loader{store, source, audio, renderer, platform.loop(), app, config};
};

// "pack.zip" holds "a.png" and, outside of all folders, "../../escaped.txt".
Bytes zipOf(const std::vector<std::pair<std::string, Bytes>>& files)
{
    const auto two = [](std::size_t value) { return Bytes{static_cast<char>(value), static_cast<char>(value >> 8)}; };
    const auto four = [&](std::size_t value) { return two(value & 0xFFFF) + two(value >> 16); };
    Bytes all, list;
    for (const auto& [name, content] : files) {
        const auto sum = crc32(0, reinterpret_cast<const Bytef*>(content.data()), static_cast<uInt>(content.size()));
        const auto common = four(10) + four(0) + four(0).substr(2) + four(sum) + four(content.size()) + four(content.size())
            + two(name.size()) + two(0);
        list += "PK\1\2" + two(10) + common + two(0) + two(0) + two(0) + four(0) + four(all.size()) + name;
        all += "PK\3\4" + common + name + content;
    }
    return all + list + "PK\5\6" + four(0) + two(files.size()) + two(files.size()) + four(list.size()) + four(all.size())
        + two(0);
}

const Bytes MAP = R"(<TextureAtlas imagePath="x.png"><SubTexture name="card_2" x="0" y="0" width="2" height="2"/>
    <SubTexture name="Card_10" x="2" y="0" width="2" height="2" frameX="-3" frameY="-1" frameWidth="6" frameHeight="4"/></TextureAtlas>)";
const std::string FOLDER = "http://art/poker/";

void putAtlas(Web& web, const std::string& name, std::uint8_t red)
{
    web.pages[FOLDER + name + ".png?v=7"] = pngOf(4, 2, red);
    web.pages[FOLDER + name + ".xml?v=7"] = MAP;
}

}

TEST_CASE("assets: file names in the cache are the digests that everybody knows")
{
    CHECK(md5("") == "d41d8cd98f00b204e9800998ecf8427e");
    CHECK(md5("The quick brown fox jumps over the lazy dog") == "9e107d9d372bb6826bd81d3542a419d6");
    CHECK(md5("12345678901234567890123456789012345678901234567890123456789012345678901234567890")
        == "57edf4a22be3c955ac49da2e2107b67a");
}

TEST_CASE("assets: an atlas gives its textures by name and by prefix, with the edges that were cut off")
{
    const auto machine = makeHeadlessPlatform();
    Run run(*machine);
    putAtlas(run.web, "kvb_0", 200);
    run.load({.atlases = {{"kvb_0", FOLDER}}});
    const auto texture = run.store.texture("Card_10");
    REQUIRE(texture);
    CHECK(texture->region == Rectangle{2, 0, 2, 2});
    CHECK(texture->frame == Rectangle{3, 1, 2, 2});
    CHECK(texture->size == Size{6, 4});
    CHECK(run.store.textures("card_").size() == 1);
    CHECK(run.store.textures("Card_") == std::vector{texture});
}

TEST_CASE("assets: themes replace one another while the old one is still shown")
{
    const auto machine = makeHeadlessPlatform();
    Run run(*machine);
    putAtlas(run.web, "old_theme", 1);
    putAtlas(run.web, "new_theme", 2);
    run.load({.atlases = {{"old_theme", FOLDER}}});
    const auto shown = run.store.texture("card_2");
    run.load({.atlases = {{"new_theme", FOLDER}}});
    const auto found = run.store.texture("card_2");
    CHECK(found != shown);
    run.store.removeAtlas("old_theme");
    CHECK(run.store.texture("card_2") == found);
    CHECK(shown->page->width() == 4);
}

TEST_CASE("assets: what was downloaded once is read from the disk, until another version of the app cleans up")
{
    const auto machine = makeHeadlessPlatform();
    REQUIRE(machine->files().write(Place::Cache, "vp_asset_version_1.1.0/old.png", "old"));
    REQUIRE(machine->files().write(Place::Cache, "friends_of_vp_asset_version_1/keep", "not ours"));
    {
        Run first(*machine);
        putAtlas(first.web, "kvb_0", 1);
        first.load({.atlases = {{"kvb_0", FOLDER}}});
        CHECK(first.web.asked.size() == 2);
    }
    Run second(*machine);
    second.load({.atlases = {{"kvb_0", FOLDER}}});
    CHECK(second.web.asked.empty());
    CHECK(second.store.findTexture("card_2"));
    const std::weak_ptr<Page> replaced = second.store.texture("card_2")->page;
    second.load({.atlases = {{"kvb_0", FOLDER}}});
    CHECK(replaced.expired()); // it takes no memory any more
    CHECK(!machine->files().exists(Place::Cache, "vp_asset_version_1.1.0"));
    CHECK(machine->files().exists(Place::Cache, "friends_of_vp_asset_version_1/keep"));

    second.config.readAssetVersion("<versions><kvb>8</kvb></versions>"); // new art has new addresses
    const ExpectedLog missing("Missing: kvb_0: http://art/poker/kvb_0.");
    second.load({.atlases = {{"kvb_0", FOLDER}}});
    CHECK(second.web.asked.size() == 2);
}

TEST_CASE("assets: error pages, half files and broken pictures are missing, and do not stay in the cache")
{
    const Bytes whole = pngOf(40, 20, 9), apology = "<html><body>Sorry</body></html>";
    Bytes damaged = zipOf({{"a.png", whole}, {"b.png", whole}}); // in its first picture
    damaged[whole.size()] ^= 1;
    struct Case {
        std::string url;
        Bytes body;
    };
    for (const auto& c : {Case{"http://art/a.png", apology}, Case{"http://art/a.png", whole.substr(0, whole.size() / 2)},
             Case{"http://art/a.png", ""}, Case{"http://art/a.jpg?type=large", "\xFF\xD8\xFF"}, Case{"http://art/a.zip", apology},
             Case{"http://art/a.zip", zipOf({{"a.png", whole}}).substr(0, 90)}, Case{"http://art/a.zip", damaged},
             Case{"http://art/a.txt", apology}, Case{"http://art/a.txt", R"({"size": )"},
             Case{"http://art/a.xml", "<Assets><Asset"}, Case{"http://art/a.mp3", apology}}) {
        CAPTURE(c.url);
        CAPTURE(c.body);
        const auto machine = makeHeadlessPlatform();
        Run run(*machine);
        run.web.pages[c.url] = c.body;
        const ExpectedLog missing("Missing: a: " + c.url + ": the file is broken");
        run.loadImages({{"a", c.url}});
        CHECK(!run.store.holds("a"));
        CHECK(!machine->files().exists(Place::Cache, run.source.cachePath(c.url)));
        CHECK(!run.loader.isLoading());
    }
}

TEST_CASE("assets: what has time makes way for what is needed, and a slow line's sounds come after the pictures")
{
    const auto machine = makeHeadlessPlatform();
    SlowHttp web;
    Workers workers(machine->loop(), 1);
    AssetStore store(1);
    AssetSource source({machine->files(), web, workers}, store, "1");
    AudioManager audio(machine->sound(), machine->loop());
    Renderer renderer;
    const AppInfo app{.form = FormFactor::Phone};
    Config config(app);
    config.current().baseUrl = "http://art/";
    config.readAssetVersion("<versions><kvb>7</kvb></versions>");
    AssetLoader loader(store, source, audio, renderer, machine->loop(), app, config);
    const Lifetime owner;
    const auto root = remoteArtRoot(config);
    const auto isAsked = [&](const std::string& name) { // and nothing beside it
        return machine->waitFor([&] { return web.running() == root + name + "?v=7"; });
    };
    const auto comes = [&](const std::string& name, const Bytes& content) {
        CAPTURE(name);
        REQUIRE(isAsked(name));
        web.answer(root + name + "?v=7", 200, content);
    };
    std::ifstream file("tests/sound/data/tone.mp3", std::ios::binary);
    const Bytes tone{std::istreambuf_iterator<char>(file), {}};
    std::string order;
    const auto tell = [&](const char* what) { return [&order, what] { order += what; }; };

    loader.loadLater({.sounds = {{"music.mp3", SoundGroup::MUSIC, root}, {"late.mp3", SoundGroup::FX, root}}});
    loader.whenLaterFilesAreThere(owner, tell("late "));
    CHECK(isAsked("late.mp3"));
    loader.load({.sounds = {{"deal.mp3", SoundGroup::FX, root}}, .particles = {}}, tell("table "));
    CHECK(isAsked("deal.mp3"));
    CHECK(!audio.play("deal.mp3")); // it is silent, which is no error
    machine->pass(900);
    CHECK(order.empty());
    machine->pass(200);
    CHECK(order == "table ");
    comes("deal.mp3", tone);
    comes("late.mp3", tone);
    comes("music.mp3", tone);
    CHECK(machine->waitFor([&] { return audio.play("music.mp3") != nullptr; }));
    for (const auto* theme : {"old/", "new/"}) { // of sounds with one name, only the last ones are still loaded
        loader.load({.sounds = {{"win.mp3", SoundGroup::FX, root + theme}}}, {});
        CHECK(isAsked(theme + std::string("win.mp3")));
        machine->pass(1100);
    }
    comes("new/win.mp3", tone);
    CHECK(machine->waitFor([&] { return audio.play("win.mp3") != nullptr; }));
    loader.load({.sounds = {{"other.mp3", SoundGroup::MUSIC, root}}}, tell("theme "));
    CHECK(machine->waitFor([&] { return order == "table late theme "; })); // nobody waits for music
    machine->pass(1100);
    comes("other.mp3", tone);
    CHECK(audio.play("deal.mp3"));
    CHECK(machine->waitFor([&] { return audio.play("music.mp3") != nullptr; }));
}

TEST_CASE("assets: a damaged file in the cache is downloaded again at once")
{
    const auto machine = makeHeadlessPlatform();
    Run run(*machine);
    const std::string url = "http://art/a.png";
    REQUIRE(machine->files().write(Place::Cache, run.source.cachePath(url), "not a picture"));
    run.web.pages[url] = pngOf(1, 1, 5);
    const ExpectedLog damaged("Damaged in the cache");
    run.loadImages({{"a", url}});
    CHECK(run.store.texture("a"));
    CHECK(machine->files().read(Place::Cache, run.source.cachePath(url)) == run.web.pages[url]);

    putAtlas(run.web, "kvb_0", 1);
    const auto map = run.source.cachePath(FOLDER + "kvb_0.xml?v=7");
    for (const char* size : {R"(width="0")", R"(width="2" x="inf")", R"(width="2" frameY="nan")"}) {
        CAPTURE(size);
        const auto broken = std::string(R"(<TextureAtlas><SubTexture name="card_2" height="2" )") + size + "/></TextureAtlas>";
        REQUIRE(machine->files().write(Place::Cache, map, broken));
        run.load({.atlases = {{"kvb_0", FOLDER}}});
        CHECK(run.store.findTexture("card_2"));
        CHECK(machine->files().read(Place::Cache, map) == MAP);
    }
}

TEST_CASE("assets: a picture that does not fit its atlas's map shows what it can, and the next start gets both anew")
{
    const auto machine = makeHeadlessPlatform();
    for (const auto& [width, downloads] : {std::pair(3, 2u), {4, 2u}, {4, 0u}}) {
        Run run(*machine);
        putAtlas(run.web, "kvb_0", 1);
        run.web.pages[FOLDER + "kvb_0.png?v=7"] = pngOf(width, 2, 1);
        run.load({.atlases = {{"kvb_0", FOLDER}}});
        CHECK(run.store.findTexture("card_2"));
        CHECK(bool(run.store.findTexture("Card_10")) == (width == 4));
        CHECK(run.web.asked.size() == downloads);
    }
}

TEST_CASE("assets: pictures come back after the graphics context was lost")
{
    Screen screen(8, 8);
    Run run(*screen.platform);
    run.web.pages["http://art/a.png"] = pngOf(8, 8, 200);
    run.loadImages({{"a", "http://art/a.png"}});
    screen.stage.setStageSize({8, 8});
    screen.stage.add<Image>(run.store.texture("a"));
    screen.frame();
    CHECK(screen.pixel(4, 4) == 0xC80000);
    screen.platform->window().loseContext();
    screen.frame();
    CHECK(screen.pixel(4, 4) == 0xC80000);
}

TEST_CASE("assets: archives give their entries by exact name, and write nothing wherever they point")
{
    const auto machine = makeHeadlessPlatform();
    Run run(*machine);
    run.web.pages["http://art/banner/resource.zip?v=7"]
        = zipOf({{"background.png", pngOf(3, 3, 1)}, {"config.txt", R"({"tag": "Store.Banner"})"}, {"../../escaped.txt", "{}"}});
    run.loadImages({{"banner", "http://art/banner/resource.zip", true}});
    REQUIRE(run.store.archive("banner"));
    const ExpectedLog missing("Missing: none");
    run.loadImages({{"banner/background", "banner.ZIP/background.png"}, {"banner/config", "banner.zip/config.txt", true},
        {"banner/escaped", "banner.zip/../../escaped.txt"}, {"none", "banner.zip/Background.png"}});
    CHECK(run.store.texture("banner/background")->size == Size{3, 3});
    CHECK(run.store.json("banner/config")->at("tag") == "Store.Banner");
    CHECK(run.store.json("banner/escaped"));
    CHECK(run.web.asked.size() == 1);
    CHECK(machine->files().list(Place::Cache, "").size() == 1); // our own
}

TEST_CASE("assets: any broken archive is refused or gives whole entries")
{
    const auto good = zipOf({{"a.txt", "some content"}, {"b.txt", "more"}});
    for (std::size_t i = 0; i < good.size(); ++i)
        for (const int change : {1, 0x80, 0xFF}) {
            auto bad = good;
            bad[i] = static_cast<char>(bad[i] ^ change);
            if (const auto archive = ZipArchive::open(bad))
                if (const auto entry = archive->read("a.txt"))
                    CHECK(*entry == "some content");
        }
}

TEST_CASE("assets: eight files load at once, lists one after the other, and a callback's own request goes first")
{
    const auto machine = makeHeadlessPlatform();
    Run run(*machine);
    std::vector<ImageFile> images;
    for (int i = 0; i < 20; ++i) {
        const auto name = "picture" + std::to_string(i);
        run.web.pages["http://art/" + name + ".png"] = pngOf(1, 1, 1);
        images.push_back({name, "http://art/" + name + ".png"});
    }
    putAtlas(run.web, "kvb_0", 1);
    std::string order;
    std::vector<double> parts;
    run.loader.loadImages(images, [&] { order += 'i'; });
    run.loader.load(
        {.atlases = {{"kvb_0", FOLDER}}},
        [&] {
            order += 'a';
            run.loader.load({}, [&] { order += 'c'; });
        },
        [&](double part) { parts.push_back(part); });
    run.loader.load({}, [&] { order += 'b'; });
    CHECK(run.loader.isLoading());
    CHECK(order.empty());
    REQUIRE(machine->waitFor([&] { return order.size() == 4; }));
    CHECK(order == "iacb");
    CHECK(run.web.most == 8);
    CHECK(parts == std::vector{0.5, 1.0});
    CHECK(!run.loader.isLoading());

    run.loadImages(images);
    CHECK(run.web.asked.size() == 22); // all were there already

    putAtlas(run.web, "kvb_1", 1);
    run.loader.loadLater({.atlases = {{"kvb_0", FOLDER}}}); // makes way while its files come from the disk
    run.store.setArtScale(2); // on a sharper screen
    run.load({.atlases = {{"kvb_1", FOLDER}}});
    CHECK(run.store.holdsAtlas("kvb_1"));
    CHECK(run.store.texture("Card_10")->size == Size{3, 2});
    CHECK(machine->waitFor([&] { return run.store.texture("Card_10")->size == Size{6, 4}; })); // asked for at the old scale
}

TEST_CASE("assets: missing art is loaded again five times, and after a reset as if nothing had been")
{
    const auto machine = makeHeadlessPlatform();
    LoadAttempts attempts(machine->loop());
    int loads = 0;
    const auto load = [&] { ++loads; };
    while (attempts.repeat(load))
        machine->pass(1100);
    CHECK(loads == 5);
    attempts.reset();
    CHECK(attempts.repeat(load));
    attempts.reset(); // ends the pause, too
    machine->pass(1100);
    CHECK(loads == 5);
}
