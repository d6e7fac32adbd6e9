#pragma once
#include "assets/asset.h"
#include "core/result.h"

// A movie file says what it is in a piece of XML. After "VPM" come its version (a byte) and its length (four, the lowest first),
// its size and pace, and then its tags, each with its type, its length and its contents. In a file that begins with "VPZ", all
// that follows the length is packed. The Movie of AssetType is another thing: a short text that names a module.
namespace MovieUtil {
Result<XmlPtr> parseMetaData(const Bytes& bytes);
}
