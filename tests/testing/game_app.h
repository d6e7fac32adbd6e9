#pragma once
#include "assets/art_files.h"
#include "assets/skin.h"
#include "core/console.h"
#include "core/resources.h"
#include "core/texts.h"
#include "display/fonts.h"
#include "kit/popup_queue.h"
#include "model/model.h"
#include "platform/back_keys.h"
#include "services/activation.h"
#include "services/client_actions.h"
#include "services/identity.h"
#include "sound/sounds.h"
#include "testing/screen.h"
#include <doctest/doctest.h>
#include <fstream>
#include <nlohmann/json.hpp>

// All that a screen of the game needs, as the app itself sets it up: the services, the packaged art and sounds, the texts of
// any language. Nobody has logged in.
struct GameApp : Screen {
    explicit GameApp(FormFactor form = FormFactor::Phone, const std::string& language = "en", int artScale = 1)
        : Screen(int(stageSize(form).width) * artScale, int(stageSize(form).height) * artScale)
        , app{.form = form}
        , languages(app, language, {{.code = language}})
        , assets(float(artScale))
        , artFiles(app, config, languages, artScale)
    {
        stage.setStageSize(stageSize(form));
        loadTexts(language);
        bool loaded = false;
        loader.load({artFiles.packagedAtlases(), artFiles.packagedAnimations(), appSounds(app.edition), {SKIN_FILE}},
            [&] { loaded = true; });
        REQUIRE(platform->waitFor([&] { return loaded; }, 60'000));
        for (const auto& [name, folder] : artFiles.remoteAtlases()) { // as if they had been downloaded
            const auto file = [path = "build/remote/" + folder + name](const char* extension, AssetKind kind) {
                std::ifstream bytes(path + extension, std::ios::binary);
                return decode(extension, kind, {std::istreambuf_iterator<char>(bytes), {}});
            };
            assets.addAtlas(name, std::get<DecodedPicture>(file(".png", AssetKind::ByName)),
                std::get<AtlasMap>(file(".xml", AssetKind::AtlasMap)));
        }
    }
    static Size stageSize(FormFactor form) { return form == FormFactor::Tablet ? Size{1024, 768} : Size{960, 640}; }
    // Screens that are made from now on speak it.
    void loadTexts(const std::string& language)
    {
        std::ifstream file("texts/" + language + ".json");
        texts.setLanguage(language);
        const auto all = nlohmann::json::parse(file);
        for (const auto& [key, text] : all.items())
            texts.set(key, text.get<std::string>());
    }

    static constexpr auto SKIN_FILE = "skin_assets_config";
    AppInfo app;
    Config config{app};
    Languages languages;
    Texts texts;
    Console console;
    Settings settings{platform->files(), app, console};
    RestClient rest{platform->http(), platform->loop().clock()};
    Identity identity{settings, platform->device()};
    ClientActions actions{rest, app};
    Activation activation{platform->window()};
    BackKeys backKeys{platform->window()};
    Fonts fonts{platform->files()};
    AssetStore assets;
    ArtFiles artFiles;
    Skin skin{assets, SKIN_FILE, app};
    AudioManager audio{platform->sound(), platform->loop()};
    Model model{platform->loop()};
    Node& windows = stage.add<Node>();
    PopupQueue& popups = stage.add<PopupQueue>();
    Resources resources{*platform, app, console, settings, config, languages, texts, rest, identity, actions, activation, stage,
        fonts, assets, artFiles, skin, audio, backKeys, model, windows, popups};

private:
    Workers m_workers{platform->loop()};
    AssetSource m_source{{platform->files(), platform->http(), m_workers}, assets, "test"};

public:
    AssetLoader loader{assets, m_source, audio, platform->loop(), app, config};
};
