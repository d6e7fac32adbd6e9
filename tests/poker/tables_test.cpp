#include "assets/skin.h"
#include "core/console.h"
#include "platform/headless/headless.h"
#include "poker/card.h"
#include "poker/table_files.h"
#include "poker/table_sounds.h"
#include "services/config.h"
#include "testing/logged.h"
#include "testing/packed_art.h"

namespace {
std::vector<std::string> namesOf(const std::vector<AtlasFile>& files)
{
    std::vector<std::string> names;
    for (const auto& file : files)
        names.push_back(file.name);
    return names;
}

// A table whose player has chosen a theme.
struct ThemedTable {
    explicit ThemedTable(FormFactor form = FormFactor::Phone, int scale = 1, const char* language = "en")
        : app{.form = form}
        , languages(app, language, {{.code = "en"}, {.code = "zh"}})
        , store(float(scale))
        , files(app, config, languages, settings, store, player)
    {
        config.current().baseUrl = ART_SERVER;
    }
    void choose(int theme)
    {
        player.vpSkinsList = {{.id = theme}};
        settings.set(Setting::POKER_SKIN_ID, theme);
        files.follow(files.wanted());
    }
    std::unique_ptr<HeadlessPlatform> platform = makeHeadlessPlatform();
    Console console;
    AppInfo app;
    Config config{app};
    Languages languages;
    Settings settings{platform->files(), app, console};
    AssetStore store;
    Player player{platform->loop()};
    TableFiles files;
};
}

TEST_CASE("poker: card numbers give rank and suit, and others are no cards")
{
    const std::pair<int, std::string> cards[]{{0, "2Clubs"}, {8, "10Clubs"}, {12, "AClubs"}, {13, "2Diamonds"}, {22, "JDiamonds"},
        {34, "10Hearts"}, {51, "ASpades"}, {65, "joker"}};
    for (const auto& [id, name] : cards)
        CHECK(toString(Card::fromId(id).value()) == name);
    for (const int id : {-1, 52, 64, 66})
        CHECK(!Card::fromId(id));
}

TEST_CASE("poker: each theme loads its own atlases and shares the rest")
{
    ThemedTable table;
    const auto& files = table.files;
    using Names = std::vector<std::string>;
    CHECK(namesOf(files.atlases())
        == Names{"kvb_poker_phone_x1_0", "kvb_poker_phone_x1_1", "kvb_poker_phone_x1_2", "kvb_poker_phone_x1_3",
            "kvb_poker_phone_x1_4", "kvb_poker_phone_x1_5-0_en"});
    CHECK(files.atlases()[0].folder == "http://art/poker/online/video-poker/kvb/phone/x1/");
    CHECK(namesOf(files.cardAnimation()) == Names{"kvb_poker_phone_x1_card_animation_0"});

    table.choose(TableTheme::CLASSIC);
    CHECK(namesOf(files.atlases())
        == Names{"1_poker_phone_x1_0", "1_poker_phone_x1_1", "kvb_poker_phone_x1_2", "kvb_poker_phone_x1_4",
            "kvb_poker_phone_x1_5-0_en"});
    CHECK(files.atlases()[0].folder == "http://art/poker/online/video-poker/shared/phone/x1/");
    CHECK(files.cardAnimation().empty());

    table.choose(7);
    CHECK(namesOf(files.atlases())
        == Names{"kvb_poker_phone_x1_0", "kvb_poker_phone_x1_2", "kvb_poker_phone_x1_3", "kvb_poker_phone_x1_4",
            "kvb_poker_phone_x1_5-0_en", "kvb_7_poker_phone_x1_1_en"});
    CHECK(files.cardAnimation()[0].name == "shared_poker_phone_x1_card_animation_0");

    ThemedTable tablet(FormFactor::Tablet, 2, "zh");
    CHECK(tablet.files.atlases()[6].name == "kvb_poker_tablet_x2_5-1_zh");
    CHECK(tablet.files.cardAnimation().size() == 3);
    CHECK(tablet.files.pillAnimation().size() == 4);
}

TEST_CASE("poker: every texture and sound that the table names is packed, once, in every theme")
{
    const auto names = namesIn("src/poker/table_art_names.h");
    for (const auto& screen : SCREEN_KINDS)
        for (const int theme : {0, 1, 2, 3}) {
            ThemedTable table(screen.form, screen.scale, theme == 2 ? "zh" : "en");
            table.choose(theme);
            const auto& files = table.files;
            auto animations = files.cardAnimation();
            for (auto& animation : files.pillAnimation())
                animations.push_back(animation);
            const auto packed = packedTextures(table.app, files.atlases(), animations);
            CAPTURE(theme);
            CHECK(std::adjacent_find(packed.begin(), packed.end()) == packed.end());

            const auto isPacked = [&](const std::string& name) { return std::binary_search(packed.begin(), packed.end(), name); };
            for (const auto& entry : names) {
                const std::string constant = entry.first, name = entry.second;
                CAPTURE(name);
                if (constant.ends_with("_XML"))
                    CHECK(std::filesystem::exists("build/package/assets/particles/" + name + ".xml"));
                else if (constant.ends_with("_PREFIX"))
                    CHECK((std::lower_bound(packed.begin(), packed.end(), name)->starts_with(name)
                        || (theme == 1 && name == "VTG Card Anim_")));
                else
                    CHECK((isPacked(name) || (theme == 1 && name == "clouds")));
            }
            for (const auto& name : files.requiredTextures())
                CHECK(isPacked(name));
            CHECK(isPacked(files.lockedThemePicture(3)));
            CHECK(std::filesystem::exists(packedPath(files.wildLabel().url)));
            checkSounds(files.sounds());
            CHECK(files.sounds().size() == 48);
        }
}

TEST_CASE("poker: the better the hand, the grander its sound")
{
    using TableSound::winSoundForRow;
    CHECK(winSoundForRow(0, 9) == "Gameplay/Win15.mp3");
    CHECK(winSoundForRow(4, 9) == "Gameplay/Win11.mp3");
    CHECK(winSoundForRow(8, 9) == "Gameplay/Win4.mp3");
    CHECK(winSoundForRow(11, 12) == "Gameplay/Win1.mp3");
    CHECK(winSoundForRow(-1, 12) == "Gameplay/Win1.mp3");
    CHECK(TableSound::winSound(16) == "Gameplay/Win15.mp3");
    const ExpectedLog unusual("Unsupported number of paylines: 3");
    CHECK(winSoundForRow(0, 3) == "Gameplay/Win15.mp3");
}

TEST_CASE("poker: colours follow the theme where it has its own")
{
    ThemedTable table;
    AssetStore store(1);
    const auto file = table.platform->files().read(Place::Package, "assets/poker_skin_assets_config.xml");
    store.add("colours", decode("a.xml", AssetKind::ByName, file.value()).value());
    const Skin skin(store, "colours", table.app, [&] { return table.files.theme(); });
    CHECK(skin.colour("Pill") == 0x3EC5FD);
    table.choose(TableTheme::CLASSIC);
    CHECK(skin.colour("Pill") == 0xFFBA00);
    CHECK(skin.colour("PillLoseTextGlow") == 0xFF0000);
    const ExpectedLog unknown("Property not found: Pillow");
    CHECK(skin.colour("Pillow") == 0);
}
