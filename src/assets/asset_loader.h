#pragma once
#include "assets/asset_batch.h"
#include "assets/load_queue.h"
#include "core/app.h"
#include "core/loop.h"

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
    // Returns the atlases, animations and sounds of this list that have not come. Music is left out, since it may still load.
    AssetList missing(AssetList list) const;
    // Called when a texture is missing that these atlases should hold. If all of them have come, one was wrong: the next load()
    // gets them from the network again, and not from the disk.
    void distrust(const std::vector<AtlasFile>& atlases);
    // Calls `done` as soon as everything is there that loadLater() was asked for before, except music. If nothing is missing,
    // `done` is called at once, so that what an event opens keeps its place among others.
    void whenLaterFilesAreThere(const Lifetime& owner, Done done);
    // Loads the file together with the next list or images, whoever asks for them.
    void loadWithNext(const std::string& url, const std::string& name);

    bool hasFilesWaiting() const { return !m_extraFiles.empty(); } // those of loadWithNext()
    bool isLoading() const; // true while a list is loaded; images and loadLater() do not count

private:
    using Kind = LoadRequest::Kind;
    void add(LoadRequest request);
    void start(LoadRequest request);
    void startNext();
    void finish();
    void loadSounds();
    void loadSoundsLater();
    void endRequest();
    std::string stamp() const;
    std::vector<BatchFile> filesOf(const LoadRequest& request) const;

    AssetStore& m_store;
    AssetSource& m_source;
    AudioManager& m_audio;
    const AppInfo& m_app;
    const Config& m_config;

    AssetBatch m_batch; // the files of the current request
    std::optional<LoadRequest> m_current;
    LoadQueue m_waiting;
    Timer m_patience; // runs while the sounds of a list are waited for
    std::vector<BatchFile> m_extraFiles;
};
