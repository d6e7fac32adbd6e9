#pragma once
#include "core/app.h"
#include "core/languages.h"
#include "platform/files.h"
#include <string>
#include <string_view>
#include <vector>

// The addresses that open an app, and those of its page in the store. This client uses only those for Android, which is also the
// platform that it names to the services.
struct AppAddresses {
    std::string installedIos, installedAndroid;
    std::string storeIos, storeAndroid;
};

// What the client knows of an edition.
struct EditionConfig {
    std::string id;
    std::string fanPageId, fanPageUrl, supportEmail;
    std::string appPages; // the start of an application's address in the social network; the application's id follows
    std::vector<std::string> trustedPages; // hosts of pages that may tell who plays
    std::string billingKey, pushSenderId;
    AppAddresses poker, slots;
    std::string pokerIosId; // the app's id in the store for iOS
    std::vector<Language> languages;

    // From the remote configuration
    std::string socialAppId;
    std::string baseUrl; // of all that is downloaded; ends in "/"
    std::string restHost, restPort, restScheme;
};

// The packaged configuration, completed by the remote one.
class Config {
public:
    explicit Config(const AppInfo& app)
        : m_app(app)
    {
    }
    // False: the package is broken, and the app cannot start. `server` is asked in place of the packaged address, unless it is
    // empty: "10.0.0.7", "10.0.0.7:8080" or "https://games.example/poker/".
    bool load(Files& files, std::string_view server = {});

    EditionConfig& current() { return m_editions[m_current]; }
    const EditionConfig& current() const { return m_editions[m_current]; }
    const EditionConfig& edition(std::string_view id) const; // the first if there is none of this id

    // Where the remote configuration lies, and the token of calls before a login.
    const std::string& configurationRoot() const { return m_configurationRoot; }
    const std::string& staticToken() const { return m_staticToken; }
    // Whether a page of this host may tell who plays: one that the edition knows, or that of the remote configuration.
    bool trustsPage(std::string_view host) const;
    // The social network's service for what its members post, and the one for their portraits.
    const std::string& graphRoot() const { return m_graphRoot.empty() ? m_configurationRoot : m_graphRoot; }
    const std::string& portraitRoot() const { return m_portraitRoot.empty() ? m_configurationRoot : m_portraitRoot; }

    // Stands behind "?v=" in the address of everything that is downloaded.
    const std::string& assetVersion() const { return m_assetVersion.empty() ? m_app.version : m_assetVersion; }
    void readAssetVersion(const std::string& xml);

private:
    bool parse(const std::string& xml);

    const AppInfo& m_app;
    std::vector<EditionConfig> m_editions = std::vector<EditionConfig>(1); // never empty, also before load()
    std::size_t m_current = 0;
    std::string m_configurationRoot, m_staticToken, m_graphRoot, m_portraitRoot, m_assetVersion;
};
