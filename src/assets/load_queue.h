#pragma once
#include "assets/asset_list.h"
#include <deque>
#include <functional>
#include <optional>

// One request to the AssetLoader.
struct LoadRequest {
    // The most urgent kind comes first: what a screen waits for, single pictures, what nobody needs yet, and music.
    enum class Kind { List, Images, Later, Music };

    Kind kind;
    float scale = 1; // of the art at the time of the request
    AssetList list = {};
    std::vector<ImageFile> images = {};
    std::vector<SoundFile> soundsOfList = {}; // they come after all its other files
    std::function<void()> done = {};
    std::function<void(double part)> progress = {};
};

// Requests that wait for their turn. The most urgent kind goes first, and within a kind the request that came first.
class LoadQueue {
public:
    void add(LoadRequest request);
    void addFirst(LoadRequest request); // it goes before all others of its kind
    std::optional<LoadRequest> takeNext();
    void dropSound(std::string_view name);
    bool has(LoadRequest::Kind kind) const;

private:
    std::deque<LoadRequest> m_requests; // the next one first
};
