#include "platform/headless/headless.h"
#include "platform/headless/temporary_folder.h"
#include "platform/native/installed_apps.h"
#include "testing/logged.h"
#include <doctest/doctest.h>
#include <filesystem>
#include <fstream>
#include <set>

TEST_CASE("platform: the device id lasts, is one device's alone, and stays out of the log")
{
    const LoggedLines log;
    const TemporaryFolder folder;
    std::set<std::string> ids;
    for (const auto* device : {"one", "one", "two"}) {
        const auto platform = makeHeadlessPlatform({.storage = (folder.path / device).string()});
        ids.insert(platform->device().id());
        CHECK(ids.contains(platform->device().id()));
    }
    CHECK(ids.size() == 2);
    for (const auto& id : ids) {
        CHECK(id.size() == 32);
        CHECK(id.find_first_not_of("0123456789abcdef") == std::string::npos);
        CHECK(!log.contain(id));
    }
}

TEST_CASE("platform: the desktop's font joins letters, and says what it cannot write")
{
    const auto platform = makeHeadlessPlatform();
    auto& font = *platform->font();
    const float joined = font.width("ععع", false); // its ends are wider than its middle
    CHECK(joined > 0);
    CHECK(joined < 3 * font.width("ع", false));
    CHECK(font.width("\U0010FFFF", false) == 0);
    const auto word = font.write("ععع", true, 40);
    CHECK(std::abs(float(word.width) - 40 * font.width("ععع", true)) < 6);
    CHECK(word.rgba.size() == std::size_t(word.width * word.height) * 4);
    CHECK(std::count(word.rgba.begin(), word.rgba.end(), 255) > 1000);
}

TEST_CASE("platform: an empty launch parameter differs from an absent one")
{
    const auto platform = makeHeadlessPlatform({.arguments = {"--gameId=3", "--soslog=", "--tablet", "--ip=a=b", "pid=4"}});
    const auto& device = platform->device();
    CHECK(device.launchParameter("gameId") == "3");
    CHECK(device.launchParameter("soslog") == "");
    CHECK(device.launchParameter("tablet") == "");
    CHECK(device.launchParameter("ip") == "a=b");
    CHECK(!device.launchParameter("pid"));
    CHECK(!device.launchParameter("game"));
}

TEST_CASE("platform: only addresses of known schemes are opened")
{
    const auto platform = makeHeadlessPlatform();
    for (const auto* address : {"", "https", "/bin/sh", "file:///etc/passwd", "javascript:alert(1)", " https://a", "--help:x"})
        CHECK_MESSAGE(!platform->device().openAddress(address), address);
}

TEST_CASE("platform: an app counts as installed when the desktop names one for its addresses")
{
    const TemporaryFolder folder;
    std::filesystem::create_directory(folder.path / "applications");
    std::ofstream(folder.path / "applications/mimeinfo.cache") << "[MIME Cache]\nx-scheme-handler/slots=slots.desktop;\n"
                                                                  "x-scheme-handler/gone=\n";
    std::ofstream(folder.path / "mimeapps.list") << "[Removed Associations]\nx-scheme-handler/poker=poker.desktop;\n";
    for (const auto* variable : {"XDG_CONFIG_HOME", "XDG_DATA_HOME"})
        setenv(variable, folder.path.c_str(), 1);
    CHECK(hasAppFor("slots"));
    for (const auto* scheme : {"slot", "gone", "poker", "other"})
        CHECK_MESSAGE(!hasAppFor(scheme), scheme);
    for (const auto* variable : {"XDG_CONFIG_HOME", "XDG_DATA_HOME"})
        unsetenv(variable);
}
