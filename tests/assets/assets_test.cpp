#include "assets/app_run.h"
#include "assets/md5.h"
#include "assets/small_png.h"
#include "display/images.h"
#include "display/sheet.h"
#include "testing/logged.h"
#include "testing/screen.h"
#include "testing/slow_http.h"
#include <fstream>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>
#include <zlib.h>

namespace {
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
    CHECK(shown->sheet->width() == 4);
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
    const std::weak_ptr<Sheet> replaced = second.store.texture("card_2")->sheet;
    second.store.removeAtlas("kvb_0");
    CHECK(replaced.expired()); // it takes no memory any more
    CHECK(!machine->files().exists(Place::Cache, "vp_asset_version_1.1.0"));
    CHECK(machine->files().exists(Place::Cache, "friends_of_vp_asset_version_1/keep"));

    second.config.readAssetVersion("<versions><kvb>8</kvb></versions>"); // new art has new addresses
    const ExpectedLog missing("Missing: kvb_0: http://art/poker/kvb_0."), again("required texture 'kvb_0'");
    CHECK_FALSE(second.load({.atlases = {{"kvb_0", FOLDER}}}));
    CHECK(second.web.asked.size() == 12); // after the first attempt there are five more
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

TEST_CASE("assets: what has time makes way for what a screen waits for, and goes on when that is there")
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
    const auto root = remoteArtRoot(config);
    const auto areAsked = [&](std::initializer_list<std::string> names) { // and nothing beside them
        std::string all;
        for (const auto& name : names)
            all += (all.empty() ? "" : " ") + root + name + "?v=7";
        return machine->waitFor([&] { return web.running() == all; }, 10'000);
    };
    std::ifstream file("tests/sound/data/tone.mp3", std::ios::binary);
    const Bytes tone{std::istreambuf_iterator<char>(file), {}};
    const auto sound = [&](const char* name, const std::string& folder = "") {
        return AssetList{.sounds = {{name, SoundGroup::FX, root + folder}}};
    };
    const auto answer = [&](const std::string& name, int status, const Bytes& content = {}) {
        web.answer(root + name + "?v=7", status, content);
    };
    std::string order;
    const auto tell = [&](const char* what) { return [&order, what] { order += what; }; };
    const ExpectedLog missing("Missing: ");

    const Lifetime owner;
    std::optional<Lifetime> screen(std::in_place), theme(std::in_place);
    loader.loadLater({.images = {{"face", root + "face.png", true}}}, owner, tell("face "));
    loader.loadLater({.sounds = {{"music.mp3", SoundGroup::MUSIC, root}}}, owner);
    loader.loadLater(sound("late.mp3"), owner);
    loader.whenTried(owner, tell("late "));
    CHECK(areAsked({"face.png", "music.mp3", "late.mp3"}));
    CHECK(!audio.play("late.mp3")); // it is silent, which is no error
    loader.load({.images = {{"shop", root + "shop.png", true}}}, *screen, [&](bool) { order += "never "; });
    CHECK(areAsked({"shop.png"}));
    screen.reset(); // it has closed
    machine->pass(1100);
    CHECK(areAsked({"late.mp3", "face.png", "music.mp3"})); // the most urgent first
    loader.loadLater(sound("win.mp3", "old/"), *theme);
    CHECK(areAsked({"late.mp3", "face.png", "old/win.mp3"}));
    theme.emplace(); // ends the old theme, so that nobody needs its sound any more
    loader.loadLater(sound("win.mp3", "new/"), *theme);
    CHECK(areAsked({"late.mp3", "face.png", "new/win.mp3"}));
    answer("new/win.mp3", 200, tone);
    CHECK(machine->waitFor([&] { return audio.play("win.mp3") != nullptr; }));
    answer("late.mp3", 500);
    CHECK(machine->waitFor([&] { return order == "late "; })); // nobody waits for more than the first attempt
    answer("music.mp3", 500);
    answer("face.png", 200, pngOf(1, 1, 1));
    CHECK(machine->waitFor([&] { return order == "late face "; }));
    machine->pass(200);
    for (const auto* name : {"late.mp3", "music.mp3"}) {
        answer(name, 200, tone);
        CHECK(machine->waitFor([&] { return audio.play(name) != nullptr; }));
    }
}

TEST_CASE("assets: what has failed is asked for again, ever more seldom, as long as somebody needs it")
{
    const auto machine = makeHeadlessPlatform();
    Run run(*machine);
    const ExpectedLog missing("Missing: a");
    std::optional<Lifetime> owner(std::in_place);
    bool isThere = false;
    run.loader.loadLater({.images = {{"a", "http://art/a.png"}, {"b", "http://art/b.png"}}}, *owner, [&] { isThere = true; });
    run.web.pages["http://art/b.png"] = pngOf(1, 1, 1);
    const auto comes = [&] { return machine->waitFor([&] { return std::exchange(isThere, false); }); };
    CHECK(comes()); // one of the two
    machine->pass(600'000);
    const auto attempts = run.web.asked.size();
    CHECK(attempts > 10);
    CHECK(attempts < 20);
    run.web.pages["http://art/a.png"] = pngOf(1, 1, 1);
    machine->pass(110'000);
    CHECK(comes());
    CHECK(run.store.findTexture("a"));

    run.loader.loadLater({.images = {{"a2", "http://art/a2.png"}}}, *owner, [&] { isThere = true; });
    machine->pass(300'000);
    run.web.pages["http://art/a2.png"] = pngOf(1, 1, 1);
    run.loader.tryAgain();
    CHECK(comes()); // without another pause

    run.loader.loadLater({.images = {{"a3", "http://art/a3.png"}}}, *owner);
    const auto before = run.web.asked.size();
    owner.reset();
    machine->pass(200'000);
    CHECK(run.web.asked.size() <= before + 1);
}

TEST_CASE("assets: a silent server holds a screen up for half a minute at most, however much it needs")
{
    const auto machine = makeHeadlessPlatform();
    Run run(*machine);
    run.web.isSilent = true;
    const ExpectedLog missing("Missing: "), again("will have to reload");
    AssetList needed, images;
    for (const char* name : {"a", "b", "c", "d", "e", "f", "g", "h", "i", "j"}) {
        needed.atlases.push_back({name, FOLDER});
        images.images.push_back({name, FOLDER + name + ".png"});
    }
    const auto seconds = [&](const AssetList& list) {
        const auto start = machine->loop().clock().now();
        CHECK(run.load(list) == list.atlases.empty());
        return (machine->loop().clock().now() - start) / 1000;
    };
    CHECK(seconds(needed) <= 30);
    CHECK(seconds(images) <= 15);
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
    CHECK(run.store.findTexture("a"));
    CHECK(machine->files().read(Place::Cache, run.source.cachePath(url)) == run.web.pages[url]);

    putAtlas(run.web, "kvb_0", 1);
    const auto map = run.source.cachePath(FOLDER + "kvb_0.xml?v=7");
    for (const char* size : {R"(width="0")", R"(width="2" x="inf")", R"(width="2" frameY="nan")"}) {
        CAPTURE(size);
        const auto broken = std::string(R"(<TextureAtlas><SubTexture name="card_2" height="2" )") + size + "/></TextureAtlas>";
        REQUIRE(machine->files().write(Place::Cache, map, broken));
        run.store.removeAtlas("kvb_0");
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
    screen.nextPicture();
    CHECK(screen.pixel(4, 4) == 0xC80000);
    screen.platform->window().loseContext();
    screen.nextPicture();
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

TEST_CASE("assets: eight files load at once, and what is there is not loaded again")
{
    const auto machine = makeHeadlessPlatform();
    Run run(*machine);
    AssetList list{.atlases = {{"kvb_0", FOLDER}}};
    putAtlas(run.web, "kvb_0", 1);
    for (int i = 0; i < 20; ++i) {
        const auto name = "picture" + std::to_string(i);
        run.web.pages["http://art/" + name + ".png"] = pngOf(1, 1, 1);
        list.images.push_back({name, "http://art/" + name + ".png"});
    }
    CHECK(run.load(list));
    CHECK(run.web.most == 8);
    CHECK(run.load(list));
    CHECK(run.web.asked.size() == 22);

    putAtlas(run.web, "kvb_1", 1);
    putAtlas(run.web, "kvb_2", 1);
    const Lifetime owner;
    run.loader.loadLater({.atlases = {{"kvb_2", FOLDER}}}, owner); // makes way
    run.store.setArtScale(2); // on a sharper screen
    run.load({.atlases = {{"kvb_1", FOLDER}}});
    CHECK(run.store.texture("Card_10")->size == Size{3, 2});
    CHECK(machine->waitFor([&] { return run.store.texture("Card_10")->size == Size{6, 4}; })); // asked for at the old scale
}
