#pragma once
#include "core/result.h"
#include "platform/descriptor.h"
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

using Bytes = std::string; // raw bytes; a file, a body, a frame
inline constexpr std::uint64_t MOST_BYTES = 256u << 20; // 256 MB, where a reader names no limit of his own

enum class Place {
    Package, // what was installed with the app: read only
    Storage, // settings and identity; they are kept, and only their owner can read them
    Cache, // can be made again; the system may empty it
};

struct FileEntry {
    std::string name; // without folders
    bool isFolder;
};

// Reads and writes files. Paths are relative and use "/". A path that leads out of its place ("../x", "/x") names no file.
// May be used from any thread.
class Files {
public:
    virtual ~Files() = default;
    // Fails when there is no such file, it cannot be read, or it is larger than `limit`.
    virtual Result<Bytes> read(Place place, std::string_view path, std::uint64_t limit = MOST_BYTES) = 0;
    // Writes the whole file or nothing: it is written under another name and then renamed. Makes missing folders.
    virtual Result<> write(Place place, std::string_view path, std::string_view bytes) = 0;
    virtual Result<> append(Place place, std::string_view path, std::string_view bytes) = 0;
    virtual Result<> move(Place place, std::string_view from, std::string_view to) = 0;
    virtual Result<> remove(Place place, std::string_view path) = 0; // removes a folder with all that it holds
    // Locks a place. Other programs that want to lock it wait until this Descriptor is closed.
    [[nodiscard]] virtual Descriptor lock(Place place) = 0;
    // Asks the system never to clear Storage, which alone holds the account of a guest. Returns false if Storage will not
    // even outlast this run.
    virtual bool keepStorage() { return true; }
    virtual bool exists(Place place, std::string_view path) = 0;
    virtual std::vector<FileEntry> list(Place place, std::string_view folder) = 0;
    // A web page comes only with the packaged files that its first picture needs. This returns the web address of the others,
    // with "/" at its end, or nothing if all files are installed.
    virtual std::string packageAddress() const { return {}; }
};
