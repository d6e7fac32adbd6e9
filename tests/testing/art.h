#pragma once
#include "display/page.h"
#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include <string>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

// The game's own art by name, from all atlases of one form and scale that the build has made. An atlas is read when one
// of its textures is first asked for.
class Art {
public:
    Art(const std::string& form, int scale)
        : m_scale(float(scale))
    {
        const auto name = "_" + form + "_x" + std::to_string(scale) + "_";
        for (const char* folder : {"build/package/assets/atlases", "build/remote/poker/online/video-poker/kvb"})
            for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
                const auto path = entry.path().string();
                if (path.ends_with(".xml") && path.find(name) != path.npos && path.find("kvb_2") == path.npos
                    && path.find("kvb_3") == path.npos)
                    add(entry.path());
            }
    }
    TexturePtr operator[](const std::string& name) const
    {
        const auto& [picture, region, frame] = m_textures.at(name);
        auto& page = m_pages[picture];
        if (!page)
            page = read(picture);
        return std::make_shared<const Texture>(Texture{page, region, m_scale,
            {-frame.x / m_scale, -frame.y / m_scale, region.width / m_scale, region.height / m_scale},
            {frame.width / m_scale, frame.height / m_scale}});
    }

private:
    struct Entry {
        std::string picture;
        Rectangle region, frame; // pixels of the picture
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
    static std::shared_ptr<Page> read(const std::string& picture)
    {
        int width = 0, height = 0, channels = 0;
        auto* pixels = stbi_load(picture.c_str(), &width, &height, &channels, 4);
        const auto page = std::make_shared<Page>(Bitmap{width, height, {pixels, pixels + width * height * 4}});
        stbi_image_free(pixels);
        return page;
    }

    float m_scale;
    std::map<std::string, Entry> m_textures;
    mutable std::map<std::string, std::shared_ptr<Page>> m_pages;
};
