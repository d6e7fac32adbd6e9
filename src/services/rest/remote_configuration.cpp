#include "services/rest/remote_configuration.h"
#include "core/log.h"
#include "core/text.h"
#include "services/rest/rest_values.h"
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <tuple>

namespace {
const Logger& configurationLog()
{
    static const Logger logger("RemoteConfiguration");
    return logger;
}
}

bool RemoteConfiguration::requiresUpgrade(std::string_view appVersion) const
{
    const auto parts = splitList(replaceAll(appVersion, ".", ","));
    if (parts.size() != 3 || !minimumVersion)
        return false;
    const auto number = [&](std::size_t part) { return std::atoi(parts[part].c_str()); };
    return std::tuple{minimumVersion->major, minimumVersion->minor, minimumVersion->sub}
    > std::tuple{number(0), number(1), number(2)};
}

std::string RemoteConfiguration::textIn(std::string_view language, const std::vector<Text>& texts)
{
    for (const auto& text : texts)
        if (text.language == language)
            return text.value;
    return texts.empty() ? "" : texts.front().value;
}

void RemoteConfiguration::Settings::applyTo(EditionConfig& edition) const
{
    edition.socialAppId = facebookId;
    edition.restHost = webserviceHost;
    edition.restPort = webservicePort;
    edition.restScheme = webservicePrefix;
    edition.baseUrl = baseUrl;
}

void RemoteFiles::fetch(const std::string& address, const Lifetime& owner, std::function<void(std::optional<std::string>)> done)
{
    HttpRequest request{fmt::format("{}?v={}", address, m_clock.sinceEpoch())}; // an address that no cache knows
    request.sizeLimit = 1 << 20; // 1 MB
    configurationLog().info("Loading {url}", {{"url", request.url}});
    m_calls.send(std::move(request), owner, [address, done = std::move(done)](HttpResponse response) {
        if (response.status >= 200 && response.status < 400)
            return done(std::move(response.body));
        configurationLog().warn(
            "Unable to load {url}: {status} {error}", {{"url", address}, {"status", response.status}, {"error", response.error}});
        done(std::nullopt);
    });
}

void RemoteFiles::fetchConfiguration(const Lifetime& owner, std::function<void(std::optional<RemoteConfiguration>)> done)
{
    const auto address = fmt::format("{}{}/{}/{}/{}.json", m_config.configurationRoot(), m_app.applicationId(),
        AppInfo::CLIENT_ID, PLATFORM_NAME, replaceAll(m_app.version, ".", "_"));
    fetch(address, owner, [done = std::move(done)](const std::optional<std::string>& text) {
        if (!text)
            return done(std::nullopt);
        RemoteConfiguration document;
        readJson(Json::parse(*text, nullptr, false, true), document); // without exceptions, and with comments allowed
        // While the service is down, the rest of the document may be missing.
        const bool isWhole = document.health && (!document.health->available || (document.minimumVersion && document.settings));
        if (!isWhole)
            configurationLog().warn("the remote configuration is broken");
        done(isWhole ? std::optional(std::move(document)) : std::nullopt);
    });
}

void RemoteFiles::fetchAssetVersion(const Lifetime& owner, std::function<void()> done)
{
    const auto address = m_config.current().baseUrl + "poker/online/mobile-version.xml";
    fetch(address, owner, [this, done = std::move(done)](const std::optional<std::string>& xml) {
        if (xml)
            m_config.readAssetVersion(*xml);
        done();
    });
}
