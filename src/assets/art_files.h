#pragma once
#include "assets/asset_list.h"
#include "core/languages.h"

class AssetStore;

// Tells which atlases the shared screens need, and how the pictures of each game and each theme are named.
class ArtFiles {
public:
    ArtFiles(const AppInfo& app, const Config& config, const Languages& languages, const AssetStore& store)
        : m_app(app)
        , m_config(config)
        , m_languages(languages)
        , m_store(store)
    {
    }
    std::vector<AtlasFile> packagedAtlases() const;
    std::vector<AtlasFile> packagedAnimations() const;
    std::vector<AtlasFile> remoteAtlases() const;

    std::string lobbyIcon(int game) const { return named("game_icon_", game); } // its tile in the lobby
    std::string levelUpPicture(int game) const { return named("gameleveup_frame_photo_", game); } // spelt like its files
    std::string levelUpIcon(int game) const { return named("small_icon_", game); }
    ImageFile tableIcon(int game) const; // on the table and the player card
    ImageFile themePicture(int theme) const; // shown on the popup that announces the theme
    ImageFile slotsLogo(int game) const;
    ImageFile portrait(const std::string& account) const; // of somebody in the social network

private:
    int scale() const; // of the art that is asked for now
    std::string remoteFolder() const;
    std::string named(std::string_view start, int id) const;
    std::string atlas(std::string_view owner, std::string_view name) const;

    const AppInfo& m_app;
    const Config& m_config;
    const Languages& m_languages;
    const AssetStore& m_store;
};
