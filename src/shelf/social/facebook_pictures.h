#pragma once
#include "services/browser/js_bridge.h"
#include "shelf/loading/asset_file.h"
#include "shelf/social/counter.h"
#include "shelf/social/facebook_users.h"
#include <deque>

// The network calls the size of a picture its type.
namespace FacebookPictureTypes {
inline constexpr std::string_view SQUARE = "square", SMALL = "small", NORMAL = "normal", LARGE = "large";
}

// People's pictures from the social network, by their id and the picture's size. The page is asked once for the addresses of
// many, each picture is loaded once however many wait for it, and one that cannot be had is not asked for again.
class FacebookPictures final {
public:
    struct Services {
        JSBridge& bridge;
        Loop& loop;
        LoadingServices loading;
    };
    explicit FacebookPictures(Services services, std::size_t cacheSize = 200) // beyond it, the oldest go
        : m_services(services)
        , m_cacheSize(cacheSize)
    {
    }
    // Calls `done` when each picture is loaded or has failed. It does not wait for those that were asked for before this call.
    void loadPictures(const FacebookUsers& users, std::string_view size, const Lifetime& owner, std::function<void()> done);
    using Done = std::function<void(const TexturePtr&)>; // none: it cannot be had
    void pictureFor(const std::string& userId, std::string_view size, const Lifetime& owner, Done done);
    void clearAll(); // but pictures that have failed are still not asked for again

private:
    using Key = std::pair<std::string, std::string>; // the person's id and the picture's size
    struct Load {
        std::shared_ptr<Counter> askedTogether; // counts these pictures
        std::vector<Done> waiting = {};
        std::shared_ptr<AssetFile> file = {};
    };
    using Addresses = std::map<std::string, std::string>; // by id
    void take(const std::vector<Key>& keys, const Addresses& addresses);
    void finish(const Key& key, const TexturePtr& picture);

    Logger m_log{"FacebookPictures"};
    Services m_services;
    std::size_t m_cacheSize;
    std::map<Key, Load> m_loading;
    std::map<Key, TexturePtr> m_pictures; // null if the picture has failed
    std::deque<Key> m_cached; // the oldest first
    Lifetime m_lifetime;
};
