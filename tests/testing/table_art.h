#pragma once
#include "assets/asset_source.h"
#include "assets/asset_store.h"
#include "poker/table_files.h"
#include <fstream>
#include <sstream>

// What a table would download in its present theme, from where tools/make-assets.sh has put it. Returns the names of the atlases.
inline std::vector<std::string> addTableArt(AssetStore& assets, Config& config, const AppInfo& app, const TableFiles& files)
{
    const std::string server = "http://art/";
    config.current().baseUrl = server;
    const auto read = [&](const std::string& address, const char* extension, AssetKind kind = AssetKind::ByName) {
        std::stringstream bytes;
        bytes << std::ifstream("build/remote/" + address.substr(server.size()) + extension, std::ios::binary).rdbuf();
        return AssetSource::decoder(extension, kind, bytes.str()).value();
    };
    std::vector<std::string> names;
    const auto add = [&](const std::string& name, const std::string& picture, const char* extension, const std::string& map) {
        assets.addAtlas(
            name, std::get<DecodedPicture>(read(picture, extension)), std::get<AtlasMap>(read(map, ".xml", AssetKind::AtlasMap)));
        names.push_back(name);
    };
    for (const auto& [name, folder] : files.atlases())
        add(name, folder + name, ".png", folder + name);
    for (const auto& list : {files.cardAnimation(), files.pillAnimation()})
        for (const auto& [name, root] : list) {
            const bool isShared = name.find(app.edition) == std::string::npos;
            const auto folder = root + "animations/" + (isShared ? "shared" : app.edition) + "/";
            add(name, folder + "android/" + name, ".atf", folder + name);
        }
    assets.add(files.wildLabel(), read(files.remoteFolder() + files.wildLabel(), ".png"));
    return names;
}
