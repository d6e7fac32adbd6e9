#include "assets/asset_source.h"
#include "assets/asset_store.h"
#include "assets/md5.h"
#include "core/log.h"
#include "core/text.h"

namespace {
const Logger logger{"AssetManager"};
constexpr std::string_view CacheName = "vp_asset_version_", ArchiveMark = ".zip/";

std::string withoutQuery(const std::string& url)
{
    return url.substr(0, url.find('?'));
}
bool isBroken(const Asset& asset)
{
    return asset.index() == 0;
}
}

AssetSource::AssetSource(Services services, const AssetStore& store, std::string_view appVersion)
    : m_services(services)
    , m_store(store)
    , m_folder(std::string(CacheName) + std::string(appVersion))
{
    removeOldCaches();
}

void AssetSource::removeOldCaches()
{
    for (const auto& entry : m_services.files.list(Place::Cache, ""))
        if (entry.isFolder && entry.name.starts_with(CacheName) && entry.name != m_folder)
            m_services.workers.run(
                m_lifetime, [&files = m_services.files, name = entry.name] { return files.remove(Place::Cache, name); },
                [name = entry.name](bool removed) {
                    if (!removed)
                        logger.error("unable to remove expired cache dir: {e}", {{"e", name}});
                });
}

std::string AssetSource::cachePath(std::string_view url) const
{
    return m_folder + "/" + md5(url) + std::string(extensionOf(url));
}

void AssetSource::load(const std::string& url, AssetKind kind, Done done)
{
    if (const auto mark = lowerCase(url).find(ArchiveMark); mark != std::string::npos) {
        const auto archive = m_store.archive(url.substr(0, mark));
        m_services.workers.run(
            m_lifetime,
            [archive, kind, name = withoutQuery(url.substr(mark + ArchiveMark.size()))] {
                auto bytes = archive ? archive->read(name) : std::nullopt;
                return bytes ? decoder(name, kind, std::move(*bytes)) : Asset();
            },
            std::move(done));
    } else if (!url.starts_with("http")) {
        read(Place::Package, url, url, kind, std::move(done));
    } else if (const auto path = cachePath(url); m_services.files.exists(Place::Cache, path)) {
        read(Place::Cache, path, url, kind, [this, path, url, kind, done = std::move(done)](Asset asset) {
            if (!isBroken(asset))
                return done(std::move(asset));
            logger.warn("Damaged in the cache, loading it again: {url}", {{"url", url}});
            m_services.files.remove(Place::Cache, path);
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
        [&files = m_services.files, place, path, url, kind] {
            auto bytes = files.read(place, path);
            return bytes ? decoder(url, kind, std::move(*bytes)) : Asset();
        },
        std::move(done));
}

void AssetSource::download(const std::string& url, AssetKind kind, Done done)
{
    const int number = ++m_lastCall;
    const auto decodeAndKeep = [this, number, url, kind, done = std::move(done)](HttpResponse response) {
        m_calls.erase(number);
        if (response.status < 200 || response.status >= 300) {
            logger.warn("No {url}: {status} {error}",
                {{"url", url}, {"status", static_cast<long long>(response.status)}, {"error", response.error}});
            return done({});
        }
        struct Result {
            Asset asset;
            bool isKept;
        };
        m_services.workers.run(
            m_lifetime,
            // Only what can be used is kept: a server may call a page of apologies a picture.
            [&files = m_services.files, path = cachePath(url), url, kind, body = std::move(response.body)] {
                auto asset = decoder(url, kind, body);
                const bool isKept = !isBroken(asset) && files.write(Place::Cache, path, body);
                return Result{std::move(asset), isKept};
            },
            [url, done](Result result) {
                if (!result.isKept)
                    logger.warn(isBroken(result.asset) ? "Broken: {url}" : "Not kept on the disk: {url}", {{"url", url}});
                done(std::move(result.asset));
            });
    };
    m_calls[number] = m_services.http.send({.url = url}, decodeAndKeep);
}
