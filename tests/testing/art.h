#pragma once
#include "assets/png.h"
#include "display/sheet.h"
#include <filesystem>
#include <fstream>
#include <map>
#include <pugixml.hpp>
#include <string>

inline std::optional<Bitmap> readPicture(const std::string& path)
{
    constexpr int LargestSide = 4096;
    std::ifstream file(path, std::ios::binary);
    return decodePng(Bytes(std::istreambuf_iterator<char>(file), {}), LargestSide);
}

// The game's own art by name, from all atlases of one form and scale that the build has made. An atlas is read when one
// of its textures is first asked for.
class BuiltArt {
public:
    BuiltArt(const std::string& form, int scale)
        : m_scale(float(scale))
    {
        const auto name = "_" + form + "_x" + std::to_string(scale) + "_";
        for (const char* folder : {"build/package/assets/atlases", "build/remote/poker/online/video-poker/kvb"})
            for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
                const auto path = entry.path().string();
                // The server's themes 2 and 3 have textures with the names of the usual ones.
                if (path.ends_with(".xml") && path.find(name) != path.npos && path.find("kvb_2") == path.npos
                    && path.find("kvb_3") == path.npos)
                    add(entry.path());
            }
    }
    TexturePtr operator[](const std::string& name) const
    {
        const auto& [picture, region, frame] = m_textures.at(name);
        auto& sheet = m_sheets[picture];
        if (!sheet)
            sheet = std::make_shared<Sheet>(readPicture(picture).value());
        return std::make_shared<const Texture>(Texture{sheet, region, m_scale,
            {-frame.x / m_scale, -frame.y / m_scale, region.width / m_scale, region.height / m_scale},
            {frame.width / m_scale, frame.height / m_scale}});
    }

private:
    struct Entry {
        std::string picture;
        Rectangle region; // pixels of the picture
        Rectangle frame; // the whole texture, seen from the region's corner, also in pixels
    };
    void add(std::filesystem::path map)
    {
        pugi::xml_document xml;
        xml.load_file(map.c_str());
        const auto picture = map.replace_extension(".png").string();
        for (const auto& node : xml.child("TextureAtlas")) {
            const auto number = [&](const char* name, float missing = 0) { return node.attribute(name).as_float(missing); };
            const Rectangle region{number("x"), number("y"), number("width"), number("height")};
            m_textures[node.attribute("name").value()] = {picture, region,
                {number("frameX"), number("frameY"), number("frameWidth", region.width), number("frameHeight", region.height)}};
        }
    }

    float m_scale;
    std::map<std::string, Entry> m_textures;
    mutable std::map<std::string, std::shared_ptr<Sheet>> m_sheets;
};
