#include "assets/asset_source.h"
#include "assets/asset_store.h"
#include "assets/md5.h"
#include "core/log.h"
#include "core/text.h"
#include <fmt/format.h>

namespace {
const Logger sourceLog{"AssetManager"};
constexpr std::string_view CACHE_NAME = "vp_asset_version_", ARCHIVE_MARK = ".zip/";

std::string withoutQuery(const std::string& url)
{
    return url.substr(0, url.find('?'));
}
}

AssetSource::AssetSource(Services services, const AssetStore& store, std::string_view appVersion)
    : m_services(services)
    , m_store(store)
    , m_folder(std::string(CACHE_NAME) + std::string(appVersion))
{
    removeOldCaches();
}

void AssetSource::removeOldCaches()
{
    for (const auto& entry : m_services.files.list(Place::Cache, ""))
        if (entry.isFolder && entry.name.starts_with(CACHE_NAME) && entry.name != m_folder) {
            sourceLog.info("cleaning up old cache dir {f}", {{"f", entry.name}});
            m_services.workers.run(
                m_lifetime, [&files = m_services.files, name = entry.name] { return files.remove(Place::Cache, name); },
                [name = entry.name](const Result<>& removed) {
                    if (!removed)
                        sourceLog.error(
                            "unable to remove expired cache dir {name}: {e}", {{"name", name}, {"e", removed.error()}});
                });
        }
}

void AssetSource::forget(const std::string& url)
{
    const auto file = cachePath(addressOf(url));
    sourceLog.info("deleting data from url '{url}' from cache file: {f}", {{"url", url}, {"f", file}});
    if (const auto removed = m_services.files.remove(Place::Cache, file); !removed)
        sourceLog.error("error deleting file from '{url}': {e}", {{"url", url}, {"e", removed.error()}});
}

std::string AssetSource::addressOf(const std::string& url) const
{
    const auto webAddress = m_services.files.packageAddress(); // empty: all files are installed
    const bool isPackaged = !url.starts_with("http");
    return isPackaged && !webAddress.empty() && !m_services.files.exists(Place::Package, url) ? webAddress + url : url;
}

std::string AssetSource::cachePath(std::string_view url) const
{
    return m_folder + "/" + md5(url) + std::string(extensionOf(url));
}

std::unique_ptr<AssetSource::Call> AssetSource::load(const std::string& url, const std::string& map, Done done)
{
    auto call = std::make_unique<Call>(m_services.http);
    if (map.empty()) {
        load(url, AssetKind::ByName, *call, std::move(done));
        return call;
    }
    struct Halves { // they come in any order
        DecodedAtlas atlas;
        std::string failure;
        int missing = 2;
    };
    const auto halves = std::make_shared<Halves>();
    const auto take = [this, url, map, halves, done = std::move(done)](auto& half, Result<Asset> asset) {
        if (asset)
            half = std::get<std::remove_reference_t<decltype(half)>>(std::move(*asset));
        else
            halves->failure = asset.error();
        if (--halves->missing > 0)
            return;
        if (!halves->failure.empty())
            return done(Failure{halves->failure});
        const auto& bitmap = halves->atlas.picture.bitmap;
        const auto isOutside = [&bitmap](const AtlasMap::Entry& entry) {
            const auto& region = entry.region;
            return region.x < 0 || region.y < 0 || region.right() > float(bitmap.width) || region.bottom() > float(bitmap.height);
        };
        if (std::erase_if(halves->atlas.map.entries, isOutside) > 0) { // One half is wrong, so the next start gets both anew.
            forget(url);
            forget(map);
        }
        done(Asset(std::move(halves->atlas)));
    };
    load(url, AssetKind::ByName, *call, [=](Result<Asset> asset) { take(halves->atlas.picture, std::move(asset)); });
    load(map, AssetKind::AtlasMap, *call, [=](Result<Asset> asset) { take(halves->atlas.map, std::move(asset)); });
    return call;
}

void AssetSource::load(const std::string& file, AssetKind kind, Call& call, Done done)
{
    if (const auto mark = lowerCase(file).find(ARCHIVE_MARK); mark != std::string::npos) {
        const auto archive = m_store.archive(file.substr(0, mark));
        return m_services.workers.run(
            call.lifetime,
            [archive, kind, name = withoutQuery(file.substr(mark + ARCHIVE_MARK.size()))]() -> Result<Asset> {
                auto bytes = archive ? archive->read(name) : std::nullopt;
                if (!bytes)
                    return Failure{"not in the archive"};
                return decoder(name, kind, std::move(*bytes));
            },
            std::move(done));
    }
    const auto url = addressOf(file);
    const auto path = cachePath(url);
    if (!url.starts_with("http"))
        read(Place::Package, url, url, kind, call, std::move(done));
    else if (!m_services.files.exists(Place::Cache, path))
        download(url, kind, call, std::move(done));
    else
        read(Place::Cache, path, url, kind, call, [this, url, kind, &call, done = std::move(done)](Result<Asset> asset) {
            if (asset)
                return done(std::move(asset));
            sourceLog.warn("Damaged in the cache, loading it again: {url}", {{"url", url}});
            download(url, kind, call, done);
        });
}

void AssetSource::read(Place place, const std::string& path, const std::string& url, AssetKind kind, const Call& call, Done done)
{
    m_services.workers.run(
        call.lifetime,
        [&files = m_services.files, place, path, url, kind]() -> Result<Asset> {
            auto bytes = files.read(place, path, largestFile(url));
            if (!bytes)
                return Failure{bytes.error()};
            return decoder(url, kind, std::move(*bytes));
        },
        std::move(done));
}

void AssetSource::download(const std::string& url, AssetKind kind, Call& call, Done done)
{
    const auto decodeAndKeep = [this, url, kind, &call, done = std::move(done)](HttpResponse response) {
        if (response.status < 200 || response.status >= 300)
            return done(Failure{fmt::format("{}: {} {}", url, response.status, response.error)});
        struct Downloaded {
            Asset asset;
            Result<> kept;
        };
        m_services.workers.run(
            call.lifetime,
            // Only what can be decoded is kept, since a server may send an error page in place of a picture.
            [&files = m_services.files, path = cachePath(url), url, kind,
                body = std::move(response.body)]() -> Result<Downloaded> {
                auto asset = decoder(url, kind, body);
                if (!asset)
                    return Failure{url + ": " + asset.error()};
                return Downloaded{std::move(*asset), files.write(Place::Cache, path, body)};
            },
            [url, done](Result<Downloaded> result) {
                if (!result)
                    return done(Failure{result.error()});
                if (!result->kept)
                    sourceLog.warn("Not kept on the disk: {url}: {reason}", {{"url", url}, {"reason", result->kept.error()}});
                done(std::move(result->asset));
            });
    };
    constexpr int Patience = 15; // seconds without a byte
    call.downloads.send({.url = url, .idleSeconds = Patience, .sizeLimit = largestFile(url)}, call.lifetime, decodeAndKeep);
}
