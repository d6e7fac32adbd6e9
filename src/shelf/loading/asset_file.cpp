#include "shelf/loading/asset_file.h"
#include "assets/asset.h"
#include "display/sheet.h"
#include "shelf/loading/binary_movie_loader.h"
#include "shelf/loading/packaged_http.h"

namespace {
template <class Value> Result<AssetData> orDamaged(Value value)
{
    if (value)
        return AssetData(std::move(*value));
    return Failure{"damaged, or of another kind"};
}

Result<AssetData> decoded(AssetType type, Bytes bytes, const Modules& modules)
{
    switch (type) {
    case AssetType::Text:
    case AssetType::Binary:
        return AssetData(std::move(bytes));
    case AssetType::Variables:
        return AssetData(readVariables(bytes));
    case AssetType::Movie: {
        auto make = ImprovedLoader::loadBytes(modules, bytes);
        if (!make)
            return Failure{make.error()};
        return AssetData(std::move(*make));
    }
    case AssetType::Image: {
        auto bitmap = decodePicture(bytes);
        return orDamaged(bitmap ? std::optional(makeTexture(std::move(*bitmap))) : std::nullopt);
    }
    case AssetType::Sound: {
        auto sound = Sound::fromMp3(std::move(bytes));
        return orDamaged(sound ? std::optional(std::move(sound)) : std::nullopt);
    }
    }
    return Failure{"unknown"};
}
}

void AssetFile::load(bool force)
{
    if (force || (m_state != State::Loading && m_state != State::Paused))
        start();
}

void AssetFile::start()
{
    stop();
    m_state = State::Loading;
    m_call = m_services.http.send(
        {m_url}, [this](HttpResponse response) { finish(std::move(response)); },
        [this](std::uint64_t loaded, std::uint64_t total) {
            m_progress.loaded = loaded;
            m_progress.total = total;
            const auto self = shared_from_this(); // a listener may drop this file
            dispatch(ASSET_PROGRESS, {loaded, total, self});
        });
}

void AssetFile::stop()
{
    m_call.reset();
    m_state = State::Waiting;
    m_progress = {};
    m_httpStatus = 0;
    m_errors.clear();
    m_data = {};
}

void AssetFile::pause()
{
    if (m_state != State::Loading || !isOpened())
        return;
    m_call.reset();
    m_state = State::Paused;
}

void AssetFile::resume()
{
    if (mayResume())
        start();
}

void AssetFile::finish(HttpResponse response)
{
    const auto self = shared_from_this(); // a listener may drop this file
    m_call.reset();
    m_httpStatus = response.status;
    auto bytes = bodyOf(std::move(response));
    auto data = bytes ? decoded(m_type, std::move(*bytes), m_services.modules) : Failure{bytes.error()};
    if (data)
        m_data = std::move(*data);
    else
        m_errors.push_back(data.error());
    m_state = data ? State::Complete : State::Failed;
    dispatch(data ? ASSET_COMPLETE : ASSET_FAILED, self);
}
