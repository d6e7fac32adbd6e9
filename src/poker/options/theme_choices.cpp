#include "poker/options/theme_choices.h"
#include "assets/asset_store.h"
#include "kit/text_keys.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"
#include <algorithm>

TextValues ThemeChoices::Theme::nameValue() const
{
    return {{std::string(Placeholder::GAME_NAME), name}};
}

ThemeChoices::ThemeChoices(const Resources& resources, const TableFiles& files)
    : m_resources(resources)
    , m_files(files)
{
    const auto& texts = resources.texts;
    m_all = {{TableTheme::CASINO, texts.get(CasinoMessage::name(resources.app.edition))},
        {TableTheme::CLASSIC, texts.get(GameOptionMessage::SKIN_CLASSIC)}};
    for (const auto& skin : resources.model.player.vpSkinsList)
        m_all.push_back({skin.id, texts.get(skin.title), skin.message});
    const auto place = [this](const Theme& theme) { return std::pair(!isOwned(theme.id), theme.id); };
    std::sort(m_all.begin(), m_all.end(), [&](const Theme& a, const Theme& b) { return place(a) < place(b); });
}

int ThemeChoices::indexOf(int id) const
{
    const auto found = std::find_if(m_all.begin(), m_all.end(), [id](const Theme& theme) { return theme.id == id; });
    return found == m_all.end() ? -1 : int(found - m_all.begin());
}

bool ThemeChoices::isOwned(int id) const
{
    const auto& owned = m_resources.model.player.vpSkins();
    return std::find(owned.begin(), owned.end(), id) != owned.end();
}

bool ThemeChoices::hasLocked() const
{
    const auto& offered = m_resources.model.player.vpSkinsList;
    return std::any_of(offered.begin(), offered.end(), [this](const VPSkin& skin) { return !isOwned(skin.id); });
}

std::int64_t ThemeChoices::unlocks() const
{
    std::int64_t count = 0;
    for (const auto* notification : m_resources.model.notifications.openRewards())
        count += std::max(0, notification->reward()->vpSkinUnlockAnyCount);
    return count;
}

std::string ThemeChoices::giftNotification() const
{
    for (const auto* notification : m_resources.model.notifications.openRewards())
        if (notification->reward()->vpSkinUnlockAnyCount > 0)
            return notification->id;
    return {};
}

// A game brings a theme at every 10th of its levels, and above level 50 only at every 25th.
int ThemeChoices::nextUnlockLevel() const
{
    constexpr int Often = 10, Seldom = 25, SeldomFrom = 50;
    int level = 0;
    for (const auto* game : m_resources.model.catalogue.byType(GameType::VideoPoker))
        if (game->playerContext)
            level = std::max(level, game->playerContext->gameLevel);
    const int step = level < SeldomFrom ? Often : Seldom;
    return level / step * step + step;
}

TexturePtr ThemeChoices::picture(int id) const
{
    const auto& art = m_resources.assets;
    if (id == TableTheme::CASINO)
        return art.texture(TableArt::OPTIONS_SKIN_CASINO);
    if (id == TableTheme::CLASSIC)
        return art.texture(TableArt::OPTIONS_SKIN_CLASSIC);
    return art.texture(m_files.themePicture(id));
}

TexturePtr ThemeChoices::lockedPicture(int id) const
{
    return TableTheme::isFromServer(id) ? m_resources.assets.findTexture(m_files.lockedThemePicture(id)) : nullptr;
}
