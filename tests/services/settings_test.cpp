#include "core/console.h"
#include "platform/headless/headless_platform.h"
#include "services/fake_device.h"
#include "services/identity.h"
#include "services/settings.h"
#include "testing/logged.h"
#include <doctest/doctest.h>

namespace {
struct Storage {
    TemporaryFolder folder;
    DiskFiles files{{"", folder.path / "storage", folder.path / "cache"}};
    AppInfo app;
    Console console;

    std::string content(const char* name = "Data/data.txt") { return files.read(Place::Storage, name, 1 << 20).value_or(""); }
    void write(const std::string& json)
    {
        const std::string length{static_cast<char>(json.size() >> 8), static_cast<char>(json.size())};
        REQUIRE(files.write(Place::Storage, "Data/data.txt", length + json));
    }
};
}

TEST_CASE("services: settings hold for whom they are meant, and outlast the run")
{
    Storage storage;
    {
        Settings settings(storage.files, storage.app, storage.console);
        CHECK(settings.number(Setting::VOLUME_FX, 100) == 100);
        settings.set(Setting::VOLUME_FX, 30);
        settings.setPlayer(42);
        settings.set(Setting::VIBRATION, 0);
        settings.set(Setting::SORTING_METHOD, 1);
        settings.set(Setting::AUTHENTICATION_TYPE, AuthenticationType::GUEST);
        settings.set(Setting::pokerHeld("a"), "0,3");
        settings.set(Setting::pokerHeld("b"), "");
    }
    CHECK(storage.content().substr(2)
        == R"({"data":{"+42":{"sortingMethod":{"data":1}},"^kvb":{"+42":{"pokerHeld":{"data":{"a":{"data":"0,3"},"b":{"data":""}}},)"
           R"("vibration":{"data":0}},"authentication":{"data":"guest"}},"volumeFx":{"data":30}}})");

    Settings settings(storage.files, storage.app, storage.console);
    CHECK(settings.number(Setting::VOLUME_FX, 100) == 30);
    CHECK(settings.number(Setting::VIBRATION, 1) == 1); // of nobody yet
    settings.setPlayer(42);
    CHECK(settings.number(Setting::VIBRATION, 1) == 0);
    CHECK(settings.parts(Setting::POKER_HELD) == std::vector<std::string>{"a", "b"});
    settings.removeParts(Setting::POKER_HELD, {"a", "x"});
    CHECK(settings.text(Setting::pokerHeld("a"), "none") == "none");
    CHECK(settings.text(Setting::pokerHeld("b"), "none").empty());
    storage.app.edition = Edition::VTC;
    CHECK(settings.number(Setting::VIBRATION, 1) == 1);
    CHECK(settings.number(Setting::SORTING_METHOD) == 1);
    CHECK(settings.text(Setting::AUTHENTICATION_TYPE).empty());

    storage.console.enter("clearCache");
    CHECK(storage.content().substr(2) == R"({"data":{}})");
}

TEST_CASE("services: settings are saved only when they change")
{
    Storage storage;
    Settings settings(storage.files, storage.app, storage.console);
    settings.set(Setting::VOLUME_FX, 30);
    REQUIRE(storage.files.remove(Place::Storage, "Data/data.txt"));
    settings.set(Setting::VOLUME_FX, 30);
    settings.remove(Setting::VOLUME_MUSIC);
    settings.removeParts(Setting::POKER_HELD, {"a"});
    CHECK(storage.content().empty());
    settings.set(Setting::VOLUME_FX, 31);
    CHECK(!storage.content().empty());

    const ExpectedLog tooLarge("cannot save the settings");
    settings.set(Setting::SEEN_NOTIFICATIONS, std::string(70000, 'x'));
    settings.set(Setting::VOLUME_FX, 32); // nobody else suffers
    CHECK(
        storage.content().substr(2) == R"({"data":{"^kvb":{"+-1":{"seenNotifications":{"data":null}}},"volumeFx":{"data":32}}})");
}

TEST_CASE("services: a settings file that cannot be read is set aside")
{
    for (const std::string& content :
        {std::string("\0\x05{\"da", 6), std::string("\xFF\xFF{}"), std::string("x"), std::string("\0\x02[]", 4)}) {
        Storage storage;
        REQUIRE(storage.files.write(Place::Storage, "Data/data.txt", content));
        const ExpectedLog expected("cannot read the settings");
        Settings settings(storage.files, storage.app, storage.console);
        settings.set(Setting::VOLUME_FX, 30);
        CHECK(storage.content("Data/data.txt.unreadable") == content);
        CHECK(!storage.content().empty());
    }
    Storage storage;
    storage.write("{}");
    CHECK(Settings(storage.files, storage.app, storage.console).number(Setting::VOLUME_FX, 7) == 7);
}

TEST_CASE("services: a guest keeps his account, and a password never stays in the settings file")
{
    Storage storage;
    FakeDevice device;
    storage.write(R"({"data":{"^kvb":{"nolvarPassword":{"data":"old secret"},"nolvarEmail":{"data":null}}}})");
    Settings settings(storage.files, storage.app, storage.console);
    LoggedLines log;
    {
        Identity identity(settings, storage.app, device, storage.files);
        identity.recall();
        CHECK(identity.password() == "old secret");
        CHECK(storage.content().find("secret") == std::string::npos);
        CHECK(!identity.hasGuestAccount());
        identity.setGuestAccount(true);
        CHECK(settings.text(Setting::GUEST_ACCOUNT_ID) == device.id());
    }
    settings.set(Setting::GUEST_ACCOUNT_ID, "the id of another day");
    Identity identity(settings, storage.app, device, storage.files);
    CHECK(identity.password().empty());
    CHECK(identity.hasGuestAccount());
    identity.setGuestAccount(false);
    CHECK(identity.deviceId() == "the id of another day");
    CHECK(settings.text(Setting::GUEST_ACCOUNT_ID).empty());
    Logger("Test").info("{a} {b}", {{"a", "old secret"}, {"b", identity.deviceId()}});
    CHECK(log.lines.back() == "INFO [Test] *** ***");
}
