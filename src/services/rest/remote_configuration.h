#pragma once
#include "core/clock.h"
#include "services/config.h"
#include "services/rest/http_calls.h"
#include "services/rest/json_fields.h"
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The document that says whether the service is up, which versions of the app are too old, and where everything lies.
struct RemoteConfiguration {
    struct Text {
        std::string language, value;
        template <class M = Text> static constexpr auto fields()
        {
            return std::tuple{field("language", &M::language), field("value", &M::value)};
        }
    };
    struct Health {
        bool available = false;
        std::vector<Text> message, text, button; // of the maintenance screen; `message` is its title
        template <class M = Health> static constexpr auto fields()
        {
            return std::tuple{field("available", &M::available), field("message", &M::message), field("text", &M::text),
                field("button", &M::button)};
        }
    };
    struct Version {
        int major = -1, minor = -1, sub = -1; // a part that is missing asks for nothing
        template <class M = Version> static constexpr auto fields()
        {
            return std::tuple{field("major", &M::major), field("minor", &M::minor), field("sub", &M::sub)};
        }
    };
    struct Settings {
        std::string baseUrl, webserviceHost, webservicePort, webservicePrefix, facebookId;
        void applyTo(EditionConfig& edition) const;
        template <class S = Settings> static constexpr auto fields()
        {
            return std::tuple{field("baseUrl", &S::baseUrl), field("webserviceHost", &S::webserviceHost),
                field("webservicePort", &S::webservicePort), field("webservicePrefix", &S::webservicePrefix),
                field("facebookId", &S::facebookId)};
        }
    };
    std::optional<Health> health;
    std::optional<Version> minimumVersion;
    std::optional<Settings> settings;
    template <class R = RemoteConfiguration> static constexpr auto fields()
    {
        return std::tuple{
            field("health", &R::health), field("minimumVersion", &R::minimumVersion), field("settings", &R::settings)};
    }

    bool requiresUpgrade(std::string_view appVersion) const;
    // Returns the text in this language, else the first.
    static std::string textIn(std::string_view language, const std::vector<Text>& texts);
};

// Fetches the remote configuration and the version of the art. The answers come between frames.
class RemoteFiles {
public:
    RemoteFiles(Http& http, Config& config, const AppInfo& app, const Clock& clock)
        : m_calls(http)
        , m_config(config)
        , m_app(app)
        , m_clock(clock)
    {
    }
    // None: the document cannot be had, or lacks what the client needs.
    void fetchConfiguration(const Lifetime& owner, std::function<void(std::optional<RemoteConfiguration>)> done);
    // Puts the version of all downloaded art into the configuration, where the app's own version counts until then.
    void fetchAssetVersion(const Lifetime& owner, std::function<void()> done);

private:
    void fetch(const std::string& address, const Lifetime& owner, std::function<void(std::optional<std::string>)> done);

    HttpCalls m_calls;
    Config& m_config;
    const AppInfo& m_app;
    const Clock& m_clock;
};
