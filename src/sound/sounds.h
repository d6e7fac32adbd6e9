#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace SoundGroup {
inline constexpr std::string_view FX = "fx", MUSIC = "music";
}

// One sound to load.
struct SoundFile {
    std::string name; // below its folder; it is also played by this name
    std::string_view group = SoundGroup::FX;
    std::string folder = {}; // below the packaged sounds, or an address; ends in "/"

    std::string identifier() const { return folder + name; } // differs for files of the same name that several themes bring
};

// The sounds of lobby, popups and transitions.
namespace AppSound {
inline constexpr std::string_view CLICK = "Generic/Click.mp3"; // of buttons that have none of their own
inline constexpr std::string_view GAME_LEVEL_UP = "Generic/GameLevelUp.mp3";
inline constexpr std::string_view NEW_SKIN_UNLOCK = "Generic/NewSkinUnlocked.mp3";
inline constexpr std::string_view OPTIONS_SLIDE = "Generic/OptionsSlide.mp3"; // of tabs
inline constexpr std::string_view PLAYER_LEVEL_UP = "Generic/PlayerLevelUp.mp3";
inline constexpr std::string_view BUY_COINS = "Generic/BuyCoins.mp3";
inline constexpr std::string_view COIN_COLLECT = "Lobby/CoinCollect.mp3";
inline constexpr std::string_view ICON_SNAP = "Lobby/IconSnap.mp3"; // a page turns
inline constexpr std::string_view LOBBY_LOOP = "Lobby/LobbyBackgroundLoop.mp3"; // is loaded, but nothing plays it
inline constexpr std::string_view GAME_LOADER_LOOP = "Transitions/GameLoaderLoop.mp3";
inline constexpr std::string_view TO_LOBBY = "Transitions/LobbyTransition.mp3";
inline constexpr std::string_view TO_MENU = "Transitions/MenuTransition.mp3"; // a whole screen opens
}
// Each brand has some sounds of its own. `edition` is the brand's name, one of those in core/app.h.
std::vector<SoundFile> appSounds(std::string_view edition);
