#pragma once
#include "assets/asset.h"
#include "core/result.h"

// A movie file says what it is in a piece of XML. After "VPM" come its version (a byte) and its length (four, the lowest first),
// its size and pace, and then its parts, each with its kind and length. In a file that begins with "VPZ", all that follows the
// length is packed.
namespace MovieUtil {
Result<XmlPtr> parseMetaData(const Bytes& bytes);
}
