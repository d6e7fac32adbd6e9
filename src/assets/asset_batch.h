#pragma once
#include "assets/asset_source.h"
#include <deque>

class Loop;
class Renderer;

struct BatchFile {
    std::string name, url;
    AssetKind kind = AssetKind::ByName;
    bool isAtlas = false; // one of the two files of an atlas, its picture or its map
    float scale = 1; // of the art when the file was asked for
};

// Loads one batch of files into the store, eight at once, and brings the pictures to the GPU.
class AssetBatch {
public:
    AssetBatch(AssetStore& store, AssetSource& source, Renderer& renderer, Loop& loop);

    // Calls off the files of the last batch that are still being loaded. `done` is called between frames. A file that cannot be
    // loaded is missing then.
    void load(std::vector<BatchFile> files, std::function<void(double part)> progress, std::function<void()> done);

private:
    struct Halves { // of an atlas; they come in any order
        std::optional<Asset> picture, map;
        std::vector<std::string> urls;
    };
    void loadNext();
    void take(const BatchFile& file, Result<Asset> asset);
    bool takeHalf(const BatchFile& file, Asset asset); // returns what AssetStore::addAtlas() does, or false after the first half
    void bringPagesSoon();
    void bringPages();

    AssetStore& m_store;
    AssetSource& m_source;
    Renderer& m_renderer;
    Loop& m_loop;

    std::optional<Lifetime> m_current; // of this batch: callbacks of an older one are not called
    std::deque<BatchFile> m_waiting; // not yet begun
    std::size_t m_all = 0, m_loaded = 0;
    std::function<void(double part)> m_progress;
    std::function<void()> m_done;
    std::map<std::string, Halves> m_halves; // by the name of the atlas
    std::deque<std::shared_ptr<Page>> m_pages; // pictures on their way to the GPU
    bool m_bringsSoon = false;
    Lifetime m_lifetime;
};
