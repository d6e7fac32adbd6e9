#pragma once
#include "assets/asset.h"
#include "services/rest/http_calls.h"
#include "shelf/core/properties.h"

// Text files that are loaded and read. `done` is called once, with the file's contents or with the reason why there are none.
// `cacheBreakerValue` is added to the address as the file's version, unless the address has a version. By default it is a random
// number, so that the file never comes from a cache.

class ConfigUtil {
public:
    explicit ConfigUtil(Http& http)
        : m_calls(http)
    {
    }
    using Version = std::optional<std::string>;
    void loadIni(const std::string& path, const Lifetime& owner, std::function<void(Result<IniProperties>)> done,
        const Version& cacheBreakerValue = {}, Http::Progress progress = {});
    void loadProperties(const std::string& path, const Lifetime& owner, std::function<void(Result<Properties>)> done,
        const Version& cacheBreakerValue = {}, Http::Progress progress = {});

private:
    HttpCalls m_calls;
};

class XmlUtil {
public:
    explicit XmlUtil(Http& http)
        : m_calls(http)
    {
    }
    void loadXml(const std::string& path, const Lifetime& owner, std::function<void(Result<XmlPtr>)> done,
        const std::optional<std::string>& cacheBreakerValue = {}, Http::Progress progress = {});
    static bool isXmlErrors(const Result<XmlPtr>& xml) { return !xml; }

    static inline bool cacheBreakingEnabled = true;

private:
    HttpCalls m_calls;
};
