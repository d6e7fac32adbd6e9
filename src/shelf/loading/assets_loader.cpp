#include "shelf/loading/assets_loader.h"
#include "core/log.h"
#include "shelf/core/file_addresses.h"
#include <algorithm>

namespace {
const Logger& log()
{
    static const Logger logger("AssetsLoader");
    return logger;
}
}

std::shared_ptr<AssetFile> AssetsLoader::add(const std::string& url, AssetType type, unsigned priority, Version version)
{
    const bool asks = s_version && version == Version::Ask;
    auto file = std::make_shared<AssetFile>(m_services, asks ? withVersion(url, *s_version) : url, type);
    file->priority = mode == AssetsLoaderMode::Priority ? priority : 0;
    const auto place
        = std::find_if(m_files.begin(), m_files.end(), [&](const auto& other) { return other->priority > file->priority; });
    m_files.insert(place, file);
    file->on(ASSET_PROGRESS, m_lifetime, [this](const AssetProgress& event) { progress(event); });
    for (const auto type_ : {ASSET_COMPLETE, ASSET_FAILED})
        file->on(type_, m_lifetime, [this](const AssetFilePtr& ended) { finish(ended); });
    log().info("Queued Asset: {url}", {{"url", file->url()}});
    return file;
}

AssetFilePtr AssetsLoader::queueAsset(const std::string& url, AssetType type, unsigned priority, Version version)
{
    auto file = add(url, type, priority, version);
    goOn();
    return file;
}

AssetFilePtr AssetsLoader::loadAsset(const std::string& url, AssetType type, Version version)
{
    constexpr unsigned Last = 100000;
    auto file = add(url, type, Last, version);
    if (isOneByOne())
        startQueuedLoad();
    else
        file->load();
    return file;
}

void AssetsLoader::startQueuedLoad()
{
    m_isStarted = true;
    goOn();
}

void AssetsLoader::goOn()
{
    if (m_isPaused || (!m_isStarted && mode != AssetsLoaderMode::FilesAtWill))
        return;
    if (isOneByOne() && std::any_of(m_files.begin(), m_files.end(), [](const auto& file) { return file->isLoading(); }))
        return;
    for (const auto& file : m_files)
        if (file->isWaiting()) {
            file->load();
            if (isOneByOne())
                return;
        }
}

void AssetsLoader::pause()
{
    m_isPaused = true;
    for (const auto& file : m_files)
        file->pause(); // a file whose answer has not begun is paused by progress()
}

void AssetsLoader::resume()
{
    m_isPaused = false;
    for (const auto& file : m_files)
        if (!file->isWaiting())
            file->resume();
    goOn();
}

void AssetsLoader::stopAll()
{
    for (const auto& file : m_files)
        file->stop(); // others may hold the file, and keep it loading
}

void AssetsLoader::reset()
{
    stopAll();
    m_files.clear();
    m_result = {};
    m_isStarted = m_isPaused = false;
}

void AssetsLoader::progress(const AssetProgress& file)
{
    if (m_isPaused)
        return pause();
    AssetsProgress all{file.loaded, file.total, totalAssets(), m_result.completed.size(), m_result.failed.size()};
    if (mode == AssetsLoaderMode::Batch) {
        all.loaded = all.total = 0;
        const auto count = [&](const auto& files) {
            for (const auto& each : files) {
                all.loaded += each->bytesLoaded();
                all.total += each->bytesTotal();
            }
        };
        count(m_files);
        count(m_result.completed);
    }
    if (tell(ASSET_PROGRESS, file))
        tell(ASSETS_PROGRESS, all);
}

void AssetsLoader::finish(const AssetFilePtr& file)
{
    const bool success = file->isSuccess();
    log().log(success ? LogLevel::Debug : LogLevel::Info, success ? "Asset Complete: {url}" : "Asset Failed: {url}",
        {{"url", file->url()}});
    std::erase(m_files, file);
    (success ? m_result.completed : m_result.failed).push_back(file);
    if (!tell(success ? ASSET_COMPLETE : ASSET_FAILED, file))
        return;
    goOn();
    if (m_files.empty())
        tell(ASSETS_COMPLETE, AssetsResult(m_result));
}
