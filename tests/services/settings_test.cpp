#include "core/console.h"
#include "platform/headless/offscreen_platform.h"
#include "services/fake_device.h"
#include "services/other_window.h"
#include "testing/logged.h"
#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {
// A disk that takes only so many changes more.
struct LimitedDisk final : DiskFiles {
    using DiskFiles::DiskFiles;
    Result<> write(Place place, std::string_view path, std::string_view bytes) override
    {
        return changes-- > 0 ? DiskFiles::write(place, path, bytes) : Failure{"the disk is full"};
    }
    Result<> remove(Place place, std::string_view path) override
    {
        return changes-- > 0 ? DiskFiles::remove(place, path) : Failure{"too late"};
    }
    int changes = 1000;
};

struct Storage {
    TemporaryFolder folder;
    LimitedDisk files{DiskFiles::Folders{"", folder.path / "storage", folder.path / "cache"}};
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
        CHECK(settings.number(Setting::VOLUME_FX) == 100);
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
    CHECK(settings.number(Setting::VOLUME_FX) == 30);
    CHECK(settings.number(Setting::VIBRATION) == 1); // of nobody yet
    settings.setPlayer(42);
    CHECK(settings.number(Setting::VIBRATION) == 0);
    CHECK(settings.parts(Setting::POKER_HELD) == std::vector<std::string>{"a", "b"});
    settings.removeParts(Setting::POKER_HELD, {"a", "x"});
    CHECK(settings.text(Setting::pokerHeld("a"), "none") == "none");
    CHECK(settings.text(Setting::pokerHeld("b"), "none").empty());
    storage.app.edition = Edition::VTC;
    CHECK(settings.number(Setting::VIBRATION) == 1);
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
    const int before = storage.files.changes;
    settings.set(Setting::VOLUME_FX, 30);
    settings.remove(Setting::VOLUME_MUSIC);
    settings.removeParts(Setting::POKER_HELD, {"a"});
    CHECK(storage.files.changes == before);

    const ExpectedLog tooLarge("cannot save the settings");
    const std::string much(70000, 'x');
    settings.set(Setting::SEEN_NOTIFICATIONS, much);
    settings.set(Setting::VOLUME_FX, 32); // nobody else suffers
    CHECK(storage.content().substr(2) == R"({"data":{"volumeFx":{"data":32}}})");
    CHECK(settings.text(Setting::SEEN_NOTIFICATIONS) == much); // until the game ends
    settings.remove(Setting::SEEN_NOTIFICATIONS);
    CHECK(settings.isSaved());

    storage.write(R"({"data":{"volumeFx":{"data":99999999999999},"volumeMusic":{"data":"7"}}})");
    const Settings odd(storage.files, storage.app, storage.console);
    CHECK(odd.number(Setting::VOLUME_FX) == 100);
    CHECK(odd.number(Setting::VOLUME_MUSIC) == 0);
}

TEST_CASE("services: two windows share the settings, and what a full disk has refused is written as soon as there is room")
{
    Storage storage;
    Settings first(storage.files, storage.app, storage.console), second(storage.files, storage.app, storage.console);
    first.set(Setting::NOLVAR_EMAIL, "ann@home");
    second.set(Setting::VOLUME_FX, 30);
    CHECK(second.text(Setting::NOLVAR_EMAIL) == "ann@home");
    {
        const ExpectedLog full("cannot save the settings");
        storage.files.changes = 0;
        first.set(Setting::VOLUME_MUSIC, 40);
        first.remove(Setting::NOLVAR_EMAIL);
        first.saveAgain();
        CHECK(first.number(Setting::VOLUME_MUSIC) == 40);
    }
    storage.files.changes = 1000;
    second.set(Setting::VOLUME_FX, 31);
    first.saveAgain();
    first.set(Setting::SORTING_METHOD, 1);
    CHECK(storage.content().substr(2)
        == R"({"data":{"+-1":{"sortingMethod":{"data":1}},"^kvb":{},"volumeFx":{"data":31},"volumeMusic":{"data":40}}})");
}

TEST_CASE("services: two programs that write at the same time lose nothing")
{
    constexpr int Games = 40;
    Storage storage;
    const auto child = fork();
    Settings settings(storage.files, storage.app, storage.console);
    for (int game = 0; game < Games; ++game)
        settings.set(Setting::rulesViewed(child == 0 ? game : Games + game), 1);
    if (child == 0)
        _exit(0);
    waitpid(child, nullptr, 0);
    const Settings both(storage.files, storage.app, storage.console);
    int seen = 0;
    for (int game = 0; game < 2 * Games; ++game)
        seen += both.number(Setting::rulesViewed(game));
    CHECK(seen == 2 * Games);
}

TEST_CASE("services: whenever the game is ended, or the disk is full, the kept password is the old or the new one")
{
    std::string kept;
    for (int changes = 0; changes < 3; ++changes) {
        CAPTURE(changes);
        Storage storage;
        FakeDevice device;
        {
            Settings settings(storage.files, storage.app, storage.console);
            KeptPasswords passwords(settings, storage.app, device, storage.files);
            passwords.set(Setting::NOLVAR_MIXED_PASSWORD, "old");
            const ExpectedLog failed("ERROR");
            storage.files.changes = changes;
            passwords.set(Setting::NOLVAR_MIXED_PASSWORD, "new");
        }
        storage.files.changes = 1000;
        Settings settings(storage.files, storage.app, storage.console);
        kept += KeptPasswords(settings, storage.app, device, storage.files).get(Setting::NOLVAR_MIXED_PASSWORD) + " ";
    }
    CHECK(kept == "old old new ");
}

TEST_CASE("services: who has come to a full disk and made room has his account at the next start")
{
    Storage storage;
    FakeDevice device;
    Settings settings(storage.files, storage.app, storage.console);
    Identity identity(settings, storage.app, device, storage.files);
    {
        const ExpectedLog full("ERROR");
        storage.files.changes = 0;
        identity.setGuestAccount(true);
        identity.email = "ann@home";
        identity.setPassword("a long password");
        identity.keepForNextStart();
        identity.want({.password = "another password"});
    }
    storage.files.changes = 1000;
    identity.saveAgain();
    Settings later(storage.files, storage.app, storage.console);
    Identity next(later, storage.app, device, storage.files);
    storage.files.changes = 0; // what follows only reads
    next.recallLastPlayer();
    CHECK(next.change()->wanted.password == "another password");
    CHECK(next.hasGuestAccount());
    CHECK(next.email == "ann@home");
    CHECK(next.password() == "a long password");
}

TEST_CASE("services: a full disk loses no password that an earlier version has left among the settings")
{
    Storage storage;
    storage.write(R"({"data":{"^kvb":{"nolvarPassword":{"data":"old secret"}}}})");
    {
        const ExpectedLog full("ERROR");
        storage.files.changes = 0;
        OtherWindow first(storage.files);
        storage.files.changes = 1000;
        first.identity.saveAgain();
    }
    CHECK(OtherWindow(storage.files).identity.password() == "old secret");
    CHECK(storage.content().find("secret") == std::string::npos);
}

TEST_CASE("services: two players who log in at the same moment in two windows both stay who they are")
{
    Storage storage;
    OtherWindow anns(storage.files), bens(storage.files);
    anns.identity.begin("ann@home", "a long password");
    bens.identity.begin("ben@home", "another password");
    anns.identity.setUserId(1);
    bens.identity.setUserId(2);
    CHECK_FALSE(anns.identity.catchUpWithOtherWindows());
    CHECK(anns.identity.email == "ann@home");
    const OtherWindow next(storage.files);
    CHECK(next.identity.email == "ben@home");
    CHECK(next.identity.userId() == 2);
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
        REQUIRE(storage.files.write(Place::Storage, "Data/data.txt", "another"));
        CHECK(Settings(storage.files, storage.app, storage.console).number(Setting::VOLUME_FX) == 100);
        CHECK(storage.content("Data/data.txt.unreadable") == content);
        CHECK(storage.content("Data/data.txt.unreadable-2") == "another");
    }
    Storage storage;
    storage.write("{}");
    CHECK(Settings(storage.files, storage.app, storage.console).number(Setting::VOLUME_FX) == 100);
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
        identity.recallLastPlayer();
        CHECK(identity.password() == "old secret");
        CHECK(storage.content().find("secret") == std::string::npos);
        CHECK(!identity.hasGuestAccount());
        identity.setGuestAccount(true);
        CHECK(settings.text(Setting::GUEST_ACCOUNT_ID) == device.id());
    }
    settings.set(Setting::GUEST_ACCOUNT_ID, "the id of another day");
    Identity identity(settings, storage.app, device, storage.files);
    CHECK(identity.hasGuestAccount());
    identity.setGuestAccount(false);
    CHECK(identity.deviceId() == "the id of another day");
    CHECK(settings.text(Setting::GUEST_ACCOUNT_ID).empty());

    // The player has typed another password before the services had answered to the one that was sent.
    KeptPasswords(settings, storage.app, device, storage.files)
        .set(Setting::loginChange(Identity::UNKNOWN), R"({"wanted":{"password":"typed last"},"sent":{"password":"sent first"}})");
    identity.recallLastPlayer();
    REQUIRE(identity.change());
    Logger("Test").info("{a} {b} {c}", {{"a", "old secret"}, {"b", identity.deviceId()}, {"c", "sent first"}});
    CHECK(log.lines.back() == "INFO [Test] *** *** ***");
}
