#include "assets/asset.h"
#include <cstdint>

// Whatever a downloaded file holds, decoding it must not crash, hang or take too much memory.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static constexpr std::string_view Names[]{"a.png", "a.zip", "a.mp3", "a.xml", "a.json", "a.atf"};
    if (size == 0)
        return 0;
    // The first byte chooses the file's name, and whether it is the map of an atlas.
    const Bytes bytes(reinterpret_cast<const char*>(data) + 1, size - 1);
    const auto kind = data[0] & 128 ? AssetKind::AtlasMap : AssetKind::ByName;
    const auto asset = decode(Names[data[0] % std::size(Names)], kind, bytes);
    if (const auto* archive = asset ? std::get_if<ArchivePtr>(&*asset) : nullptr)
        for (const auto* name : {"a.png", "resource.png", "../a.png"})
            (*archive)->read(name);
    return 0;
}
