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
using FontPtr = std::shared_ptr<const Bytes>;

struct DecodedPicture {
    Bitmap bitmap;
    std::shared_ptr<const Bytes> file; // to draw it again after the graphics context was lost
};

// Tells which part of a sheet belongs to each texture of an atlas.
struct AtlasMap {
    struct Entry {
        std::string name;
        Rectangle region; // sheet pixels
        Rectangle frame; // the picture before the atlas cut off its empty edge, relative to the region
    };
    std::vector<Entry> entries;
};

struct DecodedAtlas {
    DecodedPicture picture;
    AtlasMap map;
};

// The decoded content of a file, or of the two files of an atlas.
using Asset = std::variant<DecodedPicture, AtlasMap, DecodedAtlas, SoundPtr, XmlPtr, JsonPtr, ArchivePtr, FontPtr>;

enum class AssetKind {
    ByName, // the file's extension tells the kind
    AtlasMap,
};

// Decodes a file, which takes long: let the Workers do it.
Result<Asset> decode(std::string_view url, AssetKind kind, Bytes bytes);
// Returns the most bytes that a file of this name may have, by itself or in an archive: several times as many as the game's
// own files need.
std::uint64_t largestFile(std::string_view url);
std::optional<Bitmap> decodePicture(const Bytes& bytes);
std::string_view extensionOf(std::string_view url); // with its dot: ".png" of "a/cards.png?v=3"
