#include "services/config.h"
#include "core/addresses.h"
#include "core/log.h"
#include "core/text.h"
#include <algorithm>
#include <pugixml.hpp>

namespace {
constexpr std::string_view CONFIG_FILE = "config/game-config.xml";

const Logger& configLog()
{
    static const Logger logger("ConfigData");
    return logger;
}

AppAddresses readApp(const pugi::xml_node& app)
{
    return {app.attribute("protocolIos").value(), app.attribute("protocolAndroid").value(), app.attribute("appStoreIos").value(),
        app.attribute("appStoreAndroid").value()};
}

// A host alone is a practice server, at the port that it usually has.
std::string asRoot(std::string_view address)
{
    std::string root(address.find("://") == address.npos ? "http://" : "");
    root += address;
    if (address.find_first_of(":/") == address.npos)
        root += ":8080";
    return root.ends_with('/') ? root : root + '/';
}

EditionConfig readEdition(const pugi::xml_node& casino, const pugi::xml_node& deployment)
{
    EditionConfig edition;
    edition.id = casino.attribute("id").value();
    edition.fanPageId = casino.attribute("fanPageId").value();
    edition.fanPageUrl = deployment.attribute("fanPages").value() + edition.fanPageId;
    edition.appPages = deployment.attribute("appPages").value();
    edition.trustedPages = splitList(casino.attribute("trustedPages").value());
    edition.supportEmail = casino.attribute("supportEmail").value();
    edition.billingKey = casino.child("google").attribute("PK").value();
    edition.pushSenderId = casino.child("google").attribute("gcmSenderId").value();
    edition.poker = readApp(casino.child("poker"));
    edition.pokerIosId = casino.child("poker").attribute("iosId").value();
    edition.slots = readApp(casino.child("slots"));
    for (const auto& language : casino.child("Languages").children("Language"))
        edition.languages.push_back({language.child_value("languageCode"), language.child_value("languageDisplayName"),
            language.child("languageId").text().as_int(), splitList(language.child_value("languageLocale")),
            language.child_value("languageName")});
    return edition;
}
}

bool Config::load(Files& files, std::string_view server)
{
    const auto xml = files.read(Place::Package, CONFIG_FILE);
    if (!xml || !parse(*xml)) {
        configLog().error("Unable to load {file}", {{"file", CONFIG_FILE}});
        return false;
    }
    if (!server.empty()) {
        m_configurationRoot = asRoot(server);
        // `server` stands in for the social network, too.
        m_graphRoot.clear();
        m_portraitRoot.clear();
    }
    return true;
}

bool Config::parse(const std::string& xml)
{
    pugi::xml_document document;
    const auto root = document.load_buffer(xml.data(), xml.size()) ? document.child("cgp-config") : pugi::xml_node();
    const auto deployment = root.child("deployment");
    m_configurationRoot = deployment.attribute("configurationRoot").value();
    m_staticToken = deployment.attribute("staticToken").value();
    m_graphRoot = deployment.attribute("graph").value();
    m_portraitRoot = deployment.attribute("portraits").value();

    std::vector<EditionConfig> editions;
    for (const auto& casino : root.children("casino")) {
        editions.push_back(readEdition(casino, deployment));
        if (editions.back().id == m_app.edition)
            m_current = editions.size() - 1;
    }
    if (editions.empty())
        return false;
    m_editions = std::move(editions);
    return true;
}

const EditionConfig& Config::edition(std::string_view id) const
{
    for (const auto& edition : m_editions)
        if (edition.id == id)
            return edition;
    return m_editions.front();
}

bool Config::trustsPage(std::string_view host) const
{
    const auto& trusted = current().trustedPages;
    return !host.empty()
        && (host == hostOf(m_configurationRoot) || std::find(trusted.begin(), trusted.end(), host) != trusted.end());
}

void Config::readAssetVersion(const std::string& xml)
{
    pugi::xml_document document;
    if (!document.load_buffer(xml.data(), xml.size()))
        return configLog().error("Unable to read the asset version");
    if (const auto version = document.document_element().child(m_app.edition.c_str())) {
        m_assetVersion = version.child_value();
        configLog().debug("Setting asset version to: {v}", {{"v", m_assetVersion}});
    }
}
