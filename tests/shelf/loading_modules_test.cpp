#include "core/texts.h"
#include "shelf/loading/binary_movie_loader.h"
#include "shelf/loading/module_loader.h"
#include "shelf/slow_http.h"
#include "testing/logged.h"

namespace {
class Lamp final : public Module {
public:
    std::string_view name() const override { return "Lamp"; }
    const std::any& context() const override { return m_context; }
    bool isInitialized() const override { return m_context.has_value(); }
    void initialize(const std::any& context, const std::any& parameters) override
    {
        m_context = context;
        watts = std::any_cast<int>(parameters);
        dispatch(INITIALIZED);
        dispatch(INITIALIZED); // counts once
    }
    int watts = 0;

private:
    std::any m_context;
};

struct Lamps : Loading {
    Texts texts;
    ModuleLoader loader{services, texts, std::string("home")};
    Lamps()
    {
        modules.add<Lamp>("Lamp");
        loader.on(ModuleLoader::LOADED, lifetime, [this](const std::string& url) { heard.push_back(url); });
        loader.on(ModuleLoader::FAILED, lifetime, [this](const std::string& reason) { heard.push_back(reason); });
    }
};
}

TEST_CASE_FIXTURE(Lamps, "shelf: modules are made when their file and its texts are there")
{
    int ready = 0;
    const auto load = [&] {
        loader.load(
            "m", "t", [&](Module& module) { ready += module.name() == "Lamp"; }, 60);
    };
    load();
    CHECK(!loader.create());
    SUBCASE("the file first")
    {
        http.answer("m", 200, " Lamp\n");
        CHECK(heard.empty());
        http.answer("t", 200, "light = It is lit.");
        CHECK(texts.get("light") == "It is lit.");
    }
    SUBCASE("the texts first")
    {
        http.answer("t", 200);
        http.answer("m", 200, "Lamp");
    }
    SUBCASE("without texts")
    {
        http.answer("m", 200, "Lamp");
        http.answer("t", 404);
    }
    CHECK(heard == std::vector<std::string>{"m"});
    for (int made = 1; made <= 2; ++made) {
        const auto module = loader.create();
        REQUIRE(module);
        CHECK(static_cast<Lamp&>(*module).watts == 60);
        CHECK(std::any_cast<std::string>(module->context()) == "home");
        CHECK(ready == made);
    }
    loader.release();
    CHECK(!loader.create());
}

TEST_CASE_FIXTURE(Lamps, "shelf: a module that cannot be had says so, and no code comes from outside")
{
    const struct {
        int status;
        const char *body, *reason;
    } cases[]{
        {404, "Lamp", "HTTP 404"},
        {200, "MZ code", "the file names no module"},
        {200, "Bomb", "Required class not found: Bomb"},
    };
    for (const auto& [status, body, reason] : cases) {
        loader.load("m");
        http.answer("m", status, body);
        CHECK(heard.back() == reason);
        CHECK(!loader.create());
    }
}

TEST_CASE_FIXTURE(Lamps, "shelf: a single module, one at a time")
{
    std::optional<BinaryMovieLoader> single(services);
    single->load("a", [&](std::unique_ptr<Module> module) {
        heard.emplace_back(module ? module->name() : "none");
        single->load("b", [&](std::unique_ptr<Module> other) {
            heard.emplace_back(other ? other->name() : "none");
            single.reset();
        });
    });
    single->load("c", [](auto) { FAIL("not while another is under way"); });
    http.answer("a", 200, "Lamp");
    const ExpectedLog expected("Input/Output Error");
    http.answer("b", 500);
    CHECK(heard == std::vector<std::string>{"Lamp", "none"});
}
