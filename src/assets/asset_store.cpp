#include "assets/asset_store.h"
#include "core/text.h"
#include "display/sheet.h"

namespace {
// Not every edition has the pictures on the left. Those on the right stand in for them.
constexpr std::pair<std::string_view, std::string_view> STAND_INS[]{{"fb_invite_frame", "fb_player_frame"},
    {"harvest_meter", "generic_btn_enabled"}, {"lobby_crown", "level_meter_crown"}, {"lobby_star", "level_meter_star"},
    {"nav_button_rollover", "nav_button"}, {"ok_btn", "generic_btn_enabled"}, {"player_levelup_texture", "popup_speckle"},
    {"playercard_meter_game", "playercard_meter"}, {"playercard_meter_player", "playercard_meter"},
    {"store_coin_2", "store_coin_1"}};
}

AssetStore::AssetStore(float artScale)
    : m_artScale(artScale)
    , m_invisible(makeTexture(Bitmap{1, 1, {0, 0, 0, 0}}, 1.f / 16)) // 16 stage pixels wide, so that few copies fill a screen
{
}

std::shared_ptr<Sheet> AssetStore::makeSheet(DecodedPicture picture)
{
    const auto drawAgain = [file = picture.file] { return decodePicture(*file).value_or(Bitmap{}); };
    return m_newSheets.emplace_back(std::make_shared<Sheet>(std::move(picture.bitmap), drawAgain));
}

TexturePtr AssetStore::texture(std::string_view name) const
{
    if (auto found = findTexture(name))
        return found;
    for (const auto& [missing, other] : STAND_INS)
        if (missing == name)
            return texture(other);
    if (m_reported.emplace(name).second)
        m_log.warn("Texture not found: {name}", {{"name", name}});
    return m_invisible;
}

TexturePtr AssetStore::findTexture(std::string_view name) const
{
    return findChangeable(name);
}

std::string AssetStore::absentTexture(const AssetList& list) const
{
    const auto isMissing = [&](const std::string& texture) {
        return std::none_of(list.atlases.begin(), list.atlases.end(), [&](const AtlasFile& file) {
            return std::any_of(m_atlases.begin(), m_atlases.end(),
                [&](const Atlas& atlas) { return atlas.name == file.name && atlas.textures.contains(texture); });
        });
    };
    const auto missing = std::find_if(list.textures.begin(), list.textures.end(), isMissing);
    return missing == list.textures.end() ? "" : *missing;
}

std::shared_ptr<Texture> AssetStore::findChangeable(std::string_view name) const
{
    for (auto atlas = m_atlases.rbegin(); atlas != m_atlases.rend(); ++atlas)
        if (const auto found = atlas->textures.find(name); found != atlas->textures.end())
            return found->second;
    const auto picture = m_pictures.find(name);
    return picture == m_pictures.end() ? nullptr : picture->second;
}

template <class Pointer> Pointer AssetStore::find(std::string_view name) const
{
    const auto found = m_assets.find(name);
    const auto* asset = found == m_assets.end() ? nullptr : std::get_if<Pointer>(&found->second);
    return asset ? *asset : nullptr;
}
SoundPtr AssetStore::sound(std::string_view name) const
{
    return find<SoundPtr>(name);
}
XmlPtr AssetStore::xml(std::string_view name) const
{
    return find<XmlPtr>(name);
}
FontPtr AssetStore::font(std::string_view name) const
{
    return find<FontPtr>(name);
}
JsonPtr AssetStore::json(std::string_view name) const
{
    return find<JsonPtr>(name);
}
ArchivePtr AssetStore::archive(std::string_view name) const
{
    return find<ArchivePtr>(name);
}

bool AssetStore::holds(std::string_view name) const
{
    return m_assets.find(name) != m_assets.end() || findTexture(name);
}

std::vector<TexturePtr> AssetStore::textures(std::string_view prefix) const
{
    std::map<std::string, TexturePtr> inOrder;
    for (const auto& atlas : m_atlases)
        for (auto found = atlas.textures.lower_bound(prefix); found != atlas.textures.end() && found->first.starts_with(prefix);
             ++found)
            inOrder[lowerCase(found->first)] = found->second;
    std::vector<TexturePtr> result;
    for (auto& [name, texture] : inOrder)
        result.push_back(std::move(texture));
    return result;
}

bool AssetStore::put(Textures& textures, const std::string& name, Texture texture)
{
    auto shown = findChangeable(name);
    const bool isSharper = shown && shown->scale < texture.scale;
    if (!isSharper) // else the texture itself changes, for all nodes that show it
        shown = std::make_shared<Texture>();
    *shown = std::move(texture);
    textures[name] = std::move(shown);
    return isSharper;
}

bool AssetStore::add(const std::string& name, Asset asset, std::optional<float> scale)
{
    if (auto* atlas = std::get_if<DecodedAtlas>(&asset))
        return addAtlas(name, std::move(*atlas), scale);
    if (auto* picture = std::get_if<DecodedPicture>(&asset)) {
        const Rectangle whole{0, 0, static_cast<float>(picture->bitmap.width), static_cast<float>(picture->bitmap.height)};
        return put(m_pictures, name, *makeTexture(makeSheet(std::move(*picture)), whole, scale.value_or(m_artScale)));
    }
    m_assets[name] = std::move(asset);
    return false;
}

bool AssetStore::addAtlas(const std::string& name, DecodedAtlas loaded, std::optional<float> scale)
{
    removeAtlas(name); // art with more pixels comes in an atlas of another name, so put() still finds the older textures
    const float pixels = scale.value_or(m_artScale);
    const auto toStage = [pixels](float length) { return length / pixels; };
    bool isSharper = false;
    const auto sheet = makeSheet(std::move(loaded.picture));
    auto& atlas = m_atlases.emplace_back(Atlas{name, {}});
    for (const auto& [texture, region, frame] : loaded.map.entries)
        isSharper |= put(atlas.textures, texture,
            {sheet, region, pixels, {toStage(-frame.x), toStage(-frame.y), toStage(region.width), toStage(region.height)},
                {toStage(frame.width), toStage(frame.height)}});
    return isSharper;
}

void AssetStore::removeAtlas(std::string_view name)
{
    std::erase_if(m_atlases, [name](const Atlas& atlas) { return atlas.name == name; });
}

bool AssetStore::holdsAtlas(std::string_view name) const
{
    return std::any_of(m_atlases.begin(), m_atlases.end(), [name](const Atlas& atlas) { return atlas.name == name; });
}
