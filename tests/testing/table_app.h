#pragma once
#include "poker/table/table_look.h"
#include "poker/table_art_names.h"
#include "testing/game_app.h"
#include "testing/table_art.h"

// The game with all that a poker table needs, in any of its themes.
class TableApp : public GameApp {
public:
    explicit TableApp(FormFactor form = FormFactor::Phone, int artScale = 1, int theme = TableTheme::CASINO)
        : GameApp(form, "en", artScale)
        , files(resources.app, resources.config, resources.languages, resources.settings, artScale)
    {
        auto sounds = files.sharedSounds();
        for (auto& sound : files.themeSounds())
            if (sound.group == SoundGroup::FX)
                sounds.push_back(std::move(sound));
        using namespace TableArt;
        bool loaded = false;
        resources.loader.load({.sounds = sounds,
                                  .xmls = {TableFiles::SKIN_FILE},
                                  .particles = {std::string(WILD_GLOW_BALL_XML), std::string(WILD_THIN_STAR_XML),
                                      std::string(WIN_GLOW_BALL_XML), std::string(WIN_THIN_STAR_XML)}},
            [&] { loaded = true; });
        REQUIRE(platform->waitFor([&] { return loaded; }, 60'000));
        model.player.vpSkinsList = {{.id = 2, .backgroundColor = "0E9A90"}, {.id = 3, .backgroundColor = "2C5A96"}};
        setTheme(theme);
    }
    ~TableApp() override { stage.removeChildren(); } // they use the colours to their end
    // As the game does it: the new art comes, then all that is shown takes it.
    void setTheme(int theme)
    {
        resources.settings.set(Setting::POKER_SKIN_ID, theme);
        const auto old = std::exchange(m_atlases, {});
        for (const auto& name : old)
            assets.removeAtlas(name);
        m_atlases = addTableArt(assets, resources.config, resources.app, files);
        resources.skin.dispatch(RESKIN);
    }

    TableFiles files;
    Skin colours{assets, TableFiles::SKIN_FILE, resources.app, [this] { return files.theme(); }};
    TableLook look{resources, colours, files};

private:
    std::vector<std::string> m_atlases;
};
