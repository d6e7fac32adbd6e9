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
    , m_calls(services.http)
{
    removeOldCaches();
}

void AssetSource::removeOldCaches()
{
    for (const auto& entry : m_services.files.list(Place::Cache, ""))
        if (entry.isFolder && entry.name.starts_with(CACHE_NAME) && entry.name != m_folder)
            m_services.workers.run(
                m_lifetime, [&files = m_services.files, name = entry.name] { return files.remove(Place::Cache, name); },
                [name = entry.name](const Result<>& removed) {
                    if (!removed)
                        sourceLog.error(
                            "unable to remove expired cache dir {name}: {e}", {{"name", name}, {"e", removed.error()}});
                });
}

void AssetSource::callOff()
{
    m_calls.emplace(m_services.http);
}

void AssetSource::forget(const std::string& url)
{
    if (const auto removed = m_services.files.remove(Place::Cache, cachePath(url)); !removed)
        sourceLog.warn("Still on the disk: {url}: {reason}", {{"url", url}, {"reason", removed.error()}});
}

std::string AssetSource::cachePath(std::string_view url) const
{
    return m_folder + "/" + md5(url) + std::string(extensionOf(url));
}

void AssetSource::load(const std::string& url, AssetKind kind, Done done)
{
    if (const auto mark = lowerCase(url).find(ARCHIVE_MARK); mark != std::string::npos) {
        const auto archive = m_store.archive(url.substr(0, mark));
        m_services.workers.run(
            m_lifetime,
            [archive, kind, name = withoutQuery(url.substr(mark + ARCHIVE_MARK.size()))]() -> Result<Asset> {
                auto bytes = archive ? archive->read(name) : std::nullopt;
                if (!bytes)
                    return Failure{"not in the archive"};
                return decoder(name, kind, std::move(*bytes));
            },
            std::move(done));
    } else if (!url.starts_with("http")) {
        const auto webAddress = m_services.files.packageAddress(); // empty: all files are installed
        if (webAddress.empty() || m_services.files.exists(Place::Package, url))
            read(Place::Package, url, url, kind, std::move(done));
        else
            load(webAddress + url, kind, std::move(done));
    } else if (const auto path = cachePath(url); m_services.files.exists(Place::Cache, path)) {
        read(Place::Cache, path, url, kind, [this, path, url, kind, done = std::move(done)](Result<Asset> asset) {
            if (asset)
                return done(std::move(asset));
            sourceLog.warn("Damaged in the cache, loading it again: {url}", {{"url", url}});
            download(url, kind, done);
        });
    } else {
        download(url, kind, std::move(done));
    }
}

void AssetSource::read(Place place, const std::string& path, const std::string& url, AssetKind kind, Done done)
{
    m_services.workers.run(
        m_lifetime,
        [&files = m_services.files, place, path, url, kind]() -> Result<Asset> {
            auto bytes = files.read(place, path, largestFile(url));
            if (!bytes)
                return Failure{bytes.error()};
            return decoder(url, kind, std::move(*bytes));
        },
        std::move(done));
}

void AssetSource::download(const std::string& url, AssetKind kind, Done done)
{
    const auto decodeAndKeep = [this, url, kind, done = std::move(done)](HttpResponse response) {
        if (response.status < 200 || response.status >= 300)
            return done(Failure{fmt::format("{}: {} {}", url, response.status, response.error)});
        struct Downloaded {
            Asset asset;
            Result<> kept;
        };
        m_services.workers.run(
            m_lifetime,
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
    m_calls->send({.url = url, .sizeLimit = largestFile(url)}, m_lifetime, decodeAndKeep);
}
