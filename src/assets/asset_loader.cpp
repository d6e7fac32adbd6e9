#include "assets/asset_loader.h"
#include "assets/asset_store.h"
#include "services/config.h"
#include "sound/audio_manager.h"

namespace {
const std::string ROOT = "./assets/";
constexpr std::string_view TEXTURE_FORMAT = "android/"; // the folder of the pictures of animations, on all platforms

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
    , m_app(app)
    , m_config(config)
    , m_batch(store, source, renderer, loop)
    , m_patience(loop)
{
}

void AssetLoader::load(AssetList list, Done done, Progress progress)
{
    LoadRequest request{.kind = Kind::List};
    AssetList music;
    for (auto& sound : std::exchange(list.sounds, {}))
        (isMusic(sound) ? music.sounds : request.soundsOfList).push_back(std::move(sound));
    request.list = std::move(list);
    request.done = std::move(done);
    request.progress = std::move(progress);
    add(std::move(request));
    loadLater(std::move(music));
}

void AssetLoader::loadImages(std::vector<ImageFile> images, Done done)
{
    add({.kind = Kind::Images, .images = std::move(images), .done = std::move(done)});
}

void AssetLoader::loadLater(AssetList list)
{
    for (auto& sound : list.sounds) {
        m_audio.announce(sound.name);
        add({.kind = isMusic(sound) ? Kind::Music : Kind::Later, .list = {.sounds = {std::move(sound)}}});
    }
    for (auto& atlas : list.atlases)
        add({.kind = Kind::Later, .list = {.atlases = {std::move(atlas)}}});
    for (auto& animation : list.animations)
        add({.kind = Kind::Later, .list = {.animations = {std::move(animation)}}});
}

AssetList AssetLoader::missing(AssetList list) const
{
    const auto isHeld = [this](const AtlasFile& atlas) { return m_store.holdsAtlas(atlas.name); };
    std::erase_if(list.atlases, isHeld);
    std::erase_if(list.animations, isHeld);
    std::erase_if(list.sounds, [this](const SoundFile& sound) { return isMusic(sound) || m_store.sound(sound.name); });
    return list;
}

void AssetLoader::distrust(const std::vector<AtlasFile>& atlases)
{
    if (!missing({.atlases = atlases}).atlases.empty())
        return;
    for (const auto& file : filesOf({.kind = Kind::List, .list = {.atlases = atlases}}))
        m_source.forget(file.url);
    for (const auto& atlas : atlases)
        m_store.removeAtlas(atlas.name);
}

void AssetLoader::whenLaterFilesAreThere(const Lifetime& owner, Done done)
{
    if (!m_waiting.has(Kind::Later) && !(m_current && m_current->kind == Kind::Later))
        return done();
    add({.kind = Kind::Later, .done = owner.bind(std::move(done))});
}

void AssetLoader::loadWithNext(const std::string& url, const std::string& name)
{
    m_extraFiles.push_back({.name = name, .url = url + stamp(), .scale = m_store.artScale()});
}

bool AssetLoader::isLoading() const
{
    return m_waiting.has(Kind::List) || (m_current && m_current->kind == Kind::List);
}

void AssetLoader::add(LoadRequest request)
{
    request.scale = m_store.artScale();
    // A request that nobody needs yet makes way, and asks for its files anew when its turn comes again.
    const bool canWait = m_current && m_current->kind >= Kind::Later;
    if (canWait && request.kind < m_current->kind)
        m_waiting.addFirst(*std::exchange(m_current, {}));
    // If nothing is loading while other lists wait, this call comes from inside a `done`: what that loads goes first.
    if (!m_current && request.kind == Kind::List)
        return start(std::move(request));
    m_waiting.add(std::move(request));
    if (!m_current)
        startNext();
}

void AssetLoader::startNext()
{
    if (auto next = m_waiting.takeNext())
        start(std::move(*next));
}

void AssetLoader::start(LoadRequest request)
{
    auto files = filesOf(request);
    if (request.kind < Kind::Later)
        for (auto& file : std::exchange(m_extraFiles, {}))
            files.push_back(std::move(file));
    m_current = std::move(request);
    m_batch.load(std::move(files), m_current->progress, [this] { finish(); });
}

void AssetLoader::finish()
{
    m_patience.stop();
    for (const auto& sound : m_current->list.sounds)
        m_audio.addSound(sound.name, m_store.sound(sound.name), sound.group);
    if (m_current->soundsOfList.empty())
        endRequest();
    else
        loadSounds();
}

// Loads the sounds of the current list, after everything else in it. The player does not wait longer than `Patience` for sounds.
void AssetLoader::loadSounds()
{
    constexpr int Patience = 1000; // ms
    m_current->list = {.sounds = std::exchange(m_current->soundsOfList, {})};
    for (const auto& sound : m_current->list.sounds) {
        m_waiting.dropSound(sound.name); // another theme's would come later, and take the place of this one
        m_audio.announce(sound.name);
    }
    m_batch.load(filesOf(*m_current), {}, [this] { finish(); });
    m_patience.once(Patience, [this] { loadSoundsLater(); });
}

// Ends the list without its sounds. These sounds are the first of all files that load later, since the player needs them soonest.
void AssetLoader::loadSoundsLater()
{
    for (auto& sounds = m_current->list.sounds; !sounds.empty(); sounds.pop_back())
        m_waiting.addFirst({.kind = Kind::Later, .list = {.sounds = {sounds.back()}}});
    endRequest();
}

void AssetLoader::endRequest()
{
    const auto request = *std::exchange(m_current, {});
    if (request.done)
        request.done();
    if (!m_current)
        startNext();
}

std::string AssetLoader::stamp() const
{
    const auto& version = m_config.assetVersion();
    return version.empty() ? "" : "?v=" + version;
}

std::vector<BatchFile> AssetLoader::filesOf(const LoadRequest& request) const
{
    std::vector<BatchFile> files;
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
            files.push_back({image.name, image.url + (image.changesWithVersion ? version : "")});
    for (auto& file : files)
        file.scale = request.scale;
    return files;
}
