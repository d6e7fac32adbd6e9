#include "poker/theme_loader.h"
#include "assets/asset_loader.h"
#include "kit/notice.h"
#include "kit/windows.h"
#include "model/model.h"
#include "poker/table_art_names.h"
#include "popups/text_keys.h"

ThemeLoader::ThemeLoader(Resources& resources)
    : m_resources(resources)
    , m_files(resources.app, resources.config, resources.languages, resources.settings, resources.assets, resources.model.player)
    , m_colours(resources.assets, TableFiles::SKIN_FILE, resources.app, [this] { return m_files.theme(); })
{
    // When the window comes to a monitor with smaller pixels, the app loads sharper art, and then the table does, too.
    resources.skin.on(RESKIN, m_lifetime, [this] {
        const int scale = m_files.wanted().scale;
        if (!m_complete || m_complete->scale == scale)
            return;
        m_files.follow({m_files.theme(), scale});
        m_resources.loader.load(listPictures(), m_current.emplace(), [this](bool isComplete) {
            if (isComplete)
                finish();
        });
    });
}

void ThemeLoader::load(const Lifetime& owner, Done done, std::vector<ImageFile> images)
{
    const auto wanted = m_files.wanted(), before = m_complete.value_or(Look{TableTheme::CASINO, wanted.scale});
    if (before != wanted)
        m_complete.reset(); // From now on, new pictures take the place of those that have the same names.
    load(wanted, before, owner, std::move(done), std::move(images));
}

void ThemeLoader::load(const Look& look, const Look& fallback, const Lifetime& owner, Done done, std::vector<ImageFile> images)
{
    m_files.follow(look);
    m_current.emplace();
    auto list = listPictures();
    list.images.insert(list.images.end(), images.begin(), images.end());
    m_resources.loader.load(std::move(list), owner, [this, look, fallback, &owner, done, images](bool isComplete) {
        if (isComplete) {
            finish();
            return done(true);
        }
        if (look == fallback) {
            m_log.error("Failed to load remote assets too many times, assume we're disconnected and call failure.");
            return done(false);
        }
        m_log.warn("The art of theme {theme} can't be had", {{"theme", look.theme}});
        const auto tell = [this, done](bool isComplete) {
            if (isComplete)
                m_resources.windows.open(failureNotice(m_resources, PopupMessage::WEAK_CONNECTION));
            done(isComplete);
        };
        load(fallback, fallback, owner, tell, images);
    });
}

AssetList ThemeLoader::listPictures()
{
    using namespace TableArt;
    AssetList list{.atlases = m_files.atlases(),
        .animations = m_files.cardAnimation(),
        .xmls = {TableFiles::SKIN_FILE},
        .images = {m_files.wildLabel()},
        .textures = m_files.requiredTextures()};
    for (const auto name : {WILD_GLOW_BALL_XML, WILD_THIN_STAR_XML, WIN_GLOW_BALL_XML, WIN_THIN_STAR_XML})
        list.particles.emplace_back(name);
    for (auto& atlas : m_files.pillAnimation())
        list.animations.push_back(std::move(atlas));
    for (const auto* files : {&list.atlases, &list.animations})
        for (const auto& atlas : *files)
            m_atlases.insert(atlas.name);
    return list;
}

void ThemeLoader::finish()
{
    const auto before = std::exchange(m_atlases, {});
    auto list = listPictures(); // fills m_atlases again
    for (const auto& atlas : before) // Themes use the same names for their pictures, so those of another theme must go.
        if (!m_atlases.contains(atlas))
            m_resources.assets.removeAtlas(atlas);
    list.sounds = m_files.sounds();
    AssetLoader::Task came;
    if (!m_resources.assets.holds(m_files.wildLabel().name)) // the cards can do without it for a while
        came = [this] { m_resources.skin.dispatch(RESKIN); };
    m_resources.loader.loadLater(std::move(list), *m_current, std::move(came)); // only what is not there yet
    if (m_complete == m_files.look())
        return;
    m_complete = m_files.look();
    m_resources.skin.dispatch(RESKIN);
}
