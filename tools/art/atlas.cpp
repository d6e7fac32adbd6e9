#include "atlas.h"
#include "packing.h"
#include <algorithm>
#include <map>
#include <sstream>

namespace {

constexpr int AIR = 1; // around each picture, so that its neighbours do not shine in when it is drawn scaled
constexpr int USUAL_PAGE = 2048, LARGEST_PAGE = 4096; // pixels a side; every phone takes the usual one

void copy(const Pixels& from, Area part, int border, Pixels& to, int x, int y)
{
    for (int row = -border; row < part.height + border; ++row)
        for (int column = -border; column < part.width + border; ++column)
            to.argb[std::size_t(y + row) * to.width + x + column]
                = from.at(part.x + std::clamp(column, 0, part.width - 1), part.y + std::clamp(row, 0, part.height - 1));
}

std::string attribute(const char* name, int value)
{
    return std::string(" ") + name + "=\"" + std::to_string(value) + "\"";
}

}

Atlas::Atlas(const std::vector<Sprite>& sprites)
{
    std::vector<PackedBox> boxes;
    std::vector<Area> parts;
    std::map<const Pixels*, std::size_t> boxOf; // frames that show the same picture share its place
    for (const auto& sprite : sprites) {
        parts.push_back(
            sprite.keepsEdge ? Area{0, 0, sprite.picture->width, sprite.picture->height} : visiblePart(*sprite.picture));
        if (boxOf.try_emplace(sprite.picture.get(), boxes.size()).second)
            boxes.push_back({parts.back().width + 2 * AIR, parts.back().height + 2 * AIR});
    }
    const auto usual = pack(boxes, USUAL_PAGE);
    const auto size = usual ? *usual : pack(boxes, LARGEST_PAGE).value();
    m_page = {size.width, size.height, std::vector<std::uint32_t>(std::size_t(size.width) * size.height)};
    for (std::size_t i = 0; i < sprites.size(); ++i) {
        const auto& picture = *sprites[i].picture;
        const Area& part = parts[i];
        const auto& box = boxes[boxOf.at(&picture)];
        const Area region{box.x + AIR, box.y + AIR, part.width, part.height};
        copy(picture, part, sprites[i].keepsEdge ? AIR : 0, m_page, region.x, region.y);
        if (sprites[i].sliced)
            m_sliced.push_back(region);
        m_entries.push_back({sprites[i].name, region, {-part.x, -part.y, picture.width, picture.height}});
    }
}

std::string Atlas::description(const std::string& imageName, const std::string& language) const
{
    std::ostringstream xml;
    xml << "<TextureAtlas imagePath=\"" << imageName << "\">\n";
    const auto write = [&](const std::string& name, const Entry& entry) {
        const auto& [x, y, width, height] = entry.region;
        xml << "<SubTexture name=\"" << name << '"' << attribute("x", x) << attribute("y", y) << attribute("width", width)
            << attribute("height", height);
        if (entry.frame.width != width || entry.frame.height != height)
            xml << attribute("frameX", entry.frame.x) << attribute("frameY", entry.frame.y)
                << attribute("frameWidth", entry.frame.width) << attribute("frameHeight", entry.frame.height);
        xml << "/>\n";
    };
    for (const auto& entry : m_entries) {
        if (!entry.name.ends_with("_en")) {
            write(entry.name, entry);
            continue;
        }
        const auto stem = entry.name.substr(0, entry.name.size() - 2); // without "en"
        if (language.empty())
            write(entry.name, entry);
        write(stem + (language.empty() ? "zh" : language), entry);
    }
    xml << "</TextureAtlas>\n";
    return xml.str();
}
