#pragma once
#include "assets/asset_list.h"
#include "assets/asset_source.h"
#include "core/app.h"
#include <deque>

class AudioManager;
class Renderer;

// Loads files into the store, one list at a time and eight files at once. A file that cannot be loaded is missing afterwards:
// callers look for what they need and ask again. Nobody waits long for sounds, and never for music: they are silent until
// they are loaded.
class AssetLoader {
public:
    using Done = std::function<void()>;
    using Progress = std::function<void(double part)>; // ends with exactly 1
    AssetLoader(AssetStore& store, AssetSource& source, AudioManager& audio, Renderer& renderer, Loop& loop, const AppInfo& app,
        const Config& config);

    // `done` is called between frames, once everything is in the store. On a slow line, some sounds may still be missing
    // then. If `done` loads something itself, that goes first.
    void load(AssetList list, Done done, Progress progress = {});
    // Loads single images and archives, except those whose names the store holds already. The lists of load() go first.
    void loadImages(std::vector<ImageFile> images, Done done);
    // Loads the files one by one while nobody needs anything else. Whatever is needed sooner gets the whole connection.
    void loadLater(AssetList list);
    // Calls `done` once everything that is being loaded now is there, except music.
    void whenAllIsThere(const Lifetime& owner, Done done);
    // Loads the file together with the next list, whichever it is.
    void loadWithNext(const std::string& url, const std::string& name);

    bool hasFilesWaiting() const { return !m_extraFiles.empty(); } // by loadWithNext()
    bool isLoading() const; // true while a list is loaded; images and loadLater() do not count

private:
    struct File {
        std::string name, url;
        AssetKind kind = AssetKind::ByName;
        bool isAtlas = false;
        float scale = 1; // the scale of the art when the file was asked for
    };
    enum class Kind { List, Images, Later, Music }; // the most urgent first
    struct Request {
        Kind kind;
        AssetList list;
        std::vector<ImageFile> images;
        Done done;
        Progress progress;
        float scale = 1;
    };
    struct Halves { // of an atlas; they come in any order
        std::optional<Asset> picture, map;
    };
    std::string stamp() const;
    std::vector<File> filesOf(const Request& request) const;
    void add(Request request, bool isFirst = false);
    void loadSounds(std::vector<SoundFile> sounds, Done done);
    void startNext();
    void loadMore();
    void take(const File& file, Result<Asset> asset);
    bool takeHalf(const File& file, Asset asset); // true if the renderer must start anew, see AssetStore::add()
    void goOnSoon();
    void goOn();
    void finish();

    AssetStore& m_store;
    AssetSource& m_source;
    AudioManager& m_audio;
    Renderer& m_renderer;
    Loop& m_loop;
    const AppInfo& m_app;
    const Config& m_config;

    std::deque<Request>& waiting(Kind kind) { return m_waiting[std::size_t(kind)]; }
    std::array<std::deque<Request>, 4> m_waiting;
    std::vector<File> m_extraFiles;
    std::optional<Request> m_current;
    std::optional<Lifetime> m_run; // the callbacks for the current files are bound to it
    Timer m_patience; // runs while sounds are waited for
    std::deque<File> m_files; // of the current request, not yet begun
    std::size_t m_all = 0, m_done = 0;
    std::map<std::string, Halves> m_halves;
    std::deque<std::shared_ptr<Page>> m_pages; // on their way to the GPU
    bool m_goesOn = false;
    Lifetime m_lifetime;
};
