#include "controls/slider.h"
#include "menu/art_names.h"
#include "menu/settings_popup.h"
#include "menu/sound_page.h"
#include "menu/text_keys.h"
#include "services/rest/push_registration.h"
#include "sound/audio_manager.h"
#include "testing/game_app.h"

namespace {
struct SettingsScreen : GameApp {
    void show(std::string_view tab)
    {
        popup.close();
        popup = windows.open(settingsPopup(resources));
        for (int i = 0; !person.find(texts.get(tab)); ++i) // the popup has the title of its tab
            popup->select(i);
        platform->pass(500); // as long as the pages slide
    }
    Slider& slider(std::string_view key) // the one beside this text
    {
        const auto& label = *person.find(texts.get(key));
        for (auto* slider : allOf<Slider>(*popup))
            if (slider->y() == label.parent()->y())
                return *slider;
        throw std::runtime_error("there is no slider");
    }
    static Point at(const Slider& slider, int value) // where the thumb stands for this value
    {
        return slider.toStage({slider.width() * float(value) / Slider::END, slider.height() / 2});
    }
    int saved(const SettingKey& key) { return resources.settings.number({key.name, key.scope, -1}); }

    Opened<TabbedPopup> popup;
};
}

TEST_CASE_FIXTURE(SettingsScreen, "menu: the volume follows the finger, and is kept where the finger lets go")
{
    show(SettingMessage::SOUND_TITLE);
    auto& effects = slider(SettingMessage::SOUND_FX);
    CHECK(effects.value() == 100);
    const auto sound = resources.audio.play(AppSound::CLICK, 1000);
    const auto file = [&] { return platform->files().read(Place::Storage, "Data/data.txt").value_or(""); };
    const auto before = file();
    platform->press(at(effects, 100));
    for (const int percent : {80, 30}) {
        platform->moveTo(at(effects, percent));
        frames(1);
        CHECK(sound->globalTransform().volume == doctest::Approx(percent / 100.0));
        CHECK(file() == before);
    }
    platform->release(at(effects, 30));
    CHECK(saved(Setting::VOLUME_FX) == 30);
    CHECK(saved(Setting::VOLUME_MUSIC) == -1);

    platform->press(at(effects, 30));
    platform->moveTo(at(effects, 0));
    platform->back(); // with the finger on it
    frames(1);
    CHECK(!popup);
    CHECK(saved(Setting::VOLUME_FX) == 0);
    show(SettingMessage::SOUND_TITLE);
    CHECK(slider(SettingMessage::SOUND_FX).value() == 0);
}

TEST_CASE_FIXTURE(SettingsScreen, "menu: notifications and vibration are switched at once, the latter for each player")
{
    auto& pushes = platform->device().pushes;
    resources.push.setOn(true);
    resources.settings.setPlayer(1);
    const auto turnOff = [&](std::string_view tab) {
        show(tab);
        person.press(texts.get(SettingMessage::TURN_OFF));
    };
    turnOff(SettingMessage::NOTIFICATIONS_TITLE);
    CHECK(pushes.sender.empty());
    CHECK(saved(Setting::ALLOW_NOTIFICATIONS) == 0);
    person.press(texts.get(SettingMessage::NOTIFICATIONS_NOTIFICATIONS));
    CHECK(pushes.sender == resources.config.current().pushSenderId);
    CHECK(saved(Setting::ALLOW_NOTIFICATIONS) == 1);

    turnOff(SettingMessage::VIBRATION_TITLE);
    CHECK(saved(Setting::VIBRATION) == 0);
    resources.settings.setPlayer(2);
    CHECK(saved(Setting::VIBRATION) == -1);
    CHECK(saved(Setting::ALLOW_NOTIFICATIONS) == 1);
}
