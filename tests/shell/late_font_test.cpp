#include "platform/disk_files.h"
#include "platform/headless/temporary_folder.h"
#include "services/fake_http.h"
#include "shell/services.h"
#include "testing/logged.h"
#include "testing/screen.h"

namespace {
// A web page, which does not bring the large font along.
struct FontlessPage final : Platform, DiskFiles {
    FontlessPage(Platform& machine_, const std::string& storage)
        : DiskFiles({"build/package", storage, storage})
        , machine(machine_)
    {
    }
    Result<Bytes> read(Place place, std::string_view path, std::uint64_t limit) override
    {
        return path == Faces::FALLBACK ? Failure{"later"} : DiskFiles::read(place, path, limit);
    }
    bool exists(Place place, std::string_view path) override { return path != Faces::FALLBACK && DiskFiles::exists(place, path); }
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
    Screen screen(960, 640);
    const TemporaryFolder storage;
    FontlessPage page(*screen.platform, storage.path.string());
    Services services(page, screen.stage, {FormFactor::Phone, {960, 640}, 1}, "en");
    const ExpectedLog missing("Missing: fonts/sans.otf");
    const auto answer = [&](int status, Bytes body) {
        REQUIRE(page.requests.calls.size() == page.requests.answered + 1);
        const LoggedLines log;
        page.requests.answer(status, std::move(body));
        REQUIRE(screen.platform->waitFor([&] { return services.assets.font(Faces::FALLBACK) || log.contain("Missing: "); }));
        screen.platform->pass(3000);
    };
    int answers = 0;
    services.lateFiles.whenWritable("中文", [&] { ++answers; });
    for (const int status : {404, 200, 404}) {
        CHECK(answers == 0);
        answer(status, "");
    }
    CHECK(answers == 1); // without the font, the texts are shown as well as they can be
    services.fonts.dispatch(Fonts::FALLBACK_WANTED);
    answer(404, "");
    answer(200, *page.DiskFiles::read(Place::Package, Faces::FALLBACK, 32u << 20));
    CHECK(screen.platform->waitFor([&] { return services.fonts.faces().canWrite("中文", Face::Regular); }));
    CHECK(page.requests.calls.size() == page.requests.answered);
    screen.stage.removeChildren();
    Node::endFrame();
}
