#include "testing/game_app.h"
#include <fstream>
#include <map>
#include <mutex>
#include <nlohmann/json.hpp>

namespace {
// build/both holds the packaged files and those of the server, so that a test downloads nothing. With "--hosted", a page lies
// around the game.
std::vector<std::string> argumentsFor(FormFactor form)
{
    if (form == FormFactor::Web)
        return {"--package=build/both", "--hosted"};
    return {"--package=build/both"};
}

Size stageSize(FormFactor form)
{
    return byForm(form, Size{960, 640}, Size{1024, 768}, Size{1024, 830});
}

// Decodes each file only once for the whole program, since every test sets up the app anew.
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
const bool isSet = (AssetSource::decoder = decodeOnce); // before the first test begins
}

GameApp::GameApp(FormFactor form, const std::string& language, int artScale)
    : GameApp({stageSize(form).width * float(artScale), stageSize(form).height * float(artScale)},
        {form, stageSize(form), artScale}, language)
{
}

GameApp::GameApp(Size screen, const ScreenForm& form, const std::string& language)
    : Screen(int(screen.width), int(screen.height), argumentsFor(form.form))
    , services(*platform, stage, form, language)
{
    platform->setFrames(&m_frames);
    loadTexts(language);
    const auto& art = services.artFiles;
    auto atlases = art.packagedAtlases();
    std::ranges::move(art.remoteAtlases(), std::back_inserter(atlases));
    load({std::move(atlases), art.packagedAnimations(), appSounds(resources.app.edition), {Services::SKIN_FILE}});
}

GameApp::~GameApp()
{
    stage.removeChildren(); // the screens end before what they use
    Node::endFrame();
}

void GameApp::load(AssetList list)
{
    bool loaded = false;
    const Lifetime meanwhile;
    resources.loader.load(std::move(list), meanwhile, [&](bool isComplete) { loaded = isComplete; });
    REQUIRE(platform->waitFor([&] { return loaded; }));
}

void GameApp::loadTexts(const std::string& language)
{
    std::ifstream file("texts/" + language + ".json");
    texts.setLanguage(language);
    const auto all = nlohmann::json::parse(file);
    for (const auto& [key, text] : all.items())
        texts.set(key, text.get<std::string>());
}
