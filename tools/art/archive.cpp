#include "archive.h"
#include <cstdint>
#include <zlib.h>

namespace {

class Bytes {
public:
    Bytes& two(unsigned value) { return put(value, 2); }
    Bytes& four(std::uint32_t value) { return put(value, 4); }
    Bytes& text(const std::string& value)
    {
        all += value;
        return *this;
    }
    std::string all;

private:
    Bytes& put(std::uint32_t value, int count)
    {
        for (int i = 0; i < count; ++i)
            all += char(value >> 8 * i);
        return *this;
    }
};

// What the file's own header and the list at the end have in common.
void describe(Bytes& bytes, const std::string& name, const std::string& content)
{
    constexpr unsigned Version = 10, Flags = 0, Stored = 0, Midnight = 0, FirstOf1980 = 0x21, NoExtraField = 0;
    const auto check = crc32(0, reinterpret_cast<const Bytef*>(content.data()), uInt(content.size()));
    bytes.two(Version).two(Flags).two(Stored).two(Midnight).two(FirstOf1980).four(std::uint32_t(check));
    const auto size = std::uint32_t(content.size()); // in the archive, and unpacked: it is the same
    bytes.four(size).four(size).two(unsigned(name.size())).two(NoExtraField);
}

}

std::string archive(const std::vector<std::pair<std::string, std::string>>& files)
{
    constexpr std::uint32_t FileStart = 0x04034b50, EntryStart = 0x02014b50, EndStart = 0x06054b50; // as the format has them
    constexpr unsigned Version = 10, NoComment = 0, Disk = 0, Attributes = 0;
    Bytes bytes, list;
    for (const auto& [name, content] : files) {
        const auto start = std::uint32_t(bytes.all.size());
        bytes.four(FileStart);
        describe(bytes, name, content);
        bytes.text(name).text(content);
        list.four(EntryStart).two(Version);
        describe(list, name, content);
        list.two(NoComment).two(Disk).two(Attributes).four(Attributes).four(start).text(name);
    }
    const auto count = unsigned(files.size());
    const auto start = std::uint32_t(bytes.all.size());
    bytes.text(list.all).four(EndStart).two(Disk).two(Disk).two(count).two(count);
    bytes.four(std::uint32_t(list.all.size())).four(start).two(NoComment);
    return bytes.all;
}
