#include "shelf/social/facebook_pictures.h"
#include "shelf/social/facebook_functions.h"

void FacebookPictures::loadPictures(
    const FacebookUsers& users, std::string_view size, const Lifetime& owner, std::function<void()> done)
{
    std::vector<Key> keys;
    FacebookUsers asked;
    for (const auto& id : users.toArray()) {
        Key key{id, size};
        if (m_pictures.count(key) > 0 || m_loading.count(key) > 0)
            continue;
        asked.addUser(id);
        keys.push_back(std::move(key));
    }
    if (keys.empty())
        return m_services.loop.post(owner.bind(std::move(done)));
    const auto askedTogether = std::make_shared<Counter>(static_cast<int>(keys.size()), owner.bind(std::move(done)));
    for (const auto& key : keys)
        m_loading.emplace(key, Load{askedTogether});
    m_services.bridge.call(
        PageCall::GET_PICTURES, m_lifetime,
        [this, keys = std::move(keys)](const std::optional<PageCall::PictureAnswer>& answer) {
            Addresses addresses;
            if (answer)
                for (const auto& [id, picture] : *answer)
                    addresses[id] = picture.data.url;
            take(keys, addresses);
        },
        PageCall::PictureQuestion{asked.toArrayString(), std::string(size)});
}

void FacebookPictures::take(const std::vector<Key>& keys, const Addresses& addresses)
{
    const auto alive = m_lifetime.watch(); // a callback may destroy this object
    for (const auto& key : keys) {
        const auto address = addresses.find(key.first);
        if (address == addresses.end() || address->second.empty()) {
            m_log.debug("somebody has no picture");
            finish(key, {});
            if (alive.expired())
                return;
            continue;
        }
        auto& file = m_loading.at(key).file;
        file = std::make_shared<AssetFile>(m_services.loading, address->second, AssetType::Image);
        file->on(
            ASSET_COMPLETE, m_lifetime, [this, key](const AssetFilePtr& loaded) { finish(key, *loaded->data<TexturePtr>()); });
        file->on(ASSET_FAILED, m_lifetime, [this, key] { finish(key, {}); });
        file->load();
    }
}

void FacebookPictures::finish(const Key& key, const TexturePtr& picture)
{
    const auto load = m_loading.extract(key);
    m_pictures[key] = picture;
    if (picture)
        m_cached.push_back(key);
    if (m_cached.size() > m_cacheSize) {
        m_pictures.erase(m_cached.front());
        m_cached.pop_front();
    }
    // Any of these callbacks may destroy this object.
    for (const auto& done : load.mapped().waiting)
        done(picture);
    load.mapped().askedTogether->increment();
}

void FacebookPictures::pictureFor(const std::string& userId, std::string_view size, const Lifetime& owner, Done done)
{
    const Key key{userId, size};
    if (const auto known = m_pictures.find(key); known != m_pictures.end()) {
        if (!known->second)
            m_log.warn("Failed load for userId: {id}, type: {type} - passing back null.", {{"id", "***"}, {"type", size}});
        return m_services.loop.post([done = owner.bind(std::move(done)), picture = known->second]() mutable { done(picture); });
    }
    if (m_loading.count(key) == 0)
        loadPictures({{userId}}, size, m_lifetime, [] {});
    m_loading.at(key).waiting.emplace_back(owner.bind(std::move(done)));
}

void FacebookPictures::clearAll()
{
    for (const auto& key : std::exchange(m_cached, {}))
        m_pictures.erase(key);
}
