#include "assets/asset_loader.h"
#include "assets/asset_store.h"
#include "display/renderer.h"
#include "services/config.h"
#include "sound/audio_manager.h"

namespace {
const std::string ROOT = "./assets/";
constexpr std::string_view TEXTURE_FORMAT = "android/"; // the folder of the pictures of animations, on all platforms
constexpr std::int64_t SHEET_TIME = 8; // milliseconds of each frame in which sheets are uploaded to the GPU
constexpr int SHEET_PIECE = 256 << 10; // bytes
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
    , m_check(loop)
{
}

void AssetLoader::load(AssetList list, const Lifetime& owner, Done done)
{
    add({Kind::Screen, owner.watch(), std::move(list), std::move(done)});
}

void AssetLoader::loadLater(AssetList list, const Lifetime& owner, Task came)
{
    AssetList effects, music;
    for (auto& sound : std::exchange(list.sounds, {}))
        (sound.group == SoundGroup::MUSIC ? music : effects).sounds.push_back(std::move(sound));
    add({Kind::Effects, owner.watch(), std::move(effects)});
    add({Kind::Music, owner.watch(), std::move(music)});
    const auto kind = list.images.empty() ? Kind::Art : Kind::Images;
    add({kind, owner.watch(), std::move(list), came ? [came = std::move(came)](bool) { came(); } : Done()});
}

bool AssetLoader::isTrying() const
{
    return std::any_of(m_requests.begin(), m_requests.end(), [](const Request& request) {
        return (request.kind == Kind::Effects || request.kind == Kind::Art) && !request.owner.expired();
    });
}

void AssetLoader::whenTried(const Lifetime& owner, Task done)
{
    if (!isTrying())
        return done();
    m_whenTried.push_back(owner.bind(std::move(done)));
}

void AssetLoader::tryAgain()
{
    const auto now = m_loop.clock().now();
    for (auto& request : m_requests) {
        request.attempt.due = now;
        request.failures = 0;
    }
    proceed();
}

bool AssetLoader::isLoading() const
{
    return std::any_of(m_requests.begin(), m_requests.end(), [](const Request& request) {
        return request.kind == Kind::Screen && !request.list.atlases.empty() && !request.owner.expired();
    });
}

void AssetLoader::add(Request request)
{
    for (const auto& sound : request.list.sounds)
        if (auto held = m_store.sound(sound.identifier()))
            m_audio.addSound(sound.name, std::move(held), sound.group);
        else
            m_audio.announce(sound.name);
    request.scale = m_store.artScale();
    request.attempt = {m_loop.clock().now(), missingFiles(request)};
    if (request.attempt.files.empty() && !request.done)
        return;
    insert(std::move(request));
    proceed();
    endAttemptsSoon();
}

void AssetLoader::insert(Request request)
{
    const auto behind = std::find_if(
        m_requests.begin(), m_requests.end(), [&request](const Request& other) { return other.kind > request.kind; });
    m_requests.insert(behind, std::move(request));
}

// What loads at any time is what is needed most. All else is called off, and asked for anew when its turn comes.
void AssetLoader::proceed()
{
    std::erase_if(m_requests, [](const Request& request) { return request.owner.expired(); });
    const auto isDue = [now = m_loop.clock().now()](const Request& request) { return request.attempt.due <= now; };
    const auto first = std::find_if(m_requests.begin(), m_requests.end(), isDue);
    const bool isAwaited = first != m_requests.end() && first->kind == Kind::Screen;
    if (isAwaited && first->attempt.files.empty())
        return; // its answer, which comes soon, may bring something that is needed more
    const auto next = mostUrgentFiles(isAwaited);
    std::erase_if(m_loading, [&next](const auto& loading) {
        return std::none_of(next.begin(), next.end(), [&loading](const File* file) { return file->url == loading.first; });
    });
    for (const auto* file : next)
        if (!m_loading.contains(file->url)) {
            m_log.debug("Queued asset: {name} -> {asset}", {{"name", file->name}, {"asset", file->url}});
            m_loading[file->url] = m_source.load(
                file->url, file->map, [this, file = *file](Result<Asset> asset) { take(file, std::move(asset)); });
        }
    constexpr int Check = 1000; // ms: whoever waits for a silent server may have gone
    if (!m_loading.empty())
        m_check.once(Check, [this] { proceed(); });
}

std::vector<const AssetLoader::File*> AssetLoader::mostUrgentFiles(bool isForScreens) const
{
    // How many files load at once. This also limits how much memory a server can take: see largestFile(). What nobody waits for
    // leaves the connection to others, and little of it is lost when it makes way.
    constexpr int ForScreens = 8, Otherwise = 3;
    const auto now = m_loop.clock().now();
    int room = isForScreens ? ForScreens : Otherwise;
    std::vector<const File*> files;
    for (const auto& request : m_requests) {
        if (request.attempt.due > now || (isForScreens && request.kind != Kind::Screen))
            continue;
        for (const auto& file : request.attempt.files) {
            if (std::any_of(files.begin(), files.end(), [&file](const File* other) { return other->url == file.url; }))
                continue;
            room -= file.map.empty() ? 1 : 2;
            if (room < 0)
                return files;
            files.push_back(&file);
        }
    }
    return files;
}

void AssetLoader::take(const File& file, Result<Asset> asset)
{
    m_loading.erase(file.url);
    bool isWanted = false;
    for (auto& request : m_requests)
        if (std::erase_if(request.attempt.files, [&file](const File& other) { return other.url == file.url; }) > 0) {
            isWanted |= !request.owner.expired();
            if (!asset && isUnanswered(request)) // it would take as long for each of the files that do not load yet
                std::erase_if(request.attempt.files, [this](const File& other) { return !m_loading.contains(other.url); });
        }
    if (!asset)
        m_log.warn("Missing: {name}: {reason}", {{"name", file.name}, {"reason", asset.error()}});
    else if (isWanted && m_store.add(file.name, std::move(*asset), file.scale))
        m_renderer.startAnew();
    if (auto sound = isWanted ? m_store.sound(file.name) : nullptr)
        m_audio.addSound(file.sound.name, std::move(sound), file.sound.group);
    proceed();
    endAttemptsSoon();
}

// As soon as all new sheets are on the GPU.
void AssetLoader::endAttemptsSoon()
{
    if (std::exchange(m_endsSoon, true))
        return;
    m_loop.nextFrame(m_lifetime, [this] {
        m_endsSoon = false;
        if (uploadSheets())
            endAttempts();
        else
            endAttemptsSoon();
    });
}

// Large sheets go to the GPU piece by piece, so that whatever moves meanwhile does not stop. Returns true once all are there.
bool AssetLoader::uploadSheets()
{
    for (auto& sheet : m_store.takeNewSheets())
        m_sheets.push_back(std::move(sheet));
    const auto end = m_loop.clock().now() + SHEET_TIME;
    while (!m_sheets.empty() && m_loop.clock().now() < end)
        if (m_renderer.upload(*m_sheets.front(), SHEET_PIECE))
            m_sheets.pop_front();
    return m_sheets.empty();
}

// Ends those whose files have all come or failed.
void AssetLoader::endAttempts()
{
    const auto next = [this] {
        return std::find_if(
            m_requests.begin(), m_requests.end(), [](const Request& request) { return request.attempt.files.empty(); });
    };
    for (auto ended = next(); ended != m_requests.end(); ended = next()) {
        auto request = std::move(*ended);
        m_requests.erase(ended);
        if (!request.owner.expired())
            endAttempt(std::move(request));
    }
    if (!isTrying())
        for (const auto& done : std::exchange(m_whenTried, {}))
            done();
    proceed();
}

void AssetLoader::endAttempt(Request request)
{
    const auto isNeeded = [](const File& file) { return file.isNeeded; };
    auto missing = missingFiles(request);
    const auto absentTexture = m_store.absentTexture(request.list);
    if (!absentTexture.empty() && std::none_of(missing.begin(), missing.end(), isNeeded)) {
        forgetAtlases(request); // one of them is an old one, and must not come from the disk again
        missing = missingFiles(request);
    }
    const auto needed = std::find_if(missing.begin(), missing.end(), isNeeded);
    const bool isComplete = needed == missing.end(), isAwaited = request.kind == Kind::Screen;
    int repeats = isComplete ? 2 : 5; // fewer for images and animations alone
    if (isUnanswered(request)) // a silent server would hold the screen up again
        repeats = isComplete ? 0 : 1;
    const bool isOver = missing.empty() || (isAwaited && request.failures >= repeats);
    const bool hasBrought = missing.size() < request.attempt.fileCount;
    if (request.done && (isOver || (hasBrought && !isAwaited)))
        request.done(isComplete);
    if (isOver)
        return;
    if (isAwaited && !isComplete)
        m_log.warn("Didn't find required texture '{tex}', will have to reload!",
            {{"tex", absentTexture.empty() ? needed->name : absentTexture}});
    repeatLater(std::move(request), std::move(missing));
}

// Removes the downloaded ones, so that they come anew.
void AssetLoader::forgetAtlases(const Request& request)
{
    auto atlases = request.list.atlases;
    std::erase_if(atlases, [](const AtlasFile& atlas) { return atlas.folder.empty(); });
    for (const auto& atlas : filesOf({.atlases = std::move(atlases)}, request.scale)) {
        m_source.forget(atlas.url);
        m_source.forget(atlas.map);
        m_store.removeAtlas(atlas.name);
    }
}

void AssetLoader::repeatLater(Request request, std::vector<File> files)
{
    const auto pause = std::int64_t{100} << std::min(request.failures++, 10); // up to 102 seconds
    request.attempt = {m_loop.clock().now() + pause, std::move(files)};
    if (request.kind != Kind::Screen)
        request.kind = Kind::Again;
    insert(std::move(request));
    m_loop.after(pause, m_lifetime, [this] { proceed(); });
}

// Whether a screen has waited for long, and this attempt has brought nothing.
bool AssetLoader::isUnanswered(const Request& request) const
{
    constexpr int Long = 10'000; // ms
    return request.kind == Kind::Screen && m_loop.clock().now() - request.attempt.due >= Long
        && missingFiles(request).size() == request.attempt.fileCount;
}

std::vector<AssetLoader::File> AssetLoader::missingFiles(const Request& request) const
{
    auto files = filesOf(request.list, request.scale);
    std::erase_if(
        files, [this](const File& file) { return file.map.empty() ? m_store.holds(file.name) : m_store.holdsAtlas(file.name); });
    return files;
}

std::vector<AssetLoader::File> AssetLoader::filesOf(const AssetList& list, float scale) const
{
    std::vector<File> files;
    const auto version = m_config.assetVersion().empty() ? "" : "?v=" + m_config.assetVersion();
    const auto ownerOf
        = [&](const std::string& name) { return name.find(m_app.edition) != std::string::npos ? m_app.edition : "shared"; };
    for (const auto& [name, folder] : list.atlases) {
        const auto path
            = (folder.empty() ? ROOT + "atlases/" + ownerOf(name) + "/" + std::string(layoutName(m_app.form)) + "/" : folder)
            + name;
        files.push_back({name, path + ".png" + version, path + ".xml" + version});
    }
    for (const auto& name : list.xmls)
        files.push_back({name, ROOT + name + ".xml" + version});
    for (const auto& name : list.particles)
        files.push_back({name, ROOT + "particles/" + name + ".xml" + version});
    for (const auto& sound : list.sounds) {
        const bool isRemote = sound.folder.starts_with(remoteArtRoot(m_config));
        files.push_back({sound.identifier(), (isRemote ? "" : ROOT + "sound/") + sound.identifier() + version, {}, sound});
    }
    const auto neededCount = files.size(); // a screen can do without what follows
    for (const auto& [name, folder] : list.animations) {
        const auto path = (folder.empty() ? ROOT : folder) + "animations/" + ownerOf(name) + "/";
        files.push_back({name, path + std::string(TEXTURE_FORMAT) + name + ".atf" + version, path + name + ".xml" + version});
    }
    for (const auto& image : list.images)
        if (!image.url.empty())
            files.push_back({image.name, image.url + (image.changesWithVersion ? version : "")});
    for (std::size_t i = 0; i < files.size(); ++i) {
        files[i].isNeeded = i < neededCount;
        files[i].scale = scale;
    }
    return files;
}
