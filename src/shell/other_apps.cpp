#include "shell/other_apps.h"
#include "core/log.h"

namespace {
const Logger logger{"StageController"}; // the log has one name for the start, the main screen and these functions
}

void allowOtherApps(Device& device, const Config& config)
{
    for (const auto id : Edition::ALL) {
        const auto& edition = config.edition(id);
        for (const auto* app : {&edition.poker, &edition.slots})
            for (const auto* address : {&app->installedAndroid, &app->storeAndroid})
                if (const auto colon = address->find(':'); colon != address->npos)
                    device.allowScheme(address->substr(0, colon));
    }
}

void switchToApp(Device& device, const AppAddresses& app)
{
    if (device.openAddress(app.installedAndroid))
        return logger.info("app installed, switching to: {url}", {{"url", app.installedAndroid}});
    logger.info("app not installed");
    openInStore(device, app);
}

void openInStore(Device& device, const AppAddresses& app)
{
    logger.info("open app android store: {url}", {{"url", app.storeAndroid}});
    device.openAddress(app.storeAndroid);
}
