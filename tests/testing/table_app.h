#pragma once
#include "poker/table/table_look.h"
#include "poker/table_art_names.h"
#include "testing/game_app.h"
#include "testing/packed_art.h"
#include <sstream>

// The game with all that a poker table needs, in any of its themes.
class TableApp : public GameApp {
public:
    explicit TableApp(FormFactor form = FormFactor::Phone, int artScale = 1, int theme = TableTheme::CASINO)
        : GameApp(form, "en", artScale)
        , files(resources.app, resources.config, resources.languages, resources.settings, artScale)
    {
        resources.config.current().baseUrl = ART_SERVER;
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
        for (const auto& file : files.pillAnimation())
            addAnimation(file);
        setTheme(theme);
    }
    ~TableApp() override
    {
        stage.removeChildren(); // they use the colours
        Node::endFrame();
    }
    // As the game does it: the new art comes, then all that is shown takes it.
    void setTheme(int theme)
    {
        resources.settings.set(Setting::POKER_SKIN_ID, theme);
        for (const auto& name : std::exchange(m_atlases, {}))
            assets.removeAtlas(name);
        for (const auto& file : files.atlases()) {
            const auto path = packedPath(file.folder) + file.name;
            add(file.name, path + ".png", path + ".xml");
            m_atlases.push_back(file.name);
        }
        for (const auto& file : files.cardAnimation()) {
            addAnimation(file);
            m_atlases.push_back(file.name);
        }
        resources.skin.dispatch(RESKIN);
    }

    TableFiles files;
    Skin colours{assets, TableFiles::SKIN_FILE, resources.app, [this] { return files.theme(); }};
    TableLook look{resources, colours, files};

private:
    void addAnimation(const AtlasFile& file)
    {
        const bool isShared = file.name.find(resources.app.edition) == std::string::npos;
        const auto folder = packedPath(file.folder) + "animations/" + (isShared ? "shared" : resources.app.edition) + "/";
        add(file.name, folder + "android/" + file.name + ".atf", folder + file.name + ".xml");
    }
    void add(const std::string& name, const std::string& picture, const std::string& map)
    {
        const auto read = [](const std::string& path, AssetKind kind) {
            std::stringstream bytes;
            bytes << std::ifstream(path, std::ios::binary).rdbuf();
            return AssetSource::decoder(path, kind, bytes.str()).value();
        };
        assets.addAtlas(
            name, std::get<DecodedPicture>(read(picture, AssetKind::ByName)), std::get<AtlasMap>(read(map, AssetKind::AtlasMap)));
    }

    std::vector<std::string> m_atlases; // of the present theme
};
