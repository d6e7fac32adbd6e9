#pragma once
#include "assets/asset.h"
#include "assets/asset_list.h"
#include "core/log.h"
#include <map>
#include <set>
#include <utility>

// Holds everything that was loaded, by the name that its loader gave it. A texture is a part of an atlas or a picture of its
// own. If two atlases hold the same name, the newer one counts. A texture can still be shown after its atlas was removed.
class AssetStore {
public:
    explicit AssetStore(float artScale);

    TexturePtr findTexture(std::string_view name) const; // null if it is not there, which is no fault
    // Always returns a texture. For a missing one it returns the one that stands in for it, else a pixel that cannot be seen, and
    // warns once.
    TexturePtr texture(std::string_view name) const;
    std::string absentTexture(const AssetList& list) const; // a texture of the list that its atlases lack; empty: there is none
    std::vector<TexturePtr> textures(std::string_view prefix) const; // of all atlases, sorted by name, whether in capitals or not
    SoundPtr sound(std::string_view name) const;
    XmlPtr xml(std::string_view name) const;
    FontPtr font(std::string_view name) const;
    JsonPtr json(std::string_view name) const;
    ArchivePtr archive(std::string_view name) const;
    bool holds(std::string_view name) const;

    // Adds an asset in place of an older one of this name. A picture that has more pixels than the older one also replaces it on
    // the screen. Then this returns true, and the caller must call Renderer::startAnew(), since the renderer keeps quads of the
    // older picture. All regions of an atlas must lie within its picture. For `scale` see artScale().
    bool add(const std::string& name, Asset asset, std::optional<float> scale = {});
    // Returns the sheets that are new since the last call, so that the caller can upload them to the GPU before they are shown.
    std::vector<std::shared_ptr<Sheet>> takeNewSheets() { return std::exchange(m_newSheets, {}); }
    void removeAtlas(std::string_view name);
    bool holdsAtlas(std::string_view name) const;

    float artScale() const { return m_artScale; } // sheet pixels for one stage pixel, in the art that is loaded now
    void setArtScale(float scale) { m_artScale = scale; }

private:
    using Textures = std::map<std::string, std::shared_ptr<Texture>, std::less<>>;
    struct Atlas {
        std::string name;
        Textures textures;
    };
    template <class Pointer> Pointer find(std::string_view name) const;
    std::shared_ptr<Texture> findChangeable(std::string_view name) const; // findTexture() for put(), which may change it
    bool addAtlas(const std::string& name, DecodedAtlas loaded, std::optional<float> scale);
    bool put(Textures& textures, const std::string& name, Texture texture);

    std::shared_ptr<Sheet> makeSheet(DecodedPicture picture);

    Logger m_log{"AssetStore"};
    float m_artScale;
    const TexturePtr m_invisible; // in place of a missing texture
    mutable std::set<std::string, std::less<>> m_reported; // the missing textures of which the log has told
    std::vector<std::shared_ptr<Sheet>> m_newSheets;
    std::vector<Atlas> m_atlases; // the newest last
    Textures m_pictures; // those without an atlas
    std::map<std::string, Asset, std::less<>> m_assets; // all but pictures
};
