#include "core/text.h"
#include "kit/art_names.h"
#include "kit/band.h"
#include "kit/screens.h"
#include "menu/settings_popup.h"
#include "poker/table_art_names.h"
#include "popups/art_names.h"
#include "popups/awards.h"
#include "popups/gallery.h"
#include "popups/idle_popup.h"
#include "testing/started_game.h"
#include "testing/texts_fit.h"
#include <regex>

namespace {
// What another artist may do in another way: measures, and pictures that are missing or have another size.
const std::map<std::string, std::string> VALUES{{"PopupBorderDefaultWeb", "16"}, {"PopupBorderDefaultPhone", "18"},
    {"PopupBorderDefaultTablet", "20"}, {"PopupBorderBottomWeb", "0"}, {"PopupBorderBottomCenterWeb", "0"},
    {"PopupBorderBottomCenterPhone", "0"}, {"PopupTitleStripeOnStandard", "false"}, {"LobbyGamesBackgroundTypeMobile", "image"},
    {"LobbyGamesBorderDimPhone", "12"}, {"LobbyBackgroundAccentAlign", "bottom"}};
const struct Redrawn {
    std::string name, drawn = {}; // `drawn` is the delivered picture that stands in its place; empty: it is missing
    Size part{1, 1}; // so much of `drawn`, from its upper left corner
    std::string onlyIn = {}; // the address of the atlas contains this
} PICTURES[]{{"continue_radial"}, {"fb_invite_frame"}, {"game_level_meter"}, {"lobby_crown"}, {"lobby_star"},
    {"nav_button_rollover"}, {"player_levelup_texture"}, {"popup_frame_footer"}, {"store_coin_2"}, {"tabbed_container"},
    {"lobby_cube_bg_right", "", {}, "_phone_"}, {"lobby_cube_bg_right", "lobby_cube_bg_right", {0.5f, 1}, "_web_"},
    {"brushed_metal_texture", "popup_speckle"},
    {"game_levelups_player_skinunlock_frame_text_box", "popup_levelups_player_skinunlock_frame_text_box", {0.9f, 1}},
    {"popup_levelups_player_skinunlock_frame_text_box", "popup_levelups_player_skinunlock_frame_text_box", {0.8f, 0.95f}},
    {"game_level_meter_rewards", "player_levelup_frame", {1, 0.5f}},
    // The panels of a page have a lower footer.
    {"player_levelup_frame", "player_levelup_frame", {1, 0.93f}, "_web_"},
    {"game_levelup_bg", "game_levelup_bg", {1, 0.93f}, "_web_"},
    // The classic theme has a lower footer of the table.
    {"meter_bg", "meter_bg", {1, 0.9f}, "/1_poker_"}};

// While this object lives, the game is decoded with that skin.
class OtherSkin {
public:
    OtherSkin() { AssetSource::decoder = change; }
    ~OtherSkin() { AssetSource::decoder = delivered; }

private:
    static inline const auto delivered = AssetSource::decoder;
    static Result<Asset> change(std::string_view url, AssetKind kind, Bytes bytes)
    {
        if (url.find("/skin_assets_config") != url.npos)
            for (const auto& [name, value] : VALUES)
                bytes = std::regex_replace(bytes, std::regex("(name=\"" + name + "\".*kvb=)\"[^\"]*\""), "$1\"" + value + "\"");
        if (url == "config.txt") // of the store's art
            bytes = replaceAll(bytes, "\"tag\"", "\"textXCenterOffset\": 150, \"tag\"");
        auto asset = delivered(url, kind, std::move(bytes));
        if (auto* atlas = asset ? std::get_if<AtlasMap>(&*asset) : nullptr)
            *atlas = changed(url, *atlas);
        return asset;
    }
    static AtlasMap changed(std::string_view url, AtlasMap atlas)
    {
        const auto before = atlas.entries;
        for (const auto& [name, drawn, part, onlyIn] : PICTURES) {
            if (url.find(onlyIn) == url.npos)
                continue;
            std::erase_if(atlas.entries, [&gone = name](const auto& entry) { return entry.name == gone; });
            for (auto entry : before)
                if (entry.name == drawn) {
                    entry.name = name;
                    for (auto* place : {&entry.region, &entry.frame}) {
                        place->width = std::floor(place->width * part.width);
                        place->height = std::floor(place->height * part.height);
                    }
                    atlas.entries.push_back(entry);
                }
        }
        return atlas;
    }
};

// The whole game in that skin. A picture that nothing stands in for is missed in the log, which fails the test.
class OtherLook : OtherSkin, StartedGame {
public:
    OtherLook(std::string name, HeadlessOptions options)
        : StartedGame(std::move(options))
        , m_name(std::move(name))
    {
        if (platform->hostPage()) {
            start();
            REQUIRE(shows("MARIA"));
        } else {
            comeIn();
        }
        const Lifetime meanwhile;
        bool hasAllArt = false;
        services().loader.whenTried(meanwhile, [&] { hasAllArt = true; });
        REQUIRE(until([&] { return hasAllArt; }));
    }
    void lookAtLobby()
    {
        auto& model = services().link.model;
        model.catalogue.byId(3)->addIncomplete({"hand", 3});
        model.player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES);
        look("lobby");
        const auto dark = [](const Image* image) { return image->tint() == 0; };
        CHECK(std::ranges::any_of(allOf<Image>(services().stage), dark)); // it covers the game with the hand that waits
        if (const auto* ornament = pictureOf(Art::LOADING_SCREEN_SIDE_RIGHT))
            CHECK(ornament->bounds(services().stage).right() == services().stage.stageSize().width);
    }
    void lookAtPopups()
    {
        auto& resources = services().resources;
        for (const auto& kind : gallery::POPUPS) {
            lookAt(kind.name, kind.make(resources));
            CHECK((kind.name != "game-level" || pictureOf("game_level_meter_rewards")));
        }
        lookAt("idle", Node::make<IdlePopup>(resources, [] {}));
        CHECK(person->find("OK"));
        lookAt("tabs", settingsPopup(resources));
        CHECK(firstOf<Band>(services().popups)); // behind the page
        services().popups.closeAll();
    }
    void lookAtStore()
    {
        resources().screens.dispatch(Screens::STORE);
        REQUIRE(shows("$14.99"));
        look("store");
        press(resources().texts.get("Store.PromoCodeButton"));
        look("promocode");
    }
    void lookAtTable()
    {
        resources().screens.dispatch(Screens::GAME, {GameType::VideoPoker, 8});
        REQUIRE(shows("DEAL"));
        look("table");
        resources().screens.dispatch(Screens::OPTIONS, GameType::VideoPoker);
        for (const auto* choice : {"Classic Poker", "Yes"})
            press(choice);
        REQUIRE(shows("DEAL"));
        look("classic");
        const auto* footer = pictureOf(TableArt::METER_BACKGROUND);
        CHECK(footer->height() == footer->texture()->size.height);
    }

private:
    Resources& resources() { return services().resources; }
    void look(const std::string& screen)
    {
        CAPTURE(screen);
        platform->pass(1000);
        const auto& stage = services().stage;
        checkTextsFit(stage);
        for (const auto* label : allOf<Label>(stage)) {
            CAPTURE(label->text());
            const float scale = label->matrixTo(stage).a;
            CHECK((label->text().empty() || scale == 0 || std::abs(scale) > 0.4f)); // else nobody can read it
        }
        platform->picture().save("build/pictures/skin-" + screen + "-" + m_name + ".png");
    }
    void lookAt(const std::string& name, std::unique_ptr<Popup> made)
    {
        CAPTURE(name);
        services().popups.closeAll();
        const auto popup = services().popups.open(std::move(made));
        look(name);
        const auto place = frame();
        for (const auto* button : allOf<Button>(*popup)) {
            const auto start = button->toStage({}), end = button->toStage({button->width(), button->height()});
            CHECK(start.x >= place.x);
            CHECK(start.y >= place.y);
            CHECK(end.x <= place.right());
            CHECK(end.y < place.bottom());
        }
        for (const auto* metal : allOf<TiledImage>(*popup))
            CHECK(metal->scaleY() == 1); // it is repeated, and not stretched
        if (const auto* awards = firstOf<Awards>(*popup)) {
            const auto& frame = *awards->children()[0];
            for (const auto& part : awards->children()) {
                CHECK(part->x() + part->width() <= frame.width());
                CHECK(part->y() + part->height() <= frame.height());
            }
        }
    }
    const Picture* pictureOf(std::string_view art) // null: it is not visible
    {
        const auto all = allOf<Picture>(services().stage);
        const auto found
            = std::ranges::find(all, services().assets.findTexture(art), [](const auto* picture) { return picture->texture(); });
        return found == all.end() ? nullptr : *found;
    }
    // Returns the place of the popup's frame or, if the popup is no window, the stage.
    Rectangle frame()
    {
        for (const auto art : {Art::FULLSCREEN_POPUP_BORDER, Art::POPUP_LEVEL_BORDER_PLAYER, Art::POPUP_LEVEL_BORDER_GAME_NORMAL})
            if (const auto* picture = pictureOf(art))
                return picture->bounds(services().stage);
        CHECK(services().app.form != FormFactor::Web); // there, all popups are windows
        const auto [width, height] = services().stage.stageSize();
        return {0, 0, width, height};
    }

    std::string m_name;
};
}

TEST_CASE("shell: a skin with other sizes, without borders, and with pictures missing")
{
    const std::pair<std::string, HeadlessOptions> devices[]{{"phone", {}},
        {"tablet", {.width = 1024, .height = 768, .tablet = true}},
        {"web", {.width = 1024, .height = 830, .arguments = {"--hosted"}}}};
    for (const auto& device : devices) {
        CAPTURE(device.first);
        OtherLook game(device.first, device.second);
        game.lookAtLobby();
        game.lookAtTable();
        game.lookAtPopups();
        game.lookAtStore();
    }
}
