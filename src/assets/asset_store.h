#pragma once
#include "assets/asset.h"
#include "core/log.h"
#include <map>
#include <set>
#include <utility>

// Everything that was loaded, by the name its loader gave it. A texture may be a part of an atlas or a picture of its
// own; where two atlases hold the same name, the newer one is asked. Who holds a texture may go on showing it after its atlas
// has left.
class AssetStore {
public:
    explicit AssetStore(float artScale);

    TexturePtr findTexture(std::string_view name) const; // none: it is not there, which is no fault
    // Always one, so that nobody has to ask: what is missing is a pixel that cannot be seen, and a warning, once.
    TexturePtr texture(std::string_view name) const;
    std::string firstMissing(const std::vector<std::string>& textures) const; // empty: all are there
    std::vector<TexturePtr> textures(std::string_view prefix) const; // in the order of their names, capitals or not
    SoundPtr sound(std::string_view name) const;
    XmlPtr xml(std::string_view name) const;
    JsonPtr json(std::string_view name) const;
    ArchivePtr archive(std::string_view name) const;
    bool holds(std::string_view name) const;

    // Takes the place of an older one. Pictures with more pixels than before are then shown wherever the older ones are: true,
    // and the renderer must start anew. `scale`: see artScale().
    bool add(const std::string& name, Asset asset, std::optional<float> scale = {});
    bool addAtlas(const std::string& name, DecodedPicture picture, const AtlasMap& map, std::optional<float> scale = {});
    // The newest pages, once each: whoever shows them may bring them to the GPU first.
    std::vector<std::shared_ptr<Page>> takeNewPages() { return std::exchange(m_newPages, {}); }
    void removeAtlas(std::string_view name);
    bool holdsAtlas(std::string_view name) const;

    float artScale() const { return m_artScale; } // page pixels for one stage pixel, in what is asked for now
    void setArtScale(float scale) { m_artScale = scale; }
    std::uint64_t textureMemory() const; // bytes on the GPU

private:
    using Textures = std::map<std::string, std::shared_ptr<Texture>, std::less<>>;
    struct Atlas {
        std::string name;
        Textures textures;
    };
    template <class Pointer> Pointer find(std::string_view name) const;
    std::shared_ptr<Texture> findPicture(std::string_view name) const;
    bool put(Textures& textures, const std::string& name, Texture texture);

    std::shared_ptr<Page> makePage(DecodedPicture picture);

    Logger m_log{"AssetStore"};
    float m_artScale;
    const TexturePtr m_missing;
    mutable std::set<std::string, std::less<>> m_missed;
    std::vector<std::shared_ptr<Page>> m_newPages;
    std::vector<Atlas> m_atlases; // the newest last
    Textures m_pictures; // those without an atlas
    std::map<std::string, Asset, std::less<>> m_assets; // all but pictures
};
