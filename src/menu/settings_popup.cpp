#include "menu/settings_popup.h"
#include "kit/setting_page.h"
#include "menu/art_names.h"
#include "menu/sound_page.h"
#include "menu/text_keys.h"
#include "platform/platform.h"
#include "services/rest/push_registration.h"
#include "services/settings.h"
#include "sound/sounds.h"

namespace {
using Page = SettingPage<int>;

std::unique_ptr<Page> notificationPage(Resources& resources)
{
    return Node::make<Page>(
        resources, SettingMessage::NOTIFICATIONS_SUBTITLE,
        std::vector<Page::Choice>{{Art::SETTINGS_NOTIFICATIONS_ON, SettingMessage::NOTIFICATIONS_NOTIFICATIONS, 1},
            {Art::OPTIONS_OFF, SettingMessage::TURN_OFF, 0}},
        [&resources](int value) {
            resources.settings.set(Setting::ALLOW_NOTIFICATIONS, value);
            resources.push.setOn(value > 0);
        },
        resources.settings.number(Setting::ALLOW_NOTIFICATIONS));
}

std::unique_ptr<Page> vibrationPage(Resources& resources)
{
    return Node::make<Page>(
        resources, SettingMessage::VIBRATION_SUBTITLE,
        std::vector<Page::Choice>{{Art::SETTINGS_VIBRATION_ON, SettingMessage::VIBRATION_VIBRATION, 1},
            {Art::OPTIONS_OFF, SettingMessage::TURN_OFF, 0}},
        [&resources](int value) { resources.settings.set(Setting::VIBRATION, value); },
        resources.settings.number(Setting::VIBRATION));
}
}

std::unique_ptr<TabbedPopup> settingsPopup(Resources& resources)
{
    const auto title = [&](std::string_view key) { return resources.texts.get(key); };
    std::vector<PopupTab> tabs{
        {title(SettingMessage::NOTIFICATIONS_TITLE), Art::SETTINGS_TAB_NOTIFICATIONS,
            [&resources] { return notificationPage(resources); }},
        {title(SettingMessage::SOUND_TITLE), Art::SETTINGS_TAB_SOUND, [&resources] { return Node::make<SoundPage>(resources); }},
    };
    if (resources.platform.device().canVibrate())
        tabs.push_back({title(SettingMessage::VIBRATION_TITLE), Art::SETTINGS_TAB_VIBRATION,
            [&resources] { return vibrationPage(resources); }});
    return Node::make<TabbedPopup>(resources, std::move(tabs), AppSound::TO_MENU);
}
