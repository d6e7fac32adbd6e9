#include "testing/game_app.h"
#include "assets/art_files.h"
#include "assets/skin.h"
#include "core/console.h"
#include "display/fonts.h"
#include "platform/back_keys.h"
#include "services/activation.h"
#include "services/client_actions.h"
#include "services/identity.h"
#include "sound/sounds.h"
#include <fstream>
#include <nlohmann/json.hpp>

namespace {
constexpr auto SKIN_FILE = "skin_assets_config";

Size stageSize(FormFactor form)
{
    return form == FormFactor::Tablet ? Size{1024, 768} : Size{960, 640};
}

// What else would be downloaded.
void addRemoteArt(AssetStore& assets, const ArtFiles& files)
{
    for (const auto& [name, folder] : files.remoteAtlases()) {
        const auto file = [path = "build/remote/" + folder + name](const char* extension, AssetKind kind) {
            std::ifstream bytes(path + extension, std::ios::binary);
            return decode(extension, kind, {std::istreambuf_iterator<char>(bytes), {}});
        };
        assets.addAtlas(name, std::get<DecodedPicture>(file(".png", AssetKind::ByName)),
            std::get<AtlasMap>(file(".xml", AssetKind::AtlasMap)));
    }
}
}

struct GameApp::Services {
    Services(HeadlessPlatform& platform_, Stage& stage_, FormFactor form, const std::string& language, int artScale)
        : platform(platform_)
        , stage(stage_)
        , app{.form = form}
        , languages(app, language, {{.code = language}})
        , assets(float(artScale))
        , artFiles(app, config, languages, artScale)
    {
    }
    HeadlessPlatform& platform;
    Stage& stage;
    AppInfo app;
    Config config{app};
    Languages languages;
    Texts texts;
    Console console;
    Settings settings{platform.files(), app, console};
    RestClient rest{platform.http(), platform.loop().clock()};
    Identity identity{settings, platform.device()};
    ClientActions actions{rest, app};
    Activation activation{platform.window()};
    BackKeys backKeys{platform.window()};
    Fonts fonts{platform.files()};
    AssetStore assets;
    ArtFiles artFiles;
    Skin skin{assets, SKIN_FILE, app};
    AudioManager audio{platform.sound(), platform.loop()};
    Model model{platform.loop()};
    Node& windows = stage.add<Node>();
    PopupQueue& popups = stage.add<PopupQueue>();
    Resources resources{platform, app, console, settings, config, languages, texts, rest, identity, actions, activation, stage,
        fonts, assets, artFiles, skin, audio, backKeys, model, windows, popups};

    Workers workers{platform.loop()};
    AssetSource source{{platform.files(), platform.http(), workers}, assets, "test"};
    AssetLoader loader{assets, source, audio, platform.loop(), app, config};
};

GameApp::GameApp(FormFactor form, const std::string& language, int artScale)
    : Screen(int(stageSize(form).width) * artScale, int(stageSize(form).height) * artScale)
    , m_services(std::make_unique<Services>(*platform, stage, form, language, artScale))
    , resources(m_services->resources)
{
    stage.setStageSize(stageSize(form));
    loadTexts(language);
    const auto& art = m_services->artFiles;
    bool loaded = false;
    m_services->loader.load(
        {art.packagedAtlases(), art.packagedAnimations(), appSounds(resources.app.edition), {SKIN_FILE}}, [&] { loaded = true; });
    addRemoteArt(assets, art);
    REQUIRE(platform->waitFor([&] { return loaded; }, 60'000));
}

GameApp::~GameApp()
{
    stage.removeChildren(); // the screens end before what they use
    Node::endFrame();
}

void GameApp::loadTexts(const std::string& language)
{
    std::ifstream file("texts/" + language + ".json");
    texts.setLanguage(language);
    const auto all = nlohmann::json::parse(file);
    for (const auto& [key, text] : all.items())
        texts.set(key, text.get<std::string>());
}
