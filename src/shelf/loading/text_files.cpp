#include "shelf/loading/text_files.h"
#include "shelf/core/file_addresses.h"
#include "shelf/core/num_utils.h"
#include "shelf/loading/packaged_http.h"
#include <limits>
#include <pugixml.hpp>

namespace {
// Returns the given version. If there is none, it takes one of so many numbers by chance. Any large count will do.
std::string versionOr(const std::optional<std::string>& given, int numbers)
{
    return given ? *given : std::to_string(*NumUtils::randomInteger(0, numbers - 1));
}

// `read` makes a Result of the text.
template <class Read, class Done>
void load(HttpCalls& calls, std::string url, const Lifetime& owner, Read read, Done done, Http::Progress progress)
{
    calls.send(
        {std::move(url)}, owner,
        [read, done = std::move(done)](HttpResponse response) {
            const auto text = bodyOf(std::move(response));
            done(text ? read(*text) : Failure{text.error()});
        },
        std::move(progress));
}
}

void ConfigUtil::loadIni(const std::string& path, const Lifetime& owner, std::function<void(Result<IniProperties>)> done,
    const Version& cacheBreakerValue, Http::Progress progress)
{
    const auto url = withVersion(path, versionOr(cacheBreakerValue, std::numeric_limits<int>::max()));
    load(m_calls, url, owner, IniProperties::parse, std::move(done), std::move(progress));
}

void ConfigUtil::loadProperties(const std::string& path, const Lifetime& owner, std::function<void(Result<Properties>)> done,
    const Version& cacheBreakerValue, Http::Progress progress)
{
    const auto url = withVersion(path, versionOr(cacheBreakerValue, std::numeric_limits<int>::max()));
    const auto read = [](const Bytes& text) -> Result<Properties> { return Properties(text); };
    load(m_calls, url, owner, read, std::move(done), std::move(progress));
}

void XmlUtil::loadXml(const std::string& path, const Lifetime& owner, std::function<void(Result<XmlPtr>)> done,
    const std::optional<std::string>& cacheBreakerValue, Http::Progress progress)
{
    const auto url = cacheBreakingEnabled ? withVersion(path, versionOr(cacheBreakerValue, 10'000)) : path;
    const auto read = [](const Bytes& text) -> Result<XmlPtr> {
        auto document = std::make_shared<pugi::xml_document>();
        if (const auto parsed = document->load_buffer(text.data(), text.size()); !parsed)
            return Failure{parsed.description()};
        return XmlPtr(document);
    };
    load(m_calls, url, owner, read, std::move(done), std::move(progress));
}
