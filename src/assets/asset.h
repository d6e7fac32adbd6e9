#pragma once
#include "assets/zip_archive.h"
#include "display/texture.h"
#include "sound/sound.h"
#include <nlohmann/json_fwd.hpp>
#include <variant>

namespace pugi {
class xml_document;
}

using XmlPtr = std::shared_ptr<const pugi::xml_document>;
using JsonPtr = std::shared_ptr<const nlohmann::json>;
using ArchivePtr = std::shared_ptr<const ZipArchive>;

struct DecodedPicture {
    Bitmap bitmap;
    std::shared_ptr<const Bytes> file; // to draw it again after the graphics context was lost
};

// Which part of a page each texture of an atlas is.
struct AtlasMap {
    struct Entry {
        std::string name;
        Rectangle region; // page pixels
        Rectangle frame; // the whole picture, seen from the region's corner
    };
    std::vector<Entry> entries;
};

// What a file turns into.
using Asset = std::variant<DecodedPicture, AtlasMap, SoundPtr, XmlPtr, JsonPtr, ArchivePtr>;

enum class AssetKind {
    ByName, // the extension tells
    AtlasMap,
};

// Takes its time: meant for the workers.
Result<Asset> decode(std::string_view url, AssetKind kind, Bytes bytes);
// Bytes that a file of this name may have, there or in an archive: some times what the game's own need.
std::uint64_t largestFile(std::string_view url);
std::optional<Bitmap> decodePicture(const Bytes& bytes);
std::string_view extensionOf(std::string_view url); // with its dot: ".png" of "a/cards.png?v=3"
