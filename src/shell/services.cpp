#include "shell/services.h"

Services::Services(Platform& platform_, Stage& stage_, const ScreenForm& form, std::string_view language)
    : platform(platform_)
    , stage(stage_)
    , app{.form = form.form}
    , languages(app, language, config.current().languages)
    , assets(float(form.artScale))
    , artFiles(app, config, languages, assets)
{
    stage.setStageSize(form.stage);
    audio.setVolume(SoundGroup::FX, settings.number(Setting::VOLUME_FX, 100));
    audio.setVolume(SoundGroup::MUSIC, settings.number(Setting::VOLUME_MUSIC, 100));
}
