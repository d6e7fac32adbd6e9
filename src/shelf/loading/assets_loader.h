#pragma once
#include "shelf/loading/asset_file.h"
#include "shelf/loading/reporter.h"

struct AssetsResult {
    std::vector<AssetFilePtr> completed, failed;
    bool isSuccess() const { return failed.empty(); }
};
struct AssetsProgress {
    std::uint64_t loaded = 0, total = 0; // bytes: of all in a batch, else of the file that is being loaded
    std::size_t assetsTotal = 0, assetsComplete = 0, assetsFailed = 0;
};
// Raised when all files have ended, and again whenever more files were added and have ended.
inline constexpr EventType<AssetsResult> ASSETS_COMPLETE{"assetsComplete"};
inline constexpr EventType<AssetsProgress> ASSETS_PROGRESS{"assetsProgress"};

enum class AssetsLoaderMode {
    Batch, // all at once
    Linear, // one after the other
    Priority, // one after the other, the file with the lowest `priority` first
    FilesAtWill, // each as soon as it is asked for
};

// Loads files of any kind and tells of each, and of all. For the game's own art there is the AssetLoader, which keeps what it
// has loaded on the disk.
class AssetsLoader : public Reporter {
public:
    explicit AssetsLoader(LoadingServices services, AssetsLoaderMode mode_ = AssetsLoaderMode::Batch)
        : mode(mode_)
        , m_services(services)
    {
    }
    ~AssetsLoader() { stopAll(); }
    AssetsLoader(const AssetsLoader&) = delete;
    AssetsLoader& operator=(const AssetsLoader&) = delete;

    // Every address that a loader takes in asks for this version from now on; see withVersion().
    static void enableCacheBreaker(std::string version) { s_version = std::move(version); }
    static void disableCacheBreaker() { s_version.reset(); }

    enum class Version { Ask, Ignore };
    AssetFilePtr queueAsset(const std::string& url, AssetType type, unsigned priority = 0, Version version = Version::Ask);
    void startQueuedLoad(); // to be called once: files that are queued later are loaded, too
    // Loads the file now. In a mode that loads one file after the other, it comes after all queued files.
    AssetFilePtr loadAsset(const std::string& url, AssetType type, Version version = Version::Ask);

    void pause();
    void resume();
    void reset(); // forgets everything, and what is under way

    bool isPaused() const { return m_isPaused; }
    std::size_t totalAssets() const { return m_files.size() + m_result.completed.size() + m_result.failed.size(); }
    const std::vector<AssetFilePtr>& assetsComplete() const { return m_result.completed; }
    const std::vector<AssetFilePtr>& assetsFailed() const { return m_result.failed; }
    AssetsResult takeEnded() { return std::exchange(m_result, {}); } // the loader forgets them

    AssetsLoaderMode mode;

private:
    bool isOneByOne() const { return mode == AssetsLoaderMode::Linear || mode == AssetsLoaderMode::Priority; }
    std::shared_ptr<AssetFile> add(const std::string& url, AssetType type, unsigned priority, Version version);
    void goOn();
    void stopAll();
    void progress(const AssetProgress& file);
    void finish(const AssetFilePtr& file);

    static inline std::optional<std::string> s_version;
    LoadingServices m_services;
    std::vector<std::shared_ptr<AssetFile>> m_files; // that have not ended, in their order
    AssetsResult m_result;
    bool m_isStarted = false, m_isPaused = false;
};
