#include "assets/asset_batch.h"
#include "assets/asset_store.h"
#include "core/log.h"
#include "core/loop.h"
#include "display/renderer.h"

namespace {
const Logger batchLog{"AssetsLoader"};
constexpr std::size_t AT_ONCE = 8; // files; this also limits how much memory a server can take: see largestFile()
constexpr std::int64_t PAGE_TIME = 8; // milliseconds of each frame in which pages, which are pictures, are brought to the GPU
constexpr int PAGE_PIECE = 256 << 10; // bytes
}

AssetBatch::AssetBatch(AssetStore& store, AssetSource& source, Renderer& renderer, Loop& loop)
    : m_store(store)
    , m_source(source)
    , m_renderer(renderer)
    , m_loop(loop)
{
}

void AssetBatch::load(std::vector<BatchFile> files, std::function<void(double part)> progress, std::function<void()> done)
{
    m_source.callOff();
    m_current.emplace();
    m_halves.clear();
    m_all = files.size();
    m_loaded = 0;
    m_progress = std::move(progress);
    m_done = std::move(done);
    m_waiting.assign(std::make_move_iterator(files.begin()), std::make_move_iterator(files.end()));
    batchLog.debug("Loading {count} files", {{"count", static_cast<long long>(m_all)}});
    if (m_waiting.empty())
        bringPagesSoon();
    for (std::size_t i = 0; i < AT_ONCE; ++i)
        loadNext();
}

void AssetBatch::loadNext()
{
    if (m_waiting.empty())
        return;
    const auto file = std::move(m_waiting.front());
    m_waiting.pop_front();
    m_source.load(file.url, file.kind, m_current->bind([this, file](Result<Asset> asset) {
        take(file, std::move(asset));
        ++m_loaded;
        if (m_progress && m_loaded < m_all)
            m_progress(static_cast<double>(m_loaded) / static_cast<double>(m_all));
        loadNext();
        bringPagesSoon();
    }));
}

void AssetBatch::take(const BatchFile& file, Result<Asset> asset)
{
    if (!asset)
        return batchLog.warn("Missing: {name}: {reason}", {{"name", file.name}, {"reason", asset.error()}});
    const bool mustStartAnew
        = file.isAtlas ? takeHalf(file, std::move(*asset)) : m_store.add(file.name, std::move(*asset), file.scale);
    if (mustStartAnew)
        m_renderer.startAnew();
}

bool AssetBatch::takeHalf(const BatchFile& file, Asset asset)
{
    auto& [picture, map, urls] = m_halves[file.name];
    (file.kind == AssetKind::AtlasMap ? map : picture) = std::move(asset);
    urls.push_back(file.url);
    if (!picture || !map)
        return false;
    auto& places = std::get<AtlasMap>(*map);
    const auto& bitmap = std::get<DecodedPicture>(*picture).bitmap;
    const auto isOutside = [&bitmap](const AtlasMap::Entry& entry) {
        const auto& region = entry.region;
        return region.x < 0 || region.y < 0 || region.right() > float(bitmap.width) || region.bottom() > float(bitmap.height);
    };
    if (std::erase_if(places.entries, isOutside) > 0) // One half is wrong, so the next start gets both from the network.
        for (const auto& url : urls)
            m_source.forget(url);
    return m_store.addAtlas(file.name, std::get<DecodedPicture>(std::move(*picture)), places, file.scale);
}

void AssetBatch::bringPagesSoon()
{
    if (!std::exchange(m_bringsSoon, true))
        m_loop.nextFrame(m_lifetime, [this] { bringPages(); });
}

// Large pages go to the GPU piece by piece, so that whatever moves meanwhile does not stop.
void AssetBatch::bringPages()
{
    m_bringsSoon = false;
    for (auto& page : m_store.takeNewPages())
        m_pages.push_back(std::move(page));
    const auto end = m_loop.clock().now() + PAGE_TIME;
    while (!m_pages.empty() && m_loop.clock().now() < end)
        if (m_renderer.bring(*m_pages.front(), PAGE_PIECE))
            m_pages.pop_front();
    if (!m_pages.empty())
        return bringPagesSoon();
    if (m_loaded < m_all)
        return;
    m_halves.clear(); // a half whose other half did not load is of no use
    if (m_progress)
        m_progress(1);
    const auto done = std::exchange(m_done, {}); // it may load the next batch
    done();
}
