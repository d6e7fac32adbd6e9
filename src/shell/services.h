#pragma once
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "assets/skin.h"
#include "core/consoles.h"
#include "core/resources.h"
#include "core/texts.h"
#include "display/fonts.h"
#include "display/stage.h"
#include "kit/keys.h"
#include "kit/popup_queue.h"
#include "kit/screens.h"
#include "kit/windows.h"
#include "link/connection_commands.h"
#include "link/connection_flow.h"
#include "platform/platform.h"
#include "popups/reconnect_dialog.h"
#include "services/activation.h"
#include "services/analytics/client_actions.h"
#include "services/browser/js_bridge.h"
#include "services/launch_request.h"
#include "services/rest/push_registration.h"
#include "services/rest/rest_values.h"
#include "shell/game_modules.h"
#include "shell/late_files.h"
#include "shell/screen_form.h"
#include "sound/audio_manager.h"
#include "store/purchase/casino_store_manager.h"
#include "store/purchase/practice_billing.h"

// Everything that lives as long as the app. Each member stands below those that it needs.
struct Services {
    Services(Platform& platform, Stage& stage, const ScreenForm& form, std::string_view language);
    void setVolumes(); // to those of the settings

    Platform& platform;
    Stage& stage;
    AppInfo app;
    Consoles consoles;
    Console& console = consoles.get("System");
    Settings settings{platform.files(), app, console};
    Config config{app};
    // False: the package is broken, and the app cannot start.
    const bool isComplete = config.load(platform.files(), platform.device().launchParameter("server").value_or(""));
    Languages languages;
    Texts texts;
    RestClient rest{platform.http(), platform.loop().clock()};
    Identity identity{settings, app, platform.device(), platform.files()};
    ClientActions actions{rest, app};
    PushRegistration push{platform.device(), platform.loop(), rest, app, config};
    JSBridge bridge{platform.hostPage(), platform.loop()};
    const std::unique_ptr<SocialExtension> social; // that of the page, or one for practice
    Activation activation{platform.window()};

    Workers workers{platform.loop(), platform.threads()};
    Fonts fonts{platform.files(), platform.font()};
    AssetStore assets;
    ArtFiles artFiles;
    AssetSource source{{platform.files(), platform.http(), workers}, assets, app.version};
    AudioManager audio{platform.sound(), platform.loop()};
    AssetLoader loader{assets, source, audio, stage.renderer(), platform.loop(), app, config};
    Skin skin{assets, SKIN_FILE, app};

    ClientLink link{platform.loop(), platform.network()};
    HealthMonitor healthMonitor{link, platform.loop(), app, activation};

    Screens screens;
    // These layers lie on each other in this order, all above the screens.
    Windows& windows = stage.add<Windows>();
    Windows& entrance = stage.add<Windows>(); // the screens of the login, which belong to no player
    PopupQueue& popups = stage.add<PopupQueue>();
    Node& effects = stage.add<Node>();
    Windows& dialogs = stage.add<Windows>(); // those of the device's shop, which belong to no player either
    Keys keys{stage, app};

    Resources resources{platform, app, console, settings, config, languages, texts, rest, identity, actions, push, bridge,
        *social, activation, stage, fonts, assets, loader, artFiles, skin, audio, link.model, link.transactionHandler, screens,
        windows, popups, keys, effects};

    LateFiles lateFiles{resources};
    ReconnectDialog prompt{resources};
    PageLogin pageLogin{bridge, *social, identity};
    ConnectionFlow connectionFlow{{platform.loop(), rest, identity, settings, activation, link, healthMonitor, prompt,
        {analyticsData(app, platform.device()), std::string(countryOf(platform.device().locale())), languages.current()},
        bridge.isAvailable() ? &pageLogin : nullptr}};

    PracticeBilling billing{resources, dialogs};
    CasinoStoreManager purchases{resources, billing};

    ConnectionCommands commands{console, platform.device(), rest, link, healthMonitor, app};
    GameKinds games;
    LaunchRequest launched{platform.device()}; // each request is removed when it has been carried out

    static constexpr auto SKIN_FILE = "skin_assets_config";
};
