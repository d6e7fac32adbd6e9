#pragma once
#include "shelf/loading/asset_file.h"

namespace ImprovedLoader { // other apps may call the function by this name
// Returns the module that these bytes name.
Result<Modules::Make> loadBytes(const Modules& modules, std::string_view bytes);
}

// Makes the module that a file names. Each loader loads one file at a time, so wait for the answer before the next load(): a call
// that comes earlier is ignored, and its callback is dropped.
class BinaryMovieLoader {
public:
    explicit BinaryMovieLoader(LoadingServices services)
        : m_services(services)
    {
    }
    using Callback = std::function<void(std::unique_ptr<Module>)>; // none: it failed, and the log says why
    void load(const std::string& url, Callback callback);

private:
    LoadingServices m_services;
    std::shared_ptr<AssetFile> m_file; // set while a file is being loaded
    Lifetime m_lifetime;
};
