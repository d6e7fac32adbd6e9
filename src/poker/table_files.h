#pragma once
#include "assets/asset_list.h"
#include "assets/asset_store.h"
#include "core/languages.h"
#include "model/player.h"
#include "services/settings.h"

// The themes that come with the game. Those that the server offers have higher numbers.
namespace TableTheme {
inline constexpr int CASINO = 0, CLASSIC = 1;
constexpr bool isFromServer(int theme)
{
    return theme > CLASSIC;
}
}

// Knows which files the table needs in a theme, and which names depend on the theme. The theme changes only with follow(), since
// the player may choose another one in a second window while the table here has the art of the first.
class TableFiles {
public:
    TableFiles(const AppInfo& app, const Config& config, const Languages& languages, const Settings& settings,
        const AssetStore& store, const Player& player)
        : m_app(app)
        , m_config(config)
        , m_languages(languages)
        , m_settings(settings)
        , m_store(store)
        , m_player(player)
    {
    }
    struct Look {
        int theme, scale; // `scale` is that of the art
        bool operator==(const Look&) const = default;
    };
    const Look& look() const { return m_look; }
    int theme() const { return m_look.theme; }
    Look wanted() const; // by the player and by his screen
    void follow(const Look& look) { m_look = look; }

    std::vector<AtlasFile> atlases() const;
    std::vector<AtlasFile> cardAnimation() const;
    std::vector<AtlasFile> pillAnimation() const; // of the bar that tells the result; the same for all themes
    std::vector<std::string> requiredTextures() const; // without them the table cannot be shown

    std::vector<SoundFile> sounds() const;

    std::string cardBack() const;
    ImageFile wildLabel() const; // a picture that is in no atlas
    std::string themePicture(int theme) const; // of a theme that the server offers
    std::string lockedThemePicture(int theme) const;

    static constexpr auto SKIN_FILE = "poker_skin_assets_config"; // the colours of all themes

private:
    bool isFromServer() const { return TableTheme::isFromServer(theme()); }
    std::string remoteFolder() const;
    std::string root() const { return remoteArtRoot(m_config) + "video-poker/"; }
    std::vector<AtlasFile> animation(std::string_view owner, std::string_view name, int largeAtlases) const;

    const AppInfo& m_app;
    const Config& m_config;
    const Languages& m_languages;
    const Settings& m_settings;
    const AssetStore& m_store;
    const Player& m_player;
    Look m_look = wanted();
};
