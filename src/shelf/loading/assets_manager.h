#pragma once
#include "shelf/loading/assets_loader.h"
#include <map>

// Keeps what its loader has loaded, by type and address.
class AssetsManager {
public:
    explicit AssetsManager(LoadingServices services);
    // `url` is what AssetFile::url() tells: the loader may have added a version to the address that it was given.
    template <class Data> const Data* getAsset(const std::string& url, AssetType type) const
    {
        const auto file = m_files.find({type, url});
        return file == m_files.end() ? nullptr : file->second->data<Data>();
    }
    void clearAssets() { m_files.clear(); }

    AssetsLoader loader;

private:
    std::map<std::pair<AssetType, std::string>, AssetFilePtr> m_files;
    Lifetime m_lifetime;
};

// The managers that several parts of the program share by name.
class AssetsManagers {
public:
    explicit AssetsManagers(LoadingServices services)
        : m_services(services)
    {
    }
    AssetsManager& getManager(const std::string& name) { return m_managers.try_emplace(name, m_services).first->second; }

private:
    LoadingServices m_services;
    std::map<std::string, AssetsManager> m_managers;
};
