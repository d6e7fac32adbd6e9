#include "poker/table_files.h"
#include "poker/table_art_names.h"
#include "poker/table_sounds.h"
#include <fmt/format.h>

TableFiles::Look TableFiles::wanted() const
{
    const int theme = m_settings.number(Setting::POKER_SKIN_ID);
    const bool isOffered = !TableTheme::isFromServer(theme) || m_player.offeredVpSkin(theme);
    return {isOffered ? theme : TableTheme::CASINO, int(m_store.artScale())};
}

std::string TableFiles::remoteFolder() const
{
    return fmt::format("{}{}/{}/x{}/", root(), m_app.edition, layoutName(m_app.form), m_look.scale);
}

// The table's art lies in atlases 0 to 5. Each theme has its own atlas 1, with the felt and the backs of the cards. The classic
// theme also has its own atlas 0, and does without 3. Atlas 5 exists in several languages.
std::vector<AtlasFile> TableFiles::atlases() const
{
    const auto id = theme();
    const auto middle = fmt::format("_poker_{}_x{}_", layoutName(m_app.form), m_look.scale);
    const auto suffix = std::string(m_languages.themeArtSuffix());
    std::vector<AtlasFile> files;
    const auto add = [&](const std::string& owner, const std::string& name) {
        files.push_back({owner + middle + name, remoteFolder()});
    };
    if (id == TableTheme::CLASSIC) {
        const auto shared = fmt::format("{}shared/{}/x{}/", root(), layoutName(m_app.form), m_look.scale);
        for (const char* name : {"0", "1"})
            files.push_back({std::to_string(id) + middle + name, shared});
        add(m_app.edition, "2");
        add(m_app.edition, "4");
    } else {
        for (const char* name : {"0", "1", "2", "3", "4"})
            if (id == TableTheme::CASINO || *name != '1')
                add(m_app.edition, name);
    }
    add(m_app.edition, "5-0" + suffix);
    if (m_look.scale > 1 && m_app.form == FormFactor::Tablet) // only there, atlas 5 needs a second picture
        add(m_app.edition, "5-1" + suffix);
    if (isFromServer())
        add(fmt::format("{}_{}", m_app.edition, id), "1" + suffix);
    return files;
}

std::vector<AtlasFile> TableFiles::animation(std::string_view owner, std::string_view name, int largeAtlases) const
{
    std::vector<AtlasFile> files;
    const int atlases = m_look.scale > 1 ? largeAtlases : 1; // small art fits in one
    for (int number = 0; number < atlases; ++number)
        files.push_back(
            {fmt::format("{}_poker_{}_x{}_{}_{}", owner, layoutName(m_app.form), m_look.scale, name, number), root()});
    return files;
}

std::vector<AtlasFile> TableFiles::cardAnimation() const
{
    if (theme() == TableTheme::CLASSIC)
        return {};
    return animation(isFromServer() ? "shared" : m_app.edition, "card_animation", 3);
}

std::vector<AtlasFile> TableFiles::pillAnimation() const
{
    return animation("shared", "pill_animation", 4);
}

std::vector<std::string> TableFiles::requiredTextures() const
{
    using namespace TableArt;
    // The first theme that the server offers. Its picture stands for atlas 5.
    constexpr int FirstOffered = TableTheme::CLASSIC + 1;
    return {cardBack(), themePicture(FirstOffered), std::string(GAME_BACKGROUND), std::string(CARD_FRONT),
        std::string(SUIT_SPADE_LARGE), std::string(BACKGROUND_HELD), std::string(OPTIONS_SKINLOCKED)};
}

ImageFile TableFiles::wildLabel() const
{
    const auto name = "wild_label" + std::string(m_languages.artSuffix());
    return {.name = name, .url = remoteFolder() + name + ".png", .changesWithVersion = true};
}

std::string TableFiles::cardBack() const
{
    return "card_back" + std::string(isFromServer() ? m_languages.themeArtSuffix() : "");
}

std::string TableFiles::themePicture(int id) const
{
    return fmt::format("options_skin_{}{}", id, m_languages.themeArtSuffix());
}

std::string TableFiles::lockedThemePicture(int id) const
{
    return fmt::format("options_skin_{}_locked{}", id, m_languages.themeArtSuffix());
}

// They come one after the other, so those of the first hand are listed first: on a slow line, the last ones take seconds.
std::vector<SoundFile> TableFiles::sounds() const
{
    using namespace TableSound;
    const bool isClassic = theme() == TableTheme::CLASSIC;
    const std::string own = m_app.edition + "/", shared = "shared/", classic = "classic/";
    const auto usual = isClassic ? classic : own, cardBacks = isFromServer() ? own + "themed/" : own;
    std::vector<SoundFile> files;
    const auto add = [&](std::string_view name, const std::string& folder, std::string_view group = SoundGroup::FX) {
        files.push_back({std::string(name), group, folder});
    };
    for (const auto name : {DEAL, CHANGE_BET, CHANGE_SPEED, HOLD, PLAY_AGAIN_TURBO})
        add(name, usual);
    for (int number = 1; number <= 5; ++number)
        add(halfTurn(number), shared);
    for (const auto name : {CANCEL_HOLD, DRAW})
        add(name, isClassic ? classic : "notclassic/");
    for (int number = 1; number <= 5; ++number)
        add(fullTurn(number), shared);
    for (const auto name : {PLAY_AGAIN, WIN_ON_DEAL, WIN_ROLLUP})
        add(name, own);
    for (const auto name : {WIN_INTRO, WIN_END, CARDS_SLIDE_UP, CARDS_SLIDE_DOWN})
        add(name, shared);
    add(CARD_BACK, cardBacks);
    for (int number = 1; number <= 15; ++number)
        add(winSound(number), usual);
    for (const auto name :
        {DOUBLE_UP_BIG_WIN, DOUBLE_UP_CARD_SELECT, DOUBLE_UP_LOSE, DOUBLE_UP_WIN_1, DOUBLE_UP_WIN_2, DOUBLE_UP_WIN_3})
        add(name, own);
    add(DOUBLE_UP_CARD_BACK, cardBacks);
    add(DOUBLE_UP_MUSIC, isFromServer() ? fmt::format("{}{}/sound/{}_{}/", root(), m_app.edition, m_app.edition, theme()) : usual,
        SoundGroup::MUSIC);
    return files;
}
