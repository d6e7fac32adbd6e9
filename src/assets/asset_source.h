#pragma once
#include "assets/asset.h"
#include "core/workers.h"
#include "platform/files.h"
#include "services/rest/http_calls.h"

class AssetStore;

// Loads a file from where its address says, and decodes it: "http…" from the network, and later from the disk;
// "pack.zip/button.png" from an archive in the store; anything else from the app's package, wherever that is.
class AssetSource {
public:
    struct Services {
        Files& files;
        Http& http;
        Workers& workers;
    };
    // The folder of the disk cache is named after the app's version. Folders of other versions are removed.
    AssetSource(Services services, const AssetStore& store, std::string_view appVersion);

    // A file on its way. When this object ends, the file is called off; what was downloaded already is still kept on the disk.
    struct Call {
        explicit Call(Http& http)
            : downloads(http)
        {
        }
        HttpCalls downloads;
        Lifetime lifetime;
    };
    using Done = std::function<void(Result<Asset>)>; // a failure is not remembered: the next load() tries again
    // An atlas also has a map, which tells where its textures lie in the picture at `url`.
    [[nodiscard]] std::unique_ptr<Call> load(const std::string& url, const std::string& map, Done done);

    void forget(const std::string& url); // the next load() gets the file from the network

    std::string cachePath(std::string_view url) const;
    static inline Result<Asset> (*decoder)(std::string_view url, AssetKind kind, Bytes bytes)
        = decode; // tests replace it by one that remembers its results

private:
    void removeOldCaches();
    std::string addressOf(const std::string& url) const; // in a page, most files of the package are downloaded
    void load(const std::string& file, AssetKind kind, Call& call, Done done);
    void read(Place place, const std::string& path, const std::string& url, AssetKind kind, const Call& call, Done done);
    void download(const std::string& url, AssetKind kind, Call& call, Done done);

    Services m_services;
    const AssetStore& m_store;
    std::string m_folder;
    Lifetime m_lifetime;
};
