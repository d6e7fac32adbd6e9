#include "shell/services.h"
#include "account/practice_social.h"
#include "menu/sound_page.h"
#include "services/browser/facebook_web.h"
#include "services/browser/page_functions.h"

namespace {
int originOf(const HostPage* page)
{
    if (!page)
        return OriginId::ANDROID;
    // The portal may have the social network's functions, too.
    const bool isNetwork = page->has(std::string(PageCall::SOCIAL)) && !page->has(std::string(PageCall::PORTAL));
    return isNetwork ? OriginId::FACEBOOK : OriginId::DIRECT_PORTAL;
}
std::unique_ptr<SocialExtension> makeSocial(Platform& platform, JSBridge& bridge, const Config& config)
{
    if (bridge.isAvailable())
        return std::make_unique<FacebookWeb>(bridge, platform.loop(), platform.http(), config);
    return std::make_unique<PracticeSocial>(platform.loop(), platform.device(), platform.files());
}
}

Services::Services(Platform& platform_, Stage& stage_, const ScreenForm& form, std::string_view language)
    : platform(platform_)
    , stage(stage_)
    , app{.form = form.form, .originId = originOf(platform.hostPage())}
    , languages(app, language, config.current().languages)
    , social(makeSocial(platform, bridge, config))
    , assets(float(form.artScale))
    , artFiles(app, config, languages, assets)
{
    stage.setStageSize(form.stage);
    setVolumes();
}

void Services::setVolumes()
{
    for (const auto& volume : VOLUMES)
        audio.setVolume(volume.group, settings.number(volume.key));
}
