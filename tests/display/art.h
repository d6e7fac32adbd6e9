#pragma once
#include "display/page.h"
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

// The game's own art by name: the atlases of the shell and of the card table, as the build has made them.
class Art {
public:
    Art(const std::string& form, int scale)
    {
        const auto size = form + "_x" + std::to_string(scale) + "_";
        add("build/package/assets/atlases/kvb/" + form + "/kvb_" + size + "0", float(scale));
        const auto poker
            = "build/remote/poker/online/video-poker/kvb/" + form + "/x" + std::to_string(scale) + "/kvb_poker_" + size;
        for (const char* number : {"0", "1", "2"})
            add(poker + number, float(scale));
    }
    TexturePtr operator[](const std::string& name) const { return m_textures.at(name); }

private:
    void add(const std::string& atlas, float scale)
    {
        pugi::xml_document xml;
        xml.load_file((atlas + ".xml").c_str());
        int width = 0, height = 0, channels = 0;
        auto* pixels = stbi_load((atlas + ".png").c_str(), &width, &height, &channels, 4);
        const auto page = std::make_shared<Page>(Bitmap{width, height, {pixels, pixels + width * height * 4}});
        stbi_image_free(pixels);
        for (const auto& node : xml.child("TextureAtlas")) {
            const auto number = [&](const char* name, float missing = 0) { return node.attribute(name).as_float(missing); };
            const Rectangle region{number("x"), number("y"), number("width"), number("height")};
            m_textures[node.attribute("name").value()] = std::make_shared<const Texture>(Texture{page, region, scale,
                {-number("frameX") / scale, -number("frameY") / scale, region.width / scale, region.height / scale},
                {number("frameWidth", region.width) / scale, number("frameHeight", region.height) / scale}});
        }
    }
    std::map<std::string, TexturePtr> m_textures;
};
