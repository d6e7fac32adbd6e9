#include "shell/late_files.h"
#include "core/log.h"

namespace {
constexpr int PAUSE = 5000; // ms until a file that has failed is asked for again

// The art that tells of new levels lies in atlases such as kvb_phone_x1_3_en and kvb_phone_x1_4-0, and in two animations.
bool isLate(const AtlasFile& atlas)
{
    const auto has = [&](std::string_view part) { return atlas.name.find(part) != std::string::npos; };
    return has("_3_") || has("_4-") || has("_xpglow") || has("_xpsparkle");
}
bool isDownloaded(const AtlasFile& atlas)
{
    return atlas.folder.starts_with("http"); // otherwise the configuration names no server for art
}
}

LateFiles::LateFiles(Platform& platform, AssetLoader& loader, Fonts& fonts, const ArtFiles& art, const AppInfo& app)
    : m_platform(platform)
    , m_loader(loader)
    , m_fonts(fonts)
    , m_art(art)
    , m_app(app)
    , m_calls(platform.http())
    , m_pause(platform.loop())
    , m_nextLoad(platform.loop())
{
    fonts.on(Fonts::FALLBACK_WANTED, m_lifetime, [this] { loadFont(); });
}

AssetList LateFiles::packaged(bool late) const
{
    AssetList list{m_art.packagedAtlases(), m_art.packagedAnimations()};
    const auto isOther = [late](const auto& file) { return isLate(file) != late; };
    std::erase_if(list.atlases, isOther);
    std::erase_if(list.animations, isOther);
    return list;
}

AssetList LateFiles::neededBeforeLogin() const
{
    return packaged(false);
}

std::vector<AtlasFile> LateFiles::remoteNeededBeforeLogin() const
{
    auto atlases = m_art.remoteAtlases(); // also without a server for art: the start then says what is missing
    std::erase_if(atlases, [](const AtlasFile& atlas) { return isLate(atlas); });
    return atlases;
}

AssetList LateFiles::allArt() const
{
    AssetList list{m_art.packagedAtlases(), m_art.packagedAnimations()};
    for (auto& atlas : m_art.remoteAtlases())
        if (isDownloaded(atlas))
            list.atlases.push_back(std::move(atlas));
    return list;
}

AssetList LateFiles::late() const
{
    auto files = packaged(true);
    files.sounds = appSounds(m_app.edition);
    for (auto& atlas : m_art.remoteAtlases())
        if (isLate(atlas) && isDownloaded(atlas))
            files.atlases.push_back(std::move(atlas));
    return files;
}

void LateFiles::load()
{
    load(late());
}

void LateFiles::load(AssetList files)
{
    m_loader.loadLater(std::move(files));
    m_loader.whenLaterFilesAreThere(m_lifetime, [this] {
        const auto failed = m_loader.missing(late());
        if (!failed.atlases.empty() || !failed.animations.empty() || !failed.sounds.empty())
            m_nextLoad.once(PAUSE, [this] { load(m_loader.missing(late())); });
    });
}

void LateFiles::whenWritable(std::string_view text, std::function<void()> done)
{
    // Without an address all fonts are installed.
    if (m_fonts.faces().canWrite(text, Face::Regular) || m_platform.files().packageAddress().empty())
        return done();
    m_fontAnswered = std::move(done);
    loadFont();
}

void LateFiles::loadFont()
{
    if (std::exchange(m_isFontAsked, true))
        return;
    m_calls.send(
        {.url = m_platform.files().packageAddress() + std::string(Faces::FALLBACK)}, m_lifetime, [this](HttpResponse response) {
            if (response.status == 200)
                m_fonts.setFallback(std::move(response.body));
            if (!m_fonts.faces().hasFallback()) { // also if an answer holds no font
                // This is the name under which the start logs.
                Logger("StageController")
                    .warn("no font for Chinese, Japanese and Korean: {status}", {{"status", response.status}});
                m_pause.once(PAUSE, [this] {
                    m_isFontAsked = false;
                    loadFont();
                });
            }
            if (const auto answered = std::exchange(m_fontAnswered, {}))
                answered();
        });
}
