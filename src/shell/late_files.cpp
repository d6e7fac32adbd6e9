#include "shell/late_files.h"
#include "shell/services.h"

namespace {
// The art that tells of new levels lies in atlases such as kvb_phone_x1_3_en and kvb_phone_x1_4-0, and in two animations.
bool isLate(const AtlasFile& atlas)
{
    const auto has = [&](std::string_view part) { return atlas.name.find(part) != std::string::npos; };
    return has("_3_") || has("_4-") || has("_xpglow") || has("_xpsparkle");
}

AssetList largeFont()
{
    const std::string path(Faces::FALLBACK);
    return {.images = {{path, path}}};
}
}

LateFiles::LateFiles(Resources& resources)
    : m_resources(resources)
{
    resources.fonts.on(Fonts::FALLBACK_WANTED, m_lifetime, [this] {
        if (!std::exchange(m_isFontAsked, true))
            m_resources.loader.loadLater(largeFont(), m_lifetime, [this] { takeFont(); });
    });
}

AssetList LateFiles::packaged() const
{
    const auto& art = m_resources.artFiles;
    AssetList list{.atlases = art.packagedAtlases(), .animations = art.packagedAnimations(), .xmls = {Services::SKIN_FILE}};
    std::erase_if(list.atlases, isLate);
    std::erase_if(list.animations, isLate);
    return list;
}

AssetList LateFiles::neededBeforeLogin() const
{
    auto list = packaged();
    for (auto& atlas : m_resources.artFiles.remoteAtlases())
        if (!isLate(atlas))
            list.atlases.push_back(std::move(atlas));
    list.textures = {m_resources.artFiles.lobbyIcon(1)}; // only old atlases lack it, and they are downloaded again
    return list;
}

void LateFiles::load()
{
    const auto& art = m_resources.artFiles;
    AssetList list{
        .atlases = art.packagedAtlases(), .animations = art.packagedAnimations(), .sounds = appSounds(m_resources.app.edition)};
    for (auto& atlas : art.remoteAtlases())
        list.atlases.push_back(std::move(atlas));
    m_resources.loader.loadLater(std::move(list), m_loading.emplace(), [this] { m_resources.skin.dispatch(RESKIN); });
}

void LateFiles::whenWritable(std::string_view text, std::function<void()> done)
{
    // Without an address all fonts are installed.
    if (m_resources.fonts.faces().canWrite(text, Face::Regular) || m_resources.platform.files().packageAddress().empty())
        return done();
    m_resources.loader.load(largeFont(), m_lifetime, [this, done = std::move(done)](bool) {
        takeFont();
        done();
    });
}

void LateFiles::takeFont()
{
    if (const auto font = m_resources.assets.font(Faces::FALLBACK); font && !m_resources.fonts.faces().hasFallback())
        m_resources.fonts.setFallback(*font);
}
