#pragma once
#include "platform/files.h"
#include <map>

// What is stored, without a disk; and a device that can die between two changes.
struct MemoryFiles final : Files {
    std::map<std::string, Bytes, std::less<>> files;
    int changesLeft = -1; // until it dies; below 0 it lives on
    bool hasDied = false;

    Result<Bytes> read(Place, std::string_view path, std::uint64_t) override
    {
        const auto file = files.find(path);
        if (file == files.end())
            return Failure{"no such file"};
        return file->second;
    }
    Result<> write(Place, std::string_view path, std::string_view bytes) override
    {
        if (isAlive())
            files[std::string(path)] = bytes;
        return Success();
    }
    Result<> remove(Place, std::string_view path) override
    {
        const auto file = files.find(path);
        if (file != files.end() && isAlive())
            files.erase(file);
        return Success();
    }
    Descriptor lock(Place) override { return {}; }
    bool exists(Place, std::string_view path) override { return files.contains(path); }
    Result<> append(Place, std::string_view, std::string_view) override { return Failure{"not here"}; }
    Result<> move(Place, std::string_view, std::string_view) override { return Failure{"not here"}; }
    std::vector<FileEntry> list(Place, std::string_view) override { return {}; }

private:
    bool isAlive()
    {
        hasDied |= changesLeft == 0;
        changesLeft -= changesLeft > 0;
        return !hasDied;
    }
};
