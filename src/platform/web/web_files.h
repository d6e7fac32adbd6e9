#pragma once
#include "platform/disk_files.h"
#include "platform/web/web_text.h"

extern "C" {
void web_save(const char* path);
int web_keep_storage();
char* web_address(const char* path);
}

// The page's files live in memory; each change of the storage is carried over to the browser's database, and to other tabs.
class WebFiles final : public DiskFiles {
public:
    WebFiles()
        : DiskFiles({"/package", "/storage", "/cache"})
    {
    }
    Result<> write(Place place, std::string_view path, std::string_view bytes) override
    {
        return saved(place, path, DiskFiles::write(place, path, bytes));
    }
    Result<> append(Place place, std::string_view path, std::string_view bytes) override
    {
        return saved(place, path, DiskFiles::append(place, path, bytes));
    }
    Result<> move(Place place, std::string_view from, std::string_view to) override
    {
        // The new name is saved first: if the page ends in between, the file is kept twice, but never lost.
        auto result = saved(place, to, DiskFiles::move(place, from, to));
        return saved(place, from, std::move(result));
    }
    Result<> remove(Place place, std::string_view path) override { return saved(place, path, DiskFiles::remove(place, path)); }
    bool keepStorage() override { return web_keep_storage() != 0; }
    std::string packageAddress() const override { return taken(web_address("package/")); }

private:
    static Result<> saved(Place place, std::string_view path, Result<> result)
    {
        if (place == Place::Storage)
            web_save(("/storage/" + std::string(path)).c_str());
        return result;
    }
};
