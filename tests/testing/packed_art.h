#pragma once
#include "assets/asset_loader.h"
#include <doctest/doctest.h>
#include <filesystem>
#include <fstream>
#include <pugixml.hpp>
#include <regex>

// These read the files that tools/make-assets.sh has made, so that tests can compare tables of names with them.
inline const std::string ART_SERVER = "http://art/"; // stands for what the practice server gives out

inline std::string packedPath(const std::string& address)
{
    return address.starts_with(ART_SERVER) ? "build/remote/" + address.substr(ART_SERVER.size())
                                           : "build/package/assets/" + address;
}

inline std::vector<std::string> texturesOf(const std::string& map, const std::string& picture)
{
    CAPTURE(map);
    CHECK(std::filesystem::exists(picture));
    pugi::xml_document xml;
    CHECK(xml.load_file(map.c_str()));
    std::vector<std::string> names;
    for (const auto& texture : xml.child("TextureAtlas").children())
        names.push_back(texture.attribute("name").value());
    CHECK(!names.empty());
    return names;
}

// Returns all textures of these atlases and animations. A texture that two of them hold comes twice.
inline std::vector<std::string> packedTextures(
    const AppInfo& app, const std::vector<AtlasFile>& atlases, const std::vector<AtlasFile>& animations)
{
    std::vector<std::string> all;
    const auto add = [&all](const std::vector<std::string>& names) { all.insert(all.end(), names.begin(), names.end()); };
    for (const auto& [name, folder] : atlases) {
        const auto path = packedPath(folder.empty() ? "atlases/kvb/" + std::string(layoutName(app.form)) + "/" : folder) + name;
        add(texturesOf(path + ".xml", path + ".png"));
    }
    for (const auto& [name, folder] : animations) {
        const auto path = packedPath(folder + "animations/") + (name.find("kvb") == std::string::npos ? "shared/" : "kvb/");
        add(texturesOf(path + name + ".xml", path + "android/" + name + ".atf")); // this folder serves all platforms
    }
    std::sort(all.begin(), all.end());
    return all;
}

// Returns the names that stand in a header, by their constants.
inline std::map<std::string, std::string> namesIn(const std::string& header)
{
    std::ifstream file(header);
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    static const std::regex Constant(R"re((\w+) = "([^"]+)";)re");
    std::map<std::string, std::string> names;
    for (std::sregex_iterator found(text.begin(), text.end(), Constant), end; found != end; ++found)
        names[(*found)[1]] = (*found)[2];
    REQUIRE(!names.empty());
    return names;
}

inline void checkSounds(const std::vector<SoundFile>& sounds)
{
    for (const auto& sound : sounds) {
        CAPTURE(sound.identifier());
        const bool isRemote = sound.folder.starts_with(ART_SERVER);
        CHECK(std::filesystem::exists(packedPath((isRemote ? "" : "sound/") + sound.identifier())));
    }
}

struct ScreenKind {
    FormFactor form;
    int scale;
};
inline constexpr ScreenKind SCREEN_KINDS[]{{FormFactor::Phone, 1}, {FormFactor::Phone, 2}, {FormFactor::Tablet, 1},
    {FormFactor::Tablet, 2}, {FormFactor::Web, 1}, {FormFactor::Web, 2}};
