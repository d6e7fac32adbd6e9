#include "core/loop.h"
#include "services/memory_files.h"
#include "shelf/loading/assets_manager.h"
#include "shelf/loading/packaged_http.h"
#include "shelf/slow_http.h"
#include "testing/test_clock.h"
#include <fmt/format.h>
#include <fstream>

namespace {
struct Loaders : Loading {
    std::optional<AssetsLoader> loader;

    AssetsLoader& make(AssetsLoaderMode mode)
    {
        loader.emplace(services, mode);
        loader->on(ASSET_COMPLETE, lifetime, [this](const AssetFilePtr& file) { heard.push_back(file->url()); });
        loader->on(ASSET_FAILED, lifetime, [this](const AssetFilePtr& file) { heard.push_back("no " + file->url()); });
        loader->on(ASSETS_COMPLETE, lifetime, [this](const AssetsResult& result) {
            heard.push_back(fmt::format("{} {} {}", result.completed.size(), result.failed.size(), result.isSuccess()));
        });
        return *loader;
    }
};
using Heard = std::vector<std::string>;
}

TEST_CASE_FIXTURE(Loading, "shelf: a file becomes what it is asked to be, or fails")
{
    const struct {
        AssetType type;
        int status;
        Bytes body;
        bool success;
    } cases[]{
        {AssetType::Text, 200, "text", true},
        {AssetType::Text, 404, "an apology", false},
        {AssetType::Binary, 0, "", false},
        {AssetType::Variables, 200, "a=1&b=%C3%A9+x%2&&c", true},
        {AssetType::Image, 200, "no picture", false},
        {AssetType::Sound, 200, "no sound", false},
        {AssetType::Movie, 200, "Unknown", false},
    };
    for (const auto& [type, status, body, success] : cases) {
        const auto file = std::make_shared<AssetFile>(services, "x", type);
        int answers = 0;
        file->on(ASSET_COMPLETE, lifetime, [&] { answers += 1; });
        file->on(ASSET_FAILED, lifetime, [&] { answers += 10; });
        file->load();
        http.answer("x", status, body);
        CHECK(answers == (success ? 1 : 10));
        CHECK(file->isSuccess() == success);
        CHECK(file->errors().size() == !success);
        CHECK(file->httpStatus() == status);
        if (const auto* variables = file->data<Variables>())
            CHECK(*variables == Variables{{"a", "1"}, {"b", "é x%2"}, {"c", ""}});
    }
}

TEST_CASE_FIXTURE(Loading, "shelf: pictures and sounds come decoded")
{
    const auto load = [this](const char* path, AssetType type) {
        const auto file = std::make_shared<AssetFile>(services, path, type);
        file->load();
        std::ifstream stream(path, std::ios::binary);
        http.answer(path, 200, {std::istreambuf_iterator<char>(stream), {}});
        return file;
    };
    CHECK((*load("tests/pictures/nodes-phone.png", AssetType::Image)->data<TexturePtr>())->size.width > 0);
    CHECK((*load("tests/sound/data/tone.mp3", AssetType::Sound)->data<SoundPtr>())->frames() > 0);
}

TEST_CASE_FIXTURE(Loading, "shelf: a file that failed may succeed the next time, and a paused one begins anew")
{
    const auto file = std::make_shared<AssetFile>(services, "x", AssetType::Text);
    file->load();
    http.answer("x", 500);
    CHECK(!file->isSuccess());
    file->load();
    file->pause(); // nothing has come yet
    CHECK(http.running() == "x");
    http.progress("x", 1, 4);
    file->pause();
    CHECK(http.running() == "");
    file->load();
    CHECK(http.running() == "");
    file->resume();
    http.answer("x", 200, "text");
    CHECK(file->isSuccess());
    CHECK(*file->data<Bytes>() == "text");
}

TEST_CASE_FIXTURE(Loaders, "shelf: a batch goes out together, and tells of its end whenever it has one")
{
    make(AssetsLoaderMode::Batch);
    loader->queueAsset("a", AssetType::Text);
    loader->queueAsset("b", AssetType::Text);
    CHECK(http.running() == "");
    loader->startQueuedLoad();
    CHECK(http.running() == "a b");
    AssetsProgress progress;
    loader->on(ASSETS_PROGRESS, lifetime, [&](const AssetsProgress& now) { progress = now; });
    http.progress("a", 100, 200);
    http.progress("b", 50, 100);
    CHECK(progress.loaded == 150);
    CHECK(progress.total == 300);
    CHECK(progress.assetsTotal == 2);
    http.answer("b", 404);
    http.answer("a", 200);
    loader->loadAsset("c", AssetType::Text);
    http.answer("c", 200);
    CHECK(heard == Heard{"no b", "a", "1 1 false", "c", "2 1 false"});
}

TEST_CASE_FIXTURE(Loaders, "shelf: one by one in their order, whatever fails")
{
    const auto run = [this](AssetsLoaderMode mode) {
        make(mode);
        loader->queueAsset("5", AssetType::Text, 5);
        loader->queueAsset("1", AssetType::Text, 1);
        loader->queueAsset("3", AssetType::Text, 3);
        loader->loadAsset("last", AssetType::Text);
        for (std::string next; !(next = http.running()).empty();) {
            if (heard.empty())
                loader->queueAsset("2", AssetType::Text, 2);
            http.answer(next, next == "3" ? 404 : 200); // fails if two files are loading
        }
        return std::exchange(heard, {});
    };
    CHECK(run(AssetsLoaderMode::Priority) == Heard{"1", "2", "no 3", "5", "last", "4 1 false"});
    CHECK(run(AssetsLoaderMode::Linear) == Heard{"5", "1", "no 3", "last", "2", "4 1 false"});
}

TEST_CASE_FIXTURE(Loaders, "shelf: a paused loader goes on where it was, a reset one forgets")
{
    make(AssetsLoaderMode::FilesAtWill);
    const auto a = loader->queueAsset("a", AssetType::Text), b = loader->queueAsset("b", AssetType::Text);
    http.progress("a", 1, 2);
    loader->pause();
    loader->queueAsset("c", AssetType::Text);
    CHECK(http.running() == "b");
    http.progress("b", 1, 2); // its answer begins only now
    CHECK(http.running() == "");
    loader->resume();
    CHECK(http.running() == "a b c");
    loader->reset();
    CHECK(http.running() == "");
    CHECK(loader->totalAssets() == 0);
    CHECK(heard.empty());
}

TEST_CASE_FIXTURE(Loaders, "shelf: whoever hears of a file may drop its loader, and keeps the file")
{
    for (const bool isEarly : {true, false}) { // at the file's event, or only at that of the batch
        make(AssetsLoaderMode::Batch);
        const auto file = loader->loadAsset("a", AssetType::Text);
        const auto drop = [this] { loader.reset(); };
        if (isEarly)
            loader->on(ASSET_COMPLETE, lifetime, drop);
        else
            loader->on(ASSETS_COMPLETE, lifetime, drop);
        http.answer("a", 200, "text");
        CHECK(!loader);
        CHECK(*file->data<Bytes>() == "text");
    }
    make(AssetsLoaderMode::Batch).loadAsset("a", AssetType::Text);
    loader.reset();
    CHECK(http.running() == "");
}

TEST_CASE_FIXTURE(Loaders, "shelf: an address asks once for the version of its time")
{
    make(AssetsLoaderMode::FilesAtWill);
    AssetsLoader::enableCacheBreaker("7");
    const auto a = loader->queueAsset("a.xml", AssetType::Text);
    CHECK(loader->loadAsset("a?x=1", AssetType::Text)->url() == "a?x=1&v=7");
    CHECK(loader->loadAsset("a?v=1", AssetType::Text)->url() == "a?v=1");
    CHECK(loader->loadAsset("a", AssetType::Text, AssetsLoader::Version::Ignore)->url() == "a");
    AssetsLoader::disableCacheBreaker();
    CHECK(a->url() == "a.xml?v=7");
    CHECK(loader->loadAsset("a", AssetType::Text)->url() == "a");
}

TEST_CASE_FIXTURE(Loading, "shelf: named managers keep what has come")
{
    AssetsManagers managers(services);
    auto& manager = managers.getManager("texts");
    CHECK(&managers.getManager("texts") == &manager);
    CHECK(&managers.getManager("others") != &manager);
    for (const auto* body : {"old", "new"}) {
        manager.loader.loadAsset("a", AssetType::Text);
        manager.loader.loadAsset("b", AssetType::Text);
        http.answer("a", 200, body);
        http.answer("b", 404);
        CHECK(*manager.getAsset<Bytes>("a", AssetType::Text) == body);
    }
    CHECK(!manager.getAsset<Bytes>("b", AssetType::Text));
    CHECK(!manager.getAsset<Bytes>("a", AssetType::Binary));
    manager.clearAssets();
    CHECK(!manager.getAsset<Bytes>("a", AssetType::Text));
}

TEST_CASE_FIXTURE(Loading, "shelf: what does not begin with http came with the app")
{
    TestClock clock;
    Loop loop(clock);
    MemoryFiles files;
    files.files["a.txt"] = "packaged";
    PackagedHttp all(http, files, loop);
    const auto file = [&](const char* url) {
        auto made = std::make_shared<AssetFile>(LoadingServices{all, modules}, url, AssetType::Text);
        made->load();
        return made;
    };
    const auto packaged = file("a.txt"), missing = file("b.txt"), remote = file("http://x/a.txt");
    auto dropped = file("a.txt");
    dropped->on(ASSET_COMPLETE, lifetime, [] { FAIL("has been dropped"); });
    dropped.reset();
    CHECK(packaged->isLoading());
    loop.turn();
    CHECK(*packaged->data<Bytes>() == "packaged");
    CHECK(missing->errors() == Heard{"no such file"});
    CHECK(http.running() == "http://x/a.txt");
}
