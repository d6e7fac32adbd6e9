#include "assets/art_files.h"
#include "assets/asset_store.h"
#include "core/addresses.h"
#include "core/secrets.h"
#include "services/config.h"
#include <fmt/format.h>

int ArtFiles::scale() const
{
    return int(m_store.artScale());
}

std::string ArtFiles::named(std::string_view start, int id) const
{
    return fmt::format("{}{}{}", start, id, m_languages.artSuffix());
}

ImageFile ArtFiles::tableIcon(int game) const
{
    const auto name = named("video_poker_icon_", game);
    return {.name = name, .url = remoteFolder() + name + ".png", .changesWithVersion = true};
}

ImageFile ArtFiles::themePicture(int theme) const
{
    const auto name = fmt::format("popup_skin_{}{}", theme, m_languages.themeArtSuffix());
    const auto folder
        = fmt::format("{}video-poker/{}/{}/x{}/", remoteArtRoot(m_config), m_app.edition, layoutName(m_app.form), scale());
    return {.name = name, .url = folder + name + ".png", .changesWithVersion = true};
}

ImageFile ArtFiles::portrait(const std::string& account) const
{
    hideFromLog(account); // addresses are logged, and this one tells who the player's friends are
    const auto id = percentEncoded(account);
    return {"portrait_" + account, fmt::format("{}v2.3/{}/picture/{}.jpg?type=large", m_config.portraitRoot(), id, id)};
}

ImageFile ArtFiles::slotsLogo(int game) const
{
    // Only this edition has the logos in several languages.
    const auto suffix = m_app.edition == Edition::KVB ? m_languages.artSuffix() : "";
    return {fmt::format("loadedGameIcon_{}", game),
        fmt::format("{}Social/games/{}/images/logo{}.png", m_config.current().baseUrl, game, suffix)};
}

std::string ArtFiles::atlas(std::string_view owner, std::string_view name) const
{
    return fmt::format("{}_{}_x{}_{}", owner, layoutName(m_app.form), scale(), name);
}

std::string ArtFiles::remoteFolder() const
{
    return fmt::format("{}shared/{}/{}/x{}/", remoteArtRoot(m_config), m_app.edition, layoutName(m_app.form), scale());
}

// art/packages.tsv says which textures lie in the atlas of each number.
std::vector<AtlasFile> ArtFiles::packagedAtlases() const
{
    std::vector<AtlasFile> files;
    for (const char* name : {"0", "2", "4-0", "5", "6"})
        files.push_back({atlas(m_app.edition, name)});
    // The larger art of a tablet does not fit into one atlas.
    if (scale() > 1 && m_app.form == FormFactor::Tablet)
        files.push_back({atlas(m_app.edition, "4-1")});
    return files;
}

std::vector<AtlasFile> ArtFiles::packagedAnimations() const
{
    std::vector<AtlasFile> files;
    const int parts = scale() == 1 ? 1 : m_app.form == FormFactor::Tablet ? 4 : 3; // each atlas holds a part of the animation
    for (int part = 0; part < parts; ++part)
        files.push_back({atlas(m_app.edition, fmt::format("loading_animation_{}", part))});
    for (const char* name : {"xpglow_animation", "xpsparkle_animation", "spinner_animation"})
        files.push_back({atlas("shared", name)});
    if (m_app.edition != Edition::KVB) // the art of KVB has no such atlas
        files.push_back({atlas(m_app.edition, "playercard_animation")});
    return files;
}

std::vector<AtlasFile> ArtFiles::remoteAtlases() const
{
    const auto file = [this](std::string_view name) {
        return AtlasFile{atlas(m_app.edition, name) + std::string(m_languages.artSuffix()), remoteFolder()};
    };
    std::vector<AtlasFile> files{file("1-0"), file("3")};
    // As in packagedAtlases(), the larger art of a tablet needs one atlas more.
    if (scale() > 1 && m_app.form == FormFactor::Tablet)
        files.push_back(file("1-1"));
    return files;
}
