#pragma once
#include "platform/files.h"
#include <filesystem>

// Files in three folders of the disk. Only their owner can read what is written.
class DiskFiles : public Files {
public:
    struct Folders {
        std::filesystem::path package, storage, cache;
    };
    explicit DiskFiles(Folders folders);

    Result<Bytes> read(Place place, std::string_view path, std::uint64_t limit) override;
    Result<> write(Place place, std::string_view path, std::string_view bytes) override;
    Result<> append(Place place, std::string_view path, std::string_view bytes) override;
    Result<> move(Place place, std::string_view from, std::string_view to) override;
    Result<> remove(Place place, std::string_view path) override;
    Descriptor lock(Place place) override;
    bool exists(Place place, std::string_view path) override;
    std::vector<FileEntry> list(Place place, std::string_view folder) override;

private:
    const std::filesystem::path& folder(Place place) const;
    // Both return none for a path that leaves its place. toWrite() also returns none for packaged files, and for an empty path,
    // which names the whole place.
    std::optional<std::filesystem::path> toRead(Place place, std::string_view path) const;
    std::optional<std::filesystem::path> toWrite(Place place, std::string_view path) const;

    Folders m_folders;
};
