#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

inline constexpr std::string_view POPUP_RECONNECT_ICON = "reconnecting_icon";
inline constexpr std::string_view POPUP_LEVEL_BORDER_PLAYER = "player_levelup_frame";
inline constexpr std::string_view POPUP_LEVEL_BORDER_GAME_NORMAL = "game_levelup_bg";
inline constexpr std::string_view POPUP_LEVEL_BG_PLAYER = "player_levelup_texture";
inline constexpr std::string_view POPUP_LEVEL_BG_GAME = "levelup_texture";
inline constexpr std::string_view POPUP_LEVEL_AWARDED_CONTAINER_PLAYER = "popup_levelups_player_skinunlock_frame_text_box";
inline constexpr std::string_view POPUP_LEVEL_AWARDED_CONTAINER_GAME = "game_levelups_player_skinunlock_frame_text_box";
inline constexpr std::string_view POPUP_LEVEL_AWARDED_ITEM = "game_levelup_text_holder";
inline constexpr std::string_view POPUP_LEVEL_GAME_LEVELBG = "game_level_meter_rewards";
inline constexpr std::string_view POPUP_LEVEL_MAXBET = "popup_levelups_player_maxbet_arrow";
inline constexpr std::string_view POPUP_LEVEL_THEMEUNLOCK = "playertheme_unlock_theme";
inline constexpr std::string_view POPUP_LEVEL_PLAYER_ICON = "player_level_meter_crown";
inline constexpr std::string_view POPUP_SLOTS_GAMEUNLOCK = "unlock_icon";
inline constexpr std::string_view POPUP_FRIENDINVITES_PLUS_BG = "friend_reward_square";

// An animation consists of all textures whose names begin like this, in their order
inline constexpr std::string_view RECONNECT_SPINNER_PREFIX = "loading_spinner_";
}
