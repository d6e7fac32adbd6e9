#include "shelf/loading/assets_manager.h"

AssetsManager::AssetsManager(LoadingServices services)
    : loader(services)
{
    const auto keep = [this] {
        for (const auto& file : loader.takeEnded().completed)
            m_files[{file->type(), file->url()}] = file;
    };
    loader.on(ASSETS_COMPLETE, m_lifetime, keep, AFTER_OTHERS); // the others may still ask the loader for these files
}
