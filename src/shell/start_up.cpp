#include "shell/start_up.h"
#include "kit/addresses.h"
#include "kit/text_keys.h"
#include "menu/text_keys.h"
#include "popups/text_keys.h"
#include "services/rest/text_service.h"

namespace {
// The player sees one of these codes when the game does not start.
constexpr auto IN_MAINTENANCE = "100", NO_CONFIGURATION = "101", NO_ART_OR_TEXTS = "102";
}

StartUp::StartUp(Services& services, std::function<void()> done)
    : m_services(services)
    , m_done(std::move(done))
    , m_remote(services.platform.http(), services.config, services.app, services.platform.loop().clock())
    , m_splash(services.stage.add<Splash>(services.resources))
{
    readPackagedTexts(services.platform.files(), services.languages, services.texts);
    loadPackagedArt();
    fetchConfiguration();
    constexpr double Patience = 15; // seconds, without those in the background
    services.stage.motion().after(
        Patience, m_splash.lifetime(), [this] { m_splash.explain(m_services.texts.get(PopupMessage::WEAK_CONNECTION)); });
}

void StartUp::loadPackagedArt()
{
    // The sounds load last, and until then playing one is no fault.
    for (const auto& sound : appSounds(m_services.app.edition))
        m_services.audio.announce(sound.name);
    const auto loaded = [this] {
        m_hasPackagedArt = true;
        checkService();
    };
    const auto* language = m_services.languages.find(m_services.languages.current());
    m_services.loader.load(
        m_services.lateFiles.packaged(), m_lifetime, [this, loaded, name = language ? language->displayName : ""](bool) {
            m_services.lateFiles.whenWritable(name, loaded); // the name of a language needs the same font as its texts
        });
}

void StartUp::fetchConfiguration()
{
    m_hasAnswer = m_hasTexts = false;
    const auto answered = [this] {
        m_hasAnswer = true;
        checkService();
    };
    m_remote.fetchConfiguration(m_lifetime, [this, answered](std::optional<RemoteConfiguration> configuration) {
        m_configuration = std::move(configuration);
        if (!m_configuration || maintenanceText())
            return answered();
        // While the service is down, its address may be missing. Texts then come from that of an earlier answer, or not at all.
        if (!m_configuration->settings)
            return fetchTexts(answered);
        m_configuration->settings->applyTo(m_services.config.current());
        const auto oneOfTwo = [answered, left = std::make_shared<int>(2)] {
            if (--*left == 0)
                answered();
        };
        m_remote.fetchAssetVersion(m_lifetime, oneOfTwo);
        fetchTexts(oneOfTwo);
    });
}

void StartUp::checkService()
{
    if (!m_hasPackagedArt || !m_hasAnswer)
        return;
    if (!m_configuration)
        return stop(NO_CONFIGURATION);
    if (auto text = maintenanceText()) {
        m_log.info("Maintenance: {code}", {{"code", IN_MAINTENANCE}});
        return stop(std::move(*text), [this] { fetchConfiguration(); });
    }
    if (!m_hasTexts)
        return stop(NO_ART_OR_TEXTS);
    if (m_configuration->requiresUpgrade(m_services.app.version)) // before the art, which may suit only the new version
        return askForUpgrade();
    loadRemoteArt();
}

// Returns what the service says of its maintenance. If it says nothing, the game starts, since nobody could tell
// the player why he has to wait.
std::optional<MaintenanceText> StartUp::maintenanceText() const
{
    const auto& health = *m_configuration->health; // a configuration without it counts as none
    const auto own = [&](const auto& texts) { return RemoteConfiguration::textIn(m_services.languages.current(), texts); };
    MaintenanceText text{own(health.message), own(health.text), own(health.button), IN_MAINTENANCE};
    const bool isSilent = text.title.empty() && text.text.empty() && text.button.empty();
    return health.available || isSilent ? std::nullopt : std::optional(std::move(text));
}

// In a page the packaged art is downloaded as well, so some of it may be missing, too.
void StartUp::loadRemoteArt()
{
    m_services.loader.load(m_services.lateFiles.neededBeforeLogin(), m_lifetime, [this](bool isComplete) {
        if (isComplete)
            finish();
        else
            stop(NO_ART_OR_TEXTS);
    });
}

void StartUp::fetchTexts(std::function<void()> done)
{
    const auto& edition = m_services.config.current();
    m_services.rest.setServer(edition.restScheme, edition.restHost, edition.restPort, m_services.config.staticToken());
    loadTexts(m_services.rest, m_services.app, m_services.languages, m_services.texts, m_lifetime,
        [this, done = std::move(done)](bool success) {
            m_hasTexts = success;
            done();
        });
}

void StartUp::finish()
{
    // Colours that the service's texts ask for by these names
    m_services.texts.setFormat("VTCPromoHighlight", 0xFFFFFF);
    m_services.texts.setFormat("VTCPromoBase", m_services.skin.colour("PopupHighlight"));
    m_services.texts.setFormat("DefaultFormat", std::nullopt);
    m_log.info("completeInit");
    if (m_maintenance)
        m_maintenance->remove();
    m_services.stage.dissolve();
    m_splash.remove();
    m_services.lateFiles.load();
    m_done();
}

// These texts stand here because they are needed when the service's texts cannot be loaded.
void StartUp::stop(std::string_view code)
{
    m_log.info("the game cannot start, and shows code {code}", {{"code", code}});
    const std::string casino = m_services.app.edition == Edition::KVB ? "Kivo Bay" : "Vanto Casino";
    stop({"UNDER MAINTENANCE",
             casino
                 + " is completing some necessary maintenance to improve your gaming experience. THANK YOU FOR YOUR PATIENCE, "
                   "and please check back shortly.",
             "RETRY", std::string(code)},
        [this] { fetchConfiguration(); });
}

void StartUp::stop(MaintenanceText text, std::function<void()> action)
{
    m_services.stage.dissolve();
    m_splash.setVisible(false);
    if (m_maintenance)
        m_maintenance->remove();
    m_maintenance = &m_services.stage.add<MaintenanceScreen>(m_services.resources, std::move(text), std::move(action));
}

void StartUp::askForUpgrade()
{
    m_log.info("App requires upgrade!");
    const auto& texts = m_services.texts;
    stop({texts.get(PopupMessage::NEWVERSION_TITLE), texts.get(PopupMessage::NEWVERSION_TEXT),
             texts.get(GeneralUIMessage::BUTTON_OK),
             texts.get(ContactUsMessage::VERSION, {{std::string(Placeholder::APP_VERSION_NUMBER), m_services.app.version}})},
        [this] {
            if (!m_services.platform.device().loadAnew())
                openAddress(m_services.resources, m_services.config.current().poker.storeAndroid);
            m_maintenance->setBusy(false); // the player may come back without the new version
        });
}
