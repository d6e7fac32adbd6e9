#include "platform/disk_files.h"
#include "services/fake_http.h"
#include "shell/late_files.h"
#include "testing/game_app.h"
#include "testing/logged.h"

namespace {
// A web page, which does not bring the large font along.
struct FontlessPage final : Platform, DiskFiles {
    explicit FontlessPage(Platform& machine_)
        : DiskFiles({"build/package", "build/none", "build/none"})
        , machine(machine_)
    {
    }
    Result<Bytes> read(Place place, std::string_view path, std::uint64_t limit) override
    {
        return path == Faces::FALLBACK ? Failure{"later"} : DiskFiles::read(place, path, limit);
    }
    std::string packageAddress() const override { return "http://host/package/"; }

    Loop& loop() override { return machine.loop(); }
    Window& window() override { return machine.window(); }
    Files& files() override { return *this; }
    Http& http() override { return requests; }
    Network& network() override { return machine.network(); }
    SoundDevice& sound() override { return machine.sound(); }
    Device& device() override { return machine.device(); }
    bool run(Frames&) override { return false; }
    void exit() override { }

    Platform& machine;
    FakeHttp requests;
};
}

TEST_CASE("shell: the large font is asked for until it has come")
{
    GameApp game;
    FontlessPage page(*game.platform);
    Fonts fonts(page);
    LateFiles files(page, game.resources.loader, fonts, game.resources.artFiles, game.resources.app);
    const ExpectedLog failed("no font for Chinese, Japanese and Korean"), broken("broken font");
    int answers = 0;
    files.whenWritable("中文", [&] { ++answers; });
    for (const int status : {404, 200}) {
        page.requests.answer(status, "");
        CHECK(answers == 1); // without the font, the texts are shown as well as they can be
        game.platform->pass(6000);
    }
    REQUIRE(page.requests.calls.size() == 3);
    page.requests.answer(200, *page.DiskFiles::read(Place::Package, Faces::FALLBACK, 32u << 20));
    CHECK(fonts.faces().canWrite("中文", Face::Regular));
    game.platform->pass(6000);
    CHECK(page.requests.calls.size() == 3);
}
