#include "assets/art_files.h"
#include "assets/asset_store.h"
#include "practice/rules/variant.h"
#include "services/config.h"
#include "sound/sounds.h"
#include "testing/packed_art.h"

namespace {
// In a page alone there is room for these.
const std::regex WEB_ONLY("ticker_bg|fanpage_icon|menu_icon_camera|fb_bg|fb_player_frame.*|fb_invite_frame|invite_.*|facebook_"
                          "arrow|friend_bar_.*|footer_.*");
// The screens look better without the first three, and only the other edition has the last.
const std::regex LEFT_OUT("playercard_meter_player|playercard_meter_game|game_level_meter_rewards|playertheme_cube_");
}

TEST_CASE("assets: every texture and sound that the shared screens name is packed, once, for every kind of screen")
{
    std::map<std::string, std::string> names;
    for (const auto& room : std::filesystem::directory_iterator("src"))
        if (const auto table = room.path() / "art_names.h"; std::filesystem::exists(table))
            names.merge(namesIn(table));
    REQUIRE(names.size() > 150);
    for (const auto& screen : SCREEN_KINDS)
        for (const char* language : {"en", "zh"}) {
            const AppInfo app{.form = screen.form};
            Config config(app);
            config.current().baseUrl = ART_SERVER;
            const Languages languages(app, language, {{.code = "en"}, {.code = "zh"}});
            const AssetStore store(float(screen.scale));
            const ArtFiles files(app, config, languages, store);
            auto atlases = files.packagedAtlases();
            for (auto& atlas : files.remoteAtlases())
                atlases.push_back(atlas);
            const auto packed = packedTextures(app, atlases, files.packagedAnimations());
            CHECK(std::adjacent_find(packed.begin(), packed.end()) == packed.end());

            const auto isPacked = [&](const std::string& name) { return std::binary_search(packed.begin(), packed.end(), name); };
            for (const auto& constant : names) {
                const std::string name = constant.second;
                CAPTURE(name);
                CAPTURE(screen.scale);
                const auto next = std::lower_bound(packed.begin(), packed.end(), name);
                const bool isPrefix = constant.first.ends_with("_PREFIX"),
                           isThere = isPrefix ? next->starts_with(name) : isPacked(name);
                const bool isMissing = constant.first.ends_with("_SUFFIX") || std::regex_match(name, LEFT_OUT)
                    || (screen.form != FormFactor::Web && std::regex_match(name, WEB_ONLY));
                CHECK(isThere == !isMissing);
            }
            for (int game = 1; game <= practice::VARIANTS; ++game) {
                CAPTURE(game);
                CHECK(isPacked(files.lobbyIcon(game)));
                CHECK(isPacked(files.levelUpPicture(game)));
                CHECK(isPacked(files.levelUpIcon(game)));
                CHECK(std::filesystem::exists(packedPath(files.tableIcon(game).url)));
            }
        }
    checkSounds(appSounds("kvb"));
}
