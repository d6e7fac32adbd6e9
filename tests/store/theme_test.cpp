#include "assets/colour_text.h"
#include "gallery.h"
#include "services/config.h"
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

TEST_CASE("store: colours and prices as the server writes them")
{
    for (const auto& [text, colour] : std::vector<std::pair<std::string, Colour>>{{"#FF8000", 0xFF8000}, {"ff8000", 0xFF8000},
             {"0xFF8000", 0xFF8000}, {"#fff", 0xFFF}, {"green", 0}, {"12 ", 0}, {"-1", 0}, {"", 0}})
        CHECK(colourFromText(text) == colour);
    for (const auto& [price, text] :
        std::vector<std::pair<double, std::string>>{{0, "$0"}, {20, "$20"}, {1000, "$1,000"}, {4.99, "$4.99"}, {2.5, "$2.50"},
            {1234.5, "$1,234.50"}, {4.35, "$4.35"}, {4.999, "$5.00"}, {1e300, "$1,000,000,000,000"}})
        CHECK(priceText(price) == text);
}

TEST_CASE("store: a text's font is its own, else the theme's, else the usual one, whatever the theme holds")
{
    const auto json = [](const char* text) { return std::make_shared<const nlohmann::json>(nlohmann::json::parse(text)); };
    const auto format = [&](const char* theme, const char* config = "null") {
        const auto font = ControlTheme(json(theme)).font("price", Align::Left, json(config));
        return std::tuple(font.size, font.colour, font.bold);
    };
    constexpr auto Theme
        = R"({"font": {"default": {"size": 22, "color": "#112233", "font": "Own-Bold"}, "price": {"size": 30.7}}})";
    CHECK(format(Theme) == std::tuple(30, 0x112233, true));
    CHECK(format(Theme, R"({"fontProperties": {"size": 19, "color": "FF0000", "font": "regular"}})")
        == std::tuple(19, 0xFF0000, false));
    CHECK(format(Theme, R"({"fontProperties": {"font": "default"}})") == std::tuple(30, 0x112233, true));

    for (const auto* theme : {"null", "7", "{}", R"({"font": []})", R"({"font": {"default": 3, "price": "large"}})",
             R"({"font": {"price": {"size": -4, "color": {}, "font": null}}})", R"({"font": {"price": {"size": 1e9}}})"})
        CHECK_MESSAGE(format(theme) == std::tuple(20, 0xFFFFFF, false), theme);
    CHECK(ControlTheme(nullptr).font("price", Align::Left).size == 20);
}

TEST_CASE("store: what an opening loads")
{
    GameApp game(FormFactor::Phone, "en", 2);
    game.resources.config.current().baseUrl = "https://art.example/";
    const auto names = [](const std::vector<ImageFile>& files) {
        std::string all;
        for (const auto& file : files)
            all += file.name + (file.changesWithVersion ? " " : "* ");
        return all;
    };
    auto catalogue = gallery::catalogue();
    const auto files = StoreArt::files(game.resources, catalogue);
    CHECK(names(files)
        == "control_theme background top_banner bottom_banner overlay button_giftcard button_promocode promocode_window "
           "button_submit callout package_lead package_4 package_row package_3 package_2 package_1 ");
    const std::string folder = "https://art.example/Social/store-assets-readable/";
    CHECK(files[0].url == folder + "control_theme/cgp/phone/resource.txt");
    CHECK(files[1].url == folder + "background/cgp/phone/x2/resource.png");
    CHECK(files[2].url == folder + "top_banner/cgp/phone/x2/resource.zip");

    catalogue.theme.overlayResource.value.clear();
    catalogue.theme.hasPromoCodeButton = false;
    catalogue.items.resize(1);
    CHECK(names(StoreArt::files(game.resources, catalogue))
        == "control_theme background top_banner bottom_banner button_giftcard callout package_lead package_4 ");
    const GameApp page(FormFactor::Web);
    const auto inPage = StoreArt::files(page.resources, catalogue);
    CHECK(inPage.back().name == "button_buy");
    CHECK(inPage.back().url.ends_with("/button_buy/cgp/canvas/x1/resource.zip"));
}

TEST_CASE("store: the texts that its art names are there")
{
    int count = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("art/store")) {
        if (!file.path().filename().string().starts_with("config"))
            continue;
        ++count;
        const auto tag = nlohmann::json::parse(std::ifstream(file.path())).at("tag").get<std::string>();
        for (const auto& texts : std::filesystem::directory_iterator("texts"))
            if (texts.path().extension() == ".json")
                CHECK_MESSAGE(nlohmann::json::parse(std::ifstream(texts.path())).contains(tag), file.path(), texts.path());
    }
    CHECK(count >= 9);
}
