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
    // The lobby cannot be shown without its tiles. If the first one is missing although the atlases have come, they are loaded
    // anew.
    std::vector<std::string> requiredTextures() const { return {lobbyIcon(1)}; }
    std::string remoteFolder() const; // also of single pictures, such as tableIcon()

    std::string lobbyIcon(int game) const { return named("game_icon_", game); } // its tile in the lobby
    std::string tableIcon(int game) const { return named("video_poker_icon_", game); } // on the table and the player card
    std::string levelUpPicture(int game) const { return named("gameleveup_frame_photo_", game); } // spelt like its files
    std::string levelUpIcon(int game) const { return named("small_icon_", game); }
    ImageFile themePicture(int theme) const; // shown on the popup that announces the theme
    ImageFile slotsLogo(int game) const;
    ImageFile portrait(const std::string& account) const; // of somebody in the social network

private:
    int scale() const; // of the art that is asked for now
    std::string named(std::string_view start, int id) const;
    std::string atlas(std::string_view owner, std::string_view name) const;

    const AppInfo& m_app;
    const Config& m_config;
    const Languages& m_languages;
    const AssetStore& m_store;
};
