#include "poker/theme_loader.h"
#include "assets/asset_loader.h"
#include "platform/platform.h"
#include "poker/table_art_names.h"

ThemeLoader::ThemeLoader(Resources& resources)
    : m_resources(resources)
    , m_files(resources.app, resources.config, resources.languages, resources.settings, resources.assets)
    , m_colours(resources.assets, TableFiles::SKIN_FILE, resources.app, [this] { return m_files.theme(); })
{
}

void ThemeLoader::load(int fallback, const Lifetime& owner, Done done)
{
    if (!isComplete())
        m_complete.reset(); // From now on, new pictures take the place of those that have the same names.
    m_run.reset(new Run{.owner = owner.watch(),
        .attempts = LoadAttempts(m_resources.platform.loop()),
        .fallback = fallback,
        .done = std::move(done)});
    loadMissing();
}

void ThemeLoader::loadMissing()
{
    const auto label = m_files.wildLabel();
    if (!m_resources.assets.findTexture(label))
        m_resources.loader.loadWithNext(m_files.remoteFolder() + label + ".png", label);
    m_resources.loader.load(missing(), m_run->lifetime.bind([this] { check(); }));
}

AssetList ThemeLoader::missing()
{
    AssetList list;
    std::vector<std::string> atlases, sounds;
    const auto add = [&](const std::vector<AtlasFile>& files, std::vector<AtlasFile>& absent) {
        for (const auto& file : files) {
            atlases.push_back(file.name);
            if (!m_resources.assets.holdsAtlas(file.name))
                absent.push_back(file);
        }
    };
    add(m_files.atlases(), list.atlases);
    add(m_files.cardAnimation(), list.animations);
    add(m_files.pillAnimation(), list.animations);
    for (const auto& sound : m_files.themeSounds()) {
        sounds.push_back(sound.identifier());
        if (std::find(m_sounds.begin(), m_sounds.end(), sounds.back()) == m_sounds.end())
            list.sounds.push_back(sound);
    }
    m_oldAtlases.insert(m_oldAtlases.end(), m_atlases.begin(), m_atlases.end());
    m_atlases = std::move(atlases);
    m_sounds = std::move(sounds);
    if (!std::exchange(m_hasShared, true))
        addShared(list);
    return list;
}

void ThemeLoader::addShared(AssetList& list) const
{
    using namespace TableArt;
    const auto sounds = m_files.sharedSounds();
    list.sounds.insert(list.sounds.end(), sounds.begin(), sounds.end());
    list.xmls = {TableFiles::SKIN_FILE};
    for (const auto name : {WILD_GLOW_BALL_XML, WILD_THIN_STAR_XML, WIN_GLOW_BALL_XML, WIN_THIN_STAR_XML})
        list.particles.emplace_back(name);
}

void ThemeLoader::check()
{
    // Themes use the same names for their pictures. The old pictures must go first, so that they are not taken for new
    // ones that have not come.
    for (const auto& old : std::exchange(m_oldAtlases, {}))
        if (std::find(m_atlases.begin(), m_atlases.end(), old) == m_atlases.end())
            m_resources.assets.removeAtlas(old);
    auto absent = m_resources.assets.firstMissing(m_files.requiredTextures());
    if (const auto atlases = m_resources.loader.missing({m_files.atlases()}).atlases; absent.empty() && !atlases.empty())
        absent = atlases.front().name;
    if (!absent.empty()) {
        m_sounds.clear(); // On a bad line, sounds and small files may be missing, too.
        m_hasShared = false;
    }
    if (m_run->owner.expired())
        return m_run.reset(); // Whoever plays now may have another theme.
    if (absent.empty()) {
        if (!isComplete()) {
            m_complete = {m_files.theme(), m_files.scale()};
            m_resources.skin.dispatch(RESKIN);
        }
        return std::exchange(m_run, nullptr)->done(true);
    }
    m_resources.loader.distrust(m_files.atlases()); // or the next attempt would get the same files from the disk
    if (m_run->attempts.repeat([this] { loadMissing(); }))
        return m_log.warn("Didn't find required texture '{tex}', will have to reload!", {{"tex", absent}});
    m_complete.reset();
    if (m_files.theme() == m_run->fallback) {
        m_log.error("Failed to load remote assets too many times, assume we're disconnected and call failure.");
        return std::exchange(m_run, nullptr)->done(false);
    }
    m_log.warn("The art of theme {theme} can't be had", {{"theme", m_files.theme()}});
    m_resources.settings.set(Setting::POKER_SKIN_ID, m_run->fallback);
    m_run->attempts.reset();
    loadMissing();
}
