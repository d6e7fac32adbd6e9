#include "popups/theme_popup.h"
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "kit/pictures.h"
#include "popups/art_names.h"
#include "sound/sounds.h"

// The notification of a free choice is redeemed in the game options, with the theme that the player chooses there.
ThemePopup::ThemePopup(Resources& resources, NoticeText text, int theme, std::string notification)
    : RewardPopup(resources, std::move(text),
        theme == OF_HIS_CHOICE ? std::vector<std::string>() : std::vector{std::move(notification)}, theme,
        AppSound::NEW_SKIN_UNLOCK)
    , m_theme(theme)
{
}

void ThemePopup::build()
{
    RewardPopup::build();
    if (m_theme == OF_HIS_CHOICE) {
        addPicture(picture(m_resources, Art::POPUP_LEVEL_THEMEUNLOCK));
        return;
    }
    const auto file = m_resources.artFiles.themePicture(m_theme);
    if (m_resources.assets.findTexture(file.name))
        return addThemePicture();
    makeRoom(m_resources.pick(280.f, 336.f, 168.f));
    m_resources.loader.loadLater({.images = {file}}, lifetime(), [this] { addThemePicture(); });
}

void ThemePopup::addThemePicture()
{
    const auto texture = m_resources.assets.findTexture(m_resources.artFiles.themePicture(m_theme).name);
    auto both = make<Control>(); // as large as the theme's picture, which stands in the middle
    const auto& theme = both->add<Image>(texture);
    both->setSize(theme.width(), theme.height());
    auto& badge = both->add(picture(m_resources, Art::POPUP_LEVEL_THEMEUNLOCK));
    badge.setSmooth();
    badge.setScale(m_resources.pick(98.f, 118.f, 50.f) / badge.height());
    badge.setPosition(-badge.width() / 2, theme.height() - badge.height());
    addPicture(std::move(both));
}
