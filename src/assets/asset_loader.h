#pragma once
#include "assets/asset_list.h"
#include "assets/asset_source.h"
#include "core/log.h"
#include "core/loop.h"
#include <deque>

class AudioManager;
class Sheet;
class Renderer;

// Brings files into the store. Whoever needs a list gets all of it: what is there is not loaded again, and what has failed is
// asked for again, each time after a longer pause, as long as the owner of the request lives.
class AssetLoader {
public:
    using Task = std::function<void()>;
    using Done = std::function<void(bool isComplete)>;
    AssetLoader(AssetStore& store, AssetSource& source, AudioManager& audio, Renderer& renderer, Loop& loop, const AppInfo& app,
        const Config& config);

    // For a screen that waits: all else makes way. `done` is called between frames, as soon as everything is there, or with false
    // after several attempts. The screen can do without images and animations: if they fail, `done` is called sooner, with true.
    void load(AssetList list, const Lifetime& owner, Done done);
    // For what nobody waits for. Until they come, sounds are silent. `came` is called after each attempt that has brought some
    // of the list, however late that is, and once if nothing of it was missing. Sounds don't count.
    void loadLater(AssetList list, const Lifetime& owner, Task came = {});
    // Calls `done` once all sound effects and atlases of loadLater() have come or failed for the first time; lists with images
    // don't count. If there are none, `done` is called at once, so that what an event opens keeps its place among others.
    void whenTried(const Lifetime& owner, Task done);

    // For when the line or the player is back: what has failed is asked for again at once, and the time until now is no waiting.
    void tryAgain();
    bool isLoading() const; // true while a screen waits for atlases

private:
    struct File { // or the two of an atlas
        std::string name; // in the store
        std::string url;
        std::string map = {}; // only of an atlas: tells where its textures lie
        SoundFile sound = {}; // only of a sound, which is played by another name
        bool isNeeded = true; // false: a screen can do without it
        float scale = 1; // of the art when the file was asked for
    };
    struct Attempt {
        std::int64_t due = 0; // when it begins
        std::vector<File> files = {}; // without those that have come or failed
        std::size_t fileCount = files.size(); // with them
    };
    struct Request {
        // The most urgent kind comes first, and within a kind the request that came first. Again: what has failed, unless a
        // screen waits for it.
        enum class Kind { Screen, Effects, Art, Images, Music, Again } kind;
        Lifetime::Watch owner;
        AssetList list;
        Done done = {};
        float scale = 1;
        Attempt attempt = {}; // the one under way, or else the next
        int failures = 0; // attempts before that
    };
    using Kind = Request::Kind;
    void add(Request request);
    void insert(Request request);
    void proceed();
    std::vector<const File*> mostUrgentFiles(bool isForScreens) const;
    void take(const File& file, Result<Asset> asset);
    void endAttemptsSoon();
    bool uploadSheets();
    void endAttempts();
    void endAttempt(Request request);
    void forgetAtlases(const Request& request);
    void repeatLater(Request request, std::vector<File> files);
    bool isUnanswered(const Request& request) const;
    bool isTrying() const;
    std::vector<File> filesOf(const AssetList& list, float scale) const;
    std::vector<File> missingFiles(const Request& request) const;

    Logger m_log{"AssetsLoader"};
    AssetStore& m_store;
    AssetSource& m_source;
    AudioManager& m_audio;
    Renderer& m_renderer;
    Loop& m_loop;
    const AppInfo& m_app;
    const Config& m_config;

    std::vector<Request> m_requests; // the most urgent first
    std::map<std::string, std::unique_ptr<AssetSource::Call>> m_loading; // by their addresses
    std::vector<Task> m_whenTried;
    std::deque<std::shared_ptr<Sheet>> m_sheets; // pictures on their way to the GPU
    bool m_endsSoon = false; // endAttemptsSoon() has been called in this frame
    Timer m_check; // runs while files load
    Lifetime m_lifetime;
};
