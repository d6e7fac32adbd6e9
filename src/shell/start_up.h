#pragma once
#include "services/rest/remote_configuration.h"
#include "shell/maintenance_screen.h"
#include "shell/services.h"
#include "shell/splash.h"

// From the splash until art and texts are there and somebody can log in. Whatever keeps the game from starting is shown
// with a code, and with a button that tries again.
class StartUp final {
public:
    StartUp(Services& services, std::function<void()> done);

private:
    void loadPackagedArt();
    void fetchConfiguration();
    void checkService(); // once both are in
    std::optional<MaintenanceText> notice() const;
    void loadRemoteArt(int attempt = 0);
    void fetchTexts(std::function<void()> done);
    void finish();

    void stop(std::string_view code); // with the usual texts
    void stop(MaintenanceText text, std::function<void()> action);
    void askForUpgrade();

    Logger m_log{"StageController"};
    Lifetime m_lifetime;
    Services& m_services;
    std::function<void()> m_done;
    RemoteFiles m_remote;
    Timer m_pause; // before the art is asked for again

    Splash& m_splash;
    MaintenanceScreen* m_maintenance = nullptr;
    bool m_hasPackagedArt = false, m_hasAnswer = false, m_hasTexts = false;
    std::optional<RemoteConfiguration> m_configuration;
};
