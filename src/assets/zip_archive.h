#pragma once
#include "platform/files.h"
#include <map>
#include <memory>

// A ZIP archive in memory. Its names are only names: nothing is ever written where they point.
class ZipArchive {
public:
    static std::shared_ptr<const ZipArchive> open(Bytes bytes); // null if the archive or any file in it is damaged
    bool contains(std::string_view name) const { return m_entries.find(name) != m_entries.end(); }
    std::optional<Bytes> read(std::string_view name) const; // the first of this name; none if it is missing

private:
    struct Entry {
        unsigned method;
        std::uint32_t checksum;
        std::size_t start, packed, size;
    };
    Bytes m_bytes;
    std::map<std::string, Entry, std::less<>> m_entries;
};
