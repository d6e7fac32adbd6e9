#pragma once
#include "core/result.h"
#include "platform/descriptor.h"
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

using Bytes = std::string; // raw bytes; a file, a body, a frame

enum class Place {
    Package, // what was installed with the app: read only
    Storage, // settings and identity: lasts, and only its owner can read it
    Cache, // can be made again; the system may empty it
};

struct FileEntry {
    std::string name; // without folders
    bool isFolder;
};

// Paths are relative and use "/". One that leads out of its place ("../x", "/x") names no file. May be used from any
// thread.
class Files {
public:
    virtual ~Files() = default;
    // Fails when there is no such file, it cannot be read, or it is larger than `limit`.
    virtual Result<Bytes> read(Place place, std::string_view path, std::uint64_t limit = 256u << 20) = 0;
    // Whole or not at all: written under another name, then renamed. Makes the folders.
    virtual Result<> write(Place place, std::string_view path, std::string_view bytes) = 0;
    virtual Result<> append(Place place, std::string_view path, std::string_view bytes) = 0;
    virtual Result<> move(Place place, std::string_view from, std::string_view to) = 0;
    virtual Result<> remove(Place place, std::string_view path) = 0; // a folder with all it holds
    // Until it is closed, other programs that ask for the same one wait.
    [[nodiscard]] virtual Descriptor lock(Place place) = 0;
    // Asks the system to keep Storage for good, for a player who has nothing but that. False: it will not even outlast this run.
    virtual bool keepStorage() { return true; }
    virtual bool exists(Place place, std::string_view path) = 0;
    virtual std::vector<FileEntry> list(Place place, std::string_view folder) = 0;
    // Where packaged files are that were not installed: a page brings along only what its first picture needs. Ends in "/";
    // empty: there are no others.
    virtual std::string packageAddress() const { return {}; }
};
