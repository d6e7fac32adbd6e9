#include "core/clock.h"
#include "core/console.h"
#include "services/fake_device.h"
#include "services/memory_files.h"
#include "shelf/services/app_file_utils.h"
#include "shelf/services/object_utils.h"
#include "shelf/services/uid.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

TEST_CASE("shelf: folders and names of files by their addresses")
{
    const struct {
        const char* path;
        int traverse;
        const char *folder, *name;
    } cases[]{
        {"/dir/sub/main.ext?x=a/b", 0, "/dir/sub/", "main.ext"},
        {"/dir/sub/main.ext", 1, "/dir/", "main.ext"},
        {"/dir/sub/main.ext", 9, "/", "main.ext"},
        {"a/b/../c.ext", 0, "a/", "c.ext"},
        {"main.ext", 0, "/", "main.ext"},
        {"x[[IMPORT]]/host/a.ext/[[DYNAMIC]]/1", 0, "http://host/", "a.ext"},
    };
    for (const auto& [path, traverse, folder, name] : cases) {
        CHECK(AppFileUtils::calculateBaseURL(path, traverse) == folder);
        CHECK(AppFileUtils::calculateFileName(path) == name);
    }
    CHECK(AppFileUtils::calculateFileURL("../a/b/../c?x=1") == "../a/b/../c?x=1");
}

TEST_CASE("shelf: folder and name of an address")
{
    const struct {
        const char *address, *folder, *name;
    } cases[]{
        {"/dir/sub/main.ext?x=1/2", "/dir/sub/", "main.ext"},
        {"name", "/", "name"},
        {"a/b/../c", "a/", "c"},
        {"/a/b/../../c", "/", "c"},
        {"a/../c", "a/../", "c"},
        {"../a/b/../c", "../a/b/../", "c"},
        {"https://host/a/../c", "https://host/", "c"},
        {"https://host/../c", "https://host/../", "c"},
    };
    for (const auto& [address, folder, name] : cases) {
        CHECK(folderOf(address) == folder);
        CHECK(fileNameOf(address) == name);
    }
}

TEST_CASE("shelf: a cookie is there at the next start, and an empty one reads as the default")
{
    MemoryFiles files;
    const AppInfo app;
    Console console;
    {
        Settings settings(files, app, console);
        AppFileUtils::setCookie(settings, "volumeMusic", "", 5);
        AppFileUtils::setCookie(settings, "help", "seen", true);
        AppFileUtils::setCookie(settings, "help", "page", "rules");
        AppFileUtils::setCookie(settings, "help", "count", 0);
    }
    Settings settings(files, app, console);
    CHECK(AppFileUtils::getCookie(settings, "volumeMusic", "", 1) == 5);
    CHECK(settings.number(Setting::VOLUME_MUSIC) == 100);
    CHECK(AppFileUtils::getCookie(settings, "help", "seen", 0) == 1);
    CHECK(AppFileUtils::getCookie(settings, "help", "page", "?") == "rules");
    CHECK(AppFileUtils::getCookie(settings, "help", "count", 7) == 7);
    CHECK(AppFileUtils::getCookie(settings, "help", "missing", "?") == "?");
}

TEST_CASE("shelf: the log tells where the app runs")
{
    const LoggedLines log;
    AppFileUtils::traceCapabilities({.form = FormFactor::Web}, FakeDevice());
    AppFileUtils::setLocal(true);
    AppFileUtils::traceCapabilities({.form = FormFactor::Web}, FakeDevice());
    CHECK(log.contain("playerType:page"));
    CHECK(log.contain("playerType:StandAlone"));
}

TEST_CASE("shelf: a class by its name")
{
    Factories<Clock> clocks;
    CHECK(AppFileUtils::getClass(clocks, "Sundial").error() == "Required class not found: Sundial");
    CHECK(!AppFileUtils::getClassInstance(clocks, "Sundial"));
    struct Sundial final : Clock {
        std::int64_t now() const override { return 12; }
        std::int64_t sinceEpoch() const override { return 0; }
        std::int64_t uptime() const override { return 0; }
        int utcOffset() const override { return 0; }
    };
    clocks.add<Sundial>("Sundial");
    CHECK(AppFileUtils::getClassInstance(clocks, "Sundial")->now() == 12);
}

TEST_CASE("shelf: members of data without a type")
{
    auto target = nlohmann::json{{"a", 1}, {"b", 2}};
    const auto source = nlohmann::json{{"b", {{"c", "text"}, {"d", nullptr}}}, {"e", true}};
    ObjectUtils::copyProperties(source, target, {{"e", "missing"}});
    CHECK(ObjectUtils::objectToString(target) == "{ a:1, b:2, e:true }");
    ObjectUtils::setProperties(target, source);
    CHECK(ObjectUtils::objectToString(target) == "{ a:1, b:{ c:text, d:null }, e:true }");
    CHECK(*ObjectUtils::getNestedProperty(target, "b.c") == "text");
    CHECK(!ObjectUtils::getNestedProperty(target, "a.c"));
    CHECK(!ObjectUtils::getNestedProperty(target, ""));
}

TEST_CASE("shelf: a new name each time, with the time in it")
{
    TestClock clock;
    clock.time = 0x1'0000'00AB;
    const auto first = UID::createUID(clock);
    CHECK(first.size() == 36);
    CHECK(first.substr(24, 8) == "000000AB");
    CHECK(first != UID::createUID(clock));
}
