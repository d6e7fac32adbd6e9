#pragma once
#include "platform/disk_files.h"

extern "C" void web_save();

// The page's files live in memory; each change of the storage is carried over to the browser's database.
class WebFiles final : public DiskFiles {
public:
    WebFiles()
        : DiskFiles({"/package", "/storage", "/cache"})
    {
    }
    Result<> write(Place place, std::string_view path, std::string_view bytes) override
    {
        return saved(place, DiskFiles::write(place, path, bytes));
    }
    Result<> append(Place place, std::string_view path, std::string_view bytes) override
    {
        return saved(place, DiskFiles::append(place, path, bytes));
    }
    Result<> move(Place place, std::string_view from, std::string_view to) override
    {
        return saved(place, DiskFiles::move(place, from, to));
    }
    Result<> remove(Place place, std::string_view path) override { return saved(place, DiskFiles::remove(place, path)); }

private:
    static Result<> saved(Place place, Result<> result)
    {
        if (place == Place::Storage)
            web_save();
        return result;
    }
};
