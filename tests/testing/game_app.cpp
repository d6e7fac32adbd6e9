#include "testing/game_app.h"
#include <fstream>
#include <map>
#include <mutex>
#include <nlohmann/json.hpp>
#include <sstream>

namespace {
Size stageSize(FormFactor form)
{
    return form == FormFactor::Tablet ? Size{1024, 768} : Size{960, 640};
}

// Each file once for the whole program: the app is set up anew for every test.
Result<Asset> decodeOnce(std::string_view url, AssetKind kind, Bytes bytes)
{
    static std::mutex mutex;
    static std::map<std::pair<AssetKind, std::size_t>, Result<Asset>> known;
    const std::pair key{kind, std::hash<Bytes>()(bytes)};
    {
        const std::lock_guard lock(mutex);
        if (const auto found = known.find(key); found != known.end())
            return found->second;
    }
    auto asset = decode(url, kind, std::move(bytes));
    const std::lock_guard lock(mutex);
    return known.insert_or_assign(key, std::move(asset)).first->second;
}
const bool isRemembered = (AssetSource::decoder = decodeOnce);

// What else would be downloaded.
void addRemoteArt(AssetStore& assets, const ArtFiles& files)
{
    for (const auto& [name, folder] : files.remoteAtlases()) {
        const auto file = [path = "build/remote/" + folder + name](const char* extension, AssetKind kind) {
            std::stringstream bytes;
            bytes << std::ifstream(path + extension, std::ios::binary).rdbuf();
            return decodeOnce(extension, kind, bytes.str()).value();
        };
        assets.addAtlas(name, std::get<DecodedPicture>(file(".png", AssetKind::ByName)),
            std::get<AtlasMap>(file(".xml", AssetKind::AtlasMap)));
    }
}
}

GameApp::GameApp(FormFactor form, const std::string& language, int artScale)
    : GameApp({stageSize(form).width * float(artScale), stageSize(form).height * float(artScale)},
        {form, stageSize(form), artScale}, language)
{
}

GameApp::GameApp(Size screen, const ScreenForm& form, const std::string& language)
    : Screen(int(screen.width), int(screen.height), form.form == FormFactor::Web)
    , services(*platform, stage, form, language)
{
    loadTexts(language);
    const auto& art = services.artFiles;
    bool loaded = false;
    resources.loader.load(
        {art.packagedAtlases(), art.packagedAnimations(), appSounds(resources.app.edition), {Services::SKIN_FILE}},
        [&] { loaded = true; });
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
