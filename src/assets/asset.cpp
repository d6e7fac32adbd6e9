#include "assets/asset.h"
#include "assets/jpeg.h"
#include "assets/png.h"
#include "core/text.h"
#include <nlohmann/json.hpp>
#include <pugixml.hpp>

namespace {
constexpr int LARGEST_SIDE = 4096; // pixels; no picture of the game is larger

const Failure BROKEN{"the file is broken"};

Result<Asset> decodeAtlasMap(const pugi::xml_document& xml)
{
    const auto atlas = xml.child("TextureAtlas");
    if (!atlas)
        return BROKEN;
    AtlasMap map;
    for (const auto& texture : atlas.children("SubTexture")) {
        const auto number = [&](const char* name, float missing = 0) { return texture.attribute(name).as_float(missing); };
        const Rectangle region{number("x"), number("y"), number("width"), number("height")};
        const Rectangle frame{
            number("frameX"), number("frameY"), number("frameWidth", region.width), number("frameHeight", region.height)};
        for (const float length : {region.width, region.height, frame.width, frame.height})
            if (!(length >= 1 && length <= LARGEST_SIDE)) // also what is no number
                return BROKEN;
        for (const float place : {region.x, region.y, frame.x, frame.y})
            if (!std::isfinite(place))
                return BROKEN;
        map.entries.push_back({texture.attribute("name").value(), region, frame});
    }
    return Asset(std::move(map));
}

Result<Asset> decodeXml(const Bytes& bytes, AssetKind kind)
{
    auto xml = std::make_shared<pugi::xml_document>();
    if (!xml->load_buffer(bytes.data(), bytes.size()) || !xml->document_element())
        return BROKEN;
    return kind == AssetKind::AtlasMap ? decodeAtlasMap(*xml) : Asset(XmlPtr(std::move(xml)));
}

Result<Asset> decodeJson(const Bytes& bytes)
{
    auto json = nlohmann::json::parse(bytes, nullptr, false);
    if (json.is_discarded())
        return BROKEN;
    return Asset(std::make_shared<const nlohmann::json>(std::move(json)));
}

template <class Pointer> Result<Asset> orBroken(Pointer found)
{
    if (found)
        return Asset(std::move(found));
    return BROKEN;
}

}

std::string_view extensionOf(std::string_view url)
{
    url = url.substr(0, url.find('?'));
    const auto dot = url.rfind('.');
    return dot == std::string_view::npos ? std::string_view() : url.substr(dot);
}

std::uint64_t largestFile(std::string_view url)
{
    const auto extension = lowerCase(extensionOf(url));
    return extension == ".xml" || extension == ".txt" ? 1u << 20 : 8u << 20;
}

std::optional<Bitmap> decodePicture(const Bytes& bytes)
{
    auto bitmap = decodePng(bytes, LARGEST_SIDE);
    if (!bitmap)
        bitmap = decodeJpeg(bytes, LARGEST_SIDE);
    if (bitmap)
        bitmap->multiply();
    return bitmap;
}

Result<Asset> decode(std::string_view url, AssetKind kind, Bytes bytes)
{
    const auto extension = lowerCase(extensionOf(url));
    // The animations lie in files named ".atf", which are ordinary PNG or JPEG pictures all the same.
    if (extension == ".png" || extension == ".jpg" || extension == ".jpeg" || extension == ".atf") {
        auto bitmap = decodePicture(bytes);
        if (!bitmap)
            return BROKEN;
        return Asset(DecodedPicture{std::move(*bitmap), std::make_shared<const Bytes>(std::move(bytes))});
    }
    if (extension == ".mp3")
        return orBroken(Sound::fromMp3(std::move(bytes)));
    if (extension == ".zip")
        return orBroken(ZipArchive::open(std::move(bytes)));
    if (extension == ".xml")
        return decodeXml(bytes, kind);
    if (extension == ".otf")
        return bytes.starts_with("OTTO") ? Asset(std::make_shared<const Bytes>(std::move(bytes))) : Result<Asset>(BROKEN);
    return decodeJson(bytes); // all that is left are the settings of the store's art, which are named ".txt"
}
