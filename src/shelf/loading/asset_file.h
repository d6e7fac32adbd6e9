#pragma once
#include "core/events.h"
#include "display/texture.h"
#include "platform/http.h"
#include "shelf/loading/module.h"
#include "shelf/loading/variables.h"
#include "sound/sound.h"
#include <variant>

enum class AssetType { Text, Binary, Variables, Movie, Image, Sound };
// What the file turned into. Text and Binary are both bytes; a Movie is a text that names a module.
using AssetData = std::variant<std::monostate, Bytes, Variables, Modules::Make, TexturePtr, SoundPtr>;

struct LoadingServices {
    Http& http; // a PackagedHttp loads files of the app, too
    const Modules& modules;
};

class AssetFile;
// Whoever gets a file from a loader can only look at the file: only the loader starts and stops it, and hears its events.
using AssetFilePtr = std::shared_ptr<const AssetFile>;

struct AssetProgress {
    std::uint64_t loaded = 0, total = 0;
    AssetFilePtr asset;
};
inline constexpr EventType<AssetFilePtr> ASSET_COMPLETE{"assetComplete"}, ASSET_FAILED{"assetFailed"};
inline constexpr EventType<AssetProgress> ASSET_PROGRESS{"assetProgress"};

// One file that is loaded, perhaps more than once. To be made with std::make_shared; ends when nobody holds it any more.
class AssetFile final : public EventDispatcher, public std::enable_shared_from_this<AssetFile> {
public:
    AssetFile(LoadingServices services, std::string url, AssetType type)
        : m_services(services)
        , m_url(std::move(url))
        , m_type(type)
    {
    }
    void load(bool force = false); // does nothing while the file is loading or paused, unless `force` is set
    void pause(); // does nothing until the answer has begun
    void resume(); // loads again from the first byte
    void stop(); // as if it had never been started

    const std::string& url() const { return m_url; }
    AssetType type() const { return m_type; }
    bool isWaiting() const { return m_state == State::Waiting; } // has never been started
    bool isLoading() const { return m_state == State::Loading; }
    bool mayResume() const { return m_state == State::Waiting || m_state == State::Paused; }
    bool isOpened() const { return m_progress.total > 0 || m_progress.loaded > 0 || m_httpStatus != 0; } // the answer has begun
    bool isSuccess() const { return m_errors.empty(); } // false only after a failure, until the next start
    int httpStatus() const { return m_httpStatus; } // 0: none yet
    std::uint64_t bytesLoaded() const { return m_progress.loaded; }
    std::uint64_t bytesTotal() const { return m_progress.total; }
    const std::vector<std::string>& errors() const { return m_errors; }
    // Null if the data are not there yet, or are of another type.
    template <class Data> const Data* data() const { return std::get_if<Data>(&m_data); }

    unsigned priority = 0; // the lowest goes first

private:
    enum class State { Waiting, Loading, Paused, Complete, Failed };
    void start();
    void finish(HttpResponse response);

    LoadingServices m_services;
    std::string m_url;
    AssetType m_type;
    State m_state = State::Waiting;
    AssetProgress m_progress;
    int m_httpStatus = 0;
    std::vector<std::string> m_errors;
    AssetData m_data;
    std::unique_ptr<HttpCall> m_call;
};
