#pragma once
#include "services/rest/remote_configuration.h"
#include "shell/maintenance_screen.h"
#include "shell/services.h"
#include "shell/splash.h"

// Starts the game, from the splash until art and texts are there and the player can log in. If something keeps the
// game from starting, the player sees a code for it, and a button that tries again.
class StartUp final {
public:
    StartUp(Services& services, std::function<void()> done);

private:
    void loadPackagedArt();
    void fetchConfiguration();
    void checkService(); // goes on once the packaged art and an answer about the configuration are there
    std::optional<MaintenanceText> maintenanceText() const;
    void loadRemoteArt();
    void fetchTexts(std::function<void()> done);
    void finish();

    void stop(std::string_view code); // shows the usual texts
    void stop(MaintenanceText text, std::function<void()> action);
    void askForUpgrade();

    Logger m_log{"StageController"};
    Lifetime m_lifetime;
    Services& m_services;
    std::function<void()> m_done;
    RemoteFiles m_remote;

    Splash& m_splash;
    MaintenanceScreen* m_maintenance = nullptr;
    bool m_hasPackagedArt = false, m_hasAnswer = false, m_hasTexts = false;
    std::optional<RemoteConfiguration> m_configuration;
};
