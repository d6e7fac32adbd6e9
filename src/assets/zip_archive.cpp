#include "assets/zip_archive.h"
#include "assets/asset.h"
#include <algorithm>
#include <zlib.h>

namespace {
// Bytes of each header without the texts that follow it. The offsets in open() are those of the ZIP format.
constexpr std::size_t LOCAL_HEADER = 30, LIST_HEADER = 46, END_HEADER = 22;
constexpr std::uint32_t LIST_MARK = 0x02014b50; // begins each header of the list
constexpr std::size_t MOST_UNPACKED = 32 << 20; // bytes of all files together: a small archive may claim to hold gigabytes

// Little-endian numbers; outside the bytes there are zeros.
class Numbers {
public:
    explicit Numbers(std::string_view bytes)
        : m_bytes(bytes)
    {
    }
    std::uint32_t two(std::size_t at) const { return byte(at) | byte(at + 1) << 8; }
    std::uint32_t four(std::size_t at) const { return two(at) | two(at + 2) << 16; }

private:
    std::uint32_t byte(std::size_t at) const { return at < m_bytes.size() ? static_cast<unsigned char>(m_bytes[at]) : 0; }
    std::string_view m_bytes;
};

std::optional<Bytes> inflated(std::string_view packed, std::size_t size)
{
    Bytes result(size, '\0');
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());
    stream.next_out = reinterpret_cast<Bytef*>(result.data());
    stream.avail_out = static_cast<uInt>(size);
    constexpr int WithoutHeader = -MAX_WBITS;
    if (inflateInit2(&stream, WithoutHeader) != Z_OK)
        return std::nullopt;
    const bool isWhole = inflate(&stream, Z_FINISH) == Z_STREAM_END && stream.avail_out == 0;
    inflateEnd(&stream);
    return isWhole ? std::optional(std::move(result)) : std::nullopt;
}
}

std::shared_ptr<const ZipArchive> ZipArchive::open(Bytes bytes)
{
    // The end of the archive tells where its list lies.
    const auto end = bytes.rfind("PK\5\6");
    if (end == Bytes::npos || end + END_HEADER > bytes.size())
        return nullptr;
    const Numbers numbers(bytes);
    const auto count = numbers.two(end + 10);
    std::size_t at = numbers.four(end + 16), unpacked = 0;

    auto archive = std::make_shared<ZipArchive>();
    for (unsigned i = 0; i < count; ++i) {
        if (numbers.four(at) != LIST_MARK)
            return nullptr;
        const std::size_t name = numbers.two(at + 28), local = numbers.four(at + 42);
        // The content lies behind its local header, whose texts may have other lengths than those in the list.
        const Entry entry{numbers.two(at + 10), numbers.four(at + 16),
            local + LOCAL_HEADER + numbers.two(local + 26) + numbers.two(local + 28), numbers.four(at + 20),
            numbers.four(at + 24)};
        if (at + LIST_HEADER + name > bytes.size() || entry.start > bytes.size() || entry.packed > bytes.size() - entry.start)
            return nullptr;
        archive->m_entries.emplace(bytes.substr(at + LIST_HEADER, name), entry);
        unpacked += entry.size;
        at += LIST_HEADER + name + numbers.two(at + 30) + numbers.two(at + 32);
    }
    archive->m_bytes = std::move(bytes);
    // An archive that is kept on the disk would lack its damaged file for good.
    const auto isDamaged = [&](const auto& entry) { return !archive->read(entry.first); };
    if (unpacked > MOST_UNPACKED || std::any_of(archive->m_entries.begin(), archive->m_entries.end(), isDamaged))
        return nullptr;
    return archive;
}

std::optional<Bytes> ZipArchive::read(std::string_view name) const
{
    constexpr unsigned Stored = 0, Deflated = 8;
    const auto found = m_entries.find(name);
    if (found == m_entries.end() || found->second.size > largestFile(name))
        return std::nullopt;
    const auto& entry = found->second;
    const auto packed = std::string_view(m_bytes).substr(entry.start, entry.packed);
    std::optional<Bytes> result;
    if (entry.method == Stored && entry.packed == entry.size)
        result = packed;
    else if (entry.method == Deflated)
        result = inflated(packed, entry.size);
    if (result && crc32(0, reinterpret_cast<const Bytef*>(result->data()), static_cast<uInt>(result->size())) != entry.checksum)
        return std::nullopt;
    return result;
}
