#pragma once
#include "shelf/loading/asset_file.h"

namespace ImprovedLoader {
// The module that these bytes name.
Result<Modules::Make> loadBytes(const Modules& modules, std::string_view bytes);
}

// Makes the module that a file names. One at a time: what is asked for meanwhile is not answered.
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
    std::shared_ptr<AssetFile> m_file; // while it loads
    Lifetime m_lifetime;
};
