#include "shelf/loading/binary_movie_loader.h"
#include "core/log.h"
#include "core/text.h"

Result<Modules::Make> ImprovedLoader::loadBytes(const Modules& modules, std::string_view bytes)
{
    const auto words = splitList(bytes);
    return words.size() == 1 ? modules.find(words.front()) : Failure{"the file names no module"};
}

void BinaryMovieLoader::load(const std::string& url, Callback callback)
{
    if (m_file)
        return;
    m_file = std::make_shared<AssetFile>(m_services, url, AssetType::Movie);
    const auto answer = [this, callback = std::move(callback)](const AssetFilePtr& file) {
        m_file.reset();
        if (!file->isSuccess())
            Logger("BinaryMovieLoader").error("Input/Output Error: {0}", {{"0", file->errors().front()}});
        callback(file->isSuccess() ? (*file->data<Modules::Make>())() : nullptr);
    };
    m_file->on(ASSET_COMPLETE, m_lifetime, answer);
    m_file->on(ASSET_FAILED, m_lifetime, answer);
    m_file->load();
}
