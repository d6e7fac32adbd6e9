#include "assets/asset_loader.h"
#include "assets/asset_store.h"
#include "core/log.h"
#include "display/renderer.h"
#include "services/config.h"
#include "sound/audio_manager.h"

namespace {
const Logger logger{"AssetsLoader"};
constexpr int AT_ONCE = 8; // files; this also limits how much memory a server can take: see largestFile()
constexpr std::int64_t PAGE_TIME = 8; // milliseconds of each frame for bringing pages to the GPU
constexpr int PAGE_PIECE = 256 << 10; // bytes
const std::string ROOT = "./assets/";
constexpr std::string_view TEXTURE_FORMAT = "android/"; // the folder of the platform's own kind of pictures

bool isMusic(const SoundFile& sound)
{
    return sound.group == SoundGroup::MUSIC;
}
}

std::string_view layoutName(FormFactor form)
{
    return byForm<std::string_view>(form, "phone", "tablet", "web");
}

std::string remoteArtRoot(const Config& config)
{
    return config.current().baseUrl + "poker/online/";
}

AssetLoader::AssetLoader(AssetStore& store, AssetSource& source, AudioManager& audio, Renderer& renderer, Loop& loop,
    const AppInfo& app, const Config& config)
    : m_store(store)
    , m_source(source)
    , m_audio(audio)
    , m_renderer(renderer)
    , m_loop(loop)
    , m_app(app)
    , m_config(config)
    , m_patience(loop)
{
}

void AssetLoader::load(AssetList list, Done done, Progress progress)
{
    if (auto sounds = std::exchange(list.sounds, {}); !sounds.empty())
        done = [this, sounds = std::move(sounds), done = std::move(done)] { loadSounds(sounds, done); };
    // If others wait although nothing is being loaded, a `done` has called this: its list goes first.
    add({Kind::List, std::move(list), {}, std::move(done), std::move(progress)}, !m_current);
}

void AssetLoader::loadSounds(std::vector<SoundFile> sounds, Done done)
{
    constexpr int Patience = 1000; // ms
    const auto music = std::stable_partition(sounds.begin(), sounds.end(), [](const auto& one) { return !isMusic(one); });
    const AssetList later{.sounds = {music, sounds.end()}};
    sounds.erase(music, sounds.end());
    if (sounds.empty()) {
        if (done)
            done();
        return loadLater(later);
    }
    for (const auto& sound : sounds)
        m_audio.announce(sound.name);
    add({Kind::List, {.sounds = std::move(sounds)}, {}, std::move(done)}, true);
    loadLater(later);
    m_patience.once(Patience, [this] {
        m_source.callOff();
        const auto request = *std::exchange(m_current, {});
        if (request.done)
            request.done();
        const auto& late = request.list.sounds; // they go first: the player needs them sooner than all that waits already
        std::for_each(late.rbegin(), late.rend(), [this](const auto& sound) { add({Kind::Later, {.sounds = {sound}}}, true); });
    });
}

void AssetLoader::loadImages(std::vector<ImageFile> images, Done done)
{
    add({Kind::Images, {}, std::move(images), std::move(done)});
}

void AssetLoader::loadLater(AssetList list)
{
    for (auto& sound : list.sounds) {
        m_audio.announce(sound.name);
        add({isMusic(sound) ? Kind::Music : Kind::Later, {.sounds = {std::move(sound)}}});
    }
    for (auto& atlas : list.atlases)
        add({Kind::Later, {.atlases = {std::move(atlas)}}});
    for (auto& animation : list.animations)
        add({Kind::Later, {.animations = {std::move(animation)}}});
}

void AssetLoader::whenAllIsThere(const Lifetime& owner, Done done)
{
    if (waiting(Kind::Later).empty() && !(m_current && m_current->kind == Kind::Later))
        return done();
    add({Kind::Later, {}, {}, owner.bind(std::move(done))});
}

void AssetLoader::add(Request request, bool isFirst)
{
    request.scale = m_store.artScale();
    if (m_current && m_current->kind >= Kind::Later && request.kind < m_current->kind) {
        m_source.callOff();
        m_halves.clear();
        waiting(m_current->kind).push_front(*std::exchange(m_current, {}));
    }
    auto& others = waiting(request.kind);
    others.insert(isFirst ? others.begin() : others.end(), std::move(request));
    startNext();
}

void AssetLoader::loadWithNext(const std::string& url, const std::string& name)
{
    m_extraFiles.push_back({.name = name, .url = url + stamp(), .scale = m_store.artScale()});
}

bool AssetLoader::isLoading() const
{
    return !m_waiting[std::size_t(Kind::List)].empty() || (m_current && m_current->kind == Kind::List);
}

std::string AssetLoader::stamp() const
{
    const auto& version = m_config.assetVersion();
    return version.empty() ? "" : "?v=" + version;
}

std::vector<AssetLoader::File> AssetLoader::filesOf(const Request& request) const
{
    std::vector<File> files;
    const auto version = stamp();
    const auto add = [&](const std::string& name, const std::string& url) { files.push_back({name, url + version}); };
    const auto addAtlas = [&](const std::string& name, const std::string& picture, const std::string& map) {
        files.push_back({name, picture + version, AssetKind::ByName, true});
        files.push_back({name, map + version, AssetKind::AtlasMap, true});
    };
    const auto ownerOf
        = [&](const std::string& name) { return name.find(m_app.edition) != std::string::npos ? m_app.edition : "shared"; };

    const auto& list = request.list;
    for (const auto& [name, folder] : list.atlases) {
        const auto path
            = (folder.empty() ? ROOT + "atlases/" + ownerOf(name) + "/" + std::string(layoutName(m_app.form)) + "/" : folder)
            + name;
        addAtlas(name, path + ".png", path + ".xml");
    }
    for (const auto& [name, folder] : list.animations) {
        const auto path = (folder.empty() ? ROOT : folder) + "animations/" + ownerOf(name) + "/";
        addAtlas(name, path + std::string(TEXTURE_FORMAT) + name + ".atf", path + name + ".xml");
    }
    for (const auto& sound : list.sounds) {
        const bool isRemote = sound.folder.starts_with(remoteArtRoot(m_config));
        add(sound.name, (isRemote ? "" : ROOT + "sound/") + sound.identifier());
    }
    for (const auto& name : list.xmls)
        add(name, ROOT + name + ".xml");
    for (const auto& name : list.particles)
        add(name, ROOT + "particles/" + name + ".xml");
    for (const auto& image : request.images)
        if (!image.url.empty() && !m_store.holds(image.name))
            files.push_back({image.name, image.url + (image.hasVersion ? version : "")});
    for (auto& file : files)
        file.scale = request.scale;
    return files;
}

void AssetLoader::startNext()
{
    const auto next = std::find_if(m_waiting.begin(), m_waiting.end(), [](const auto& requests) { return !requests.empty(); });
    if (m_current || next == m_waiting.end())
        return;
    m_current = std::move(next->front());
    next->pop_front();

    m_run.emplace();
    const auto files = filesOf(*m_current);
    m_files.assign(files.begin(), files.end());
    if (m_current->kind < Kind::Later) {
        m_files.insert(m_files.end(), m_extraFiles.begin(), m_extraFiles.end());
        m_extraFiles.clear();
    }
    m_all = m_files.size();
    m_done = 0;
    logger.debug("Loading {count} files", {{"count", static_cast<long long>(m_all)}});
    if (m_files.empty())
        goOnSoon();
    for (int i = 0; i < AT_ONCE; ++i)
        loadMore();
}

void AssetLoader::loadMore()
{
    if (m_files.empty())
        return;
    const auto file = std::move(m_files.front());
    m_files.pop_front();
    m_source.load(file.url, file.kind, m_run->bind([this, file](Result<Asset> asset) {
        take(file, std::move(asset));
        ++m_done;
        if (m_current->progress && m_done < m_all)
            m_current->progress(static_cast<double>(m_done) / static_cast<double>(m_all));
        loadMore();
        goOnSoon();
    }));
}

void AssetLoader::goOnSoon()
{
    if (!std::exchange(m_goesOn, true))
        m_loop.nextFrame(m_lifetime, [this] { goOn(); });
}

// Large pages go to the GPU piece by piece, so that whatever moves meanwhile does not stop.
void AssetLoader::goOn()
{
    m_goesOn = false;
    for (auto& page : m_store.takeNewPages())
        m_pages.push_back(std::move(page));
    const auto end = m_loop.clock().now() + PAGE_TIME;
    while (!m_pages.empty() && m_loop.clock().now() < end)
        if (m_renderer.bring(*m_pages.front(), PAGE_PIECE))
            m_pages.pop_front();
    if (!m_pages.empty())
        goOnSoon();
    else if (m_done == m_all)
        finish();
}

void AssetLoader::take(const File& file, Result<Asset> asset)
{
    if (!asset)
        return logger.warn("Missing: {name}: {reason}", {{"name", file.name}, {"reason", asset.error()}});
    const bool isSharper
        = file.isAtlas ? takeHalf(file, std::move(*asset)) : m_store.add(file.name, std::move(*asset), file.scale);
    if (isSharper)
        m_renderer.startAnew();
}

bool AssetLoader::takeHalf(const File& file, Asset asset)
{
    auto& [picture, map] = m_halves[file.name];
    (file.kind == AssetKind::AtlasMap ? map : picture) = std::move(asset);
    return picture && map
        && m_store.addAtlas(file.name, std::get<DecodedPicture>(std::move(*picture)), std::get<AtlasMap>(*map), file.scale);
}

void AssetLoader::finish()
{
    m_halves.clear();
    m_patience.stop();
    for (const auto& sound : m_current->list.sounds)
        m_audio.addSound(sound.name, m_store.sound(sound.name), sound.group);
    const auto request = std::move(*m_current);
    if (request.progress)
        request.progress(1);
    m_current.reset();
    if (request.done)
        request.done();
    startNext();
}
