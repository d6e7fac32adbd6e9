#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

inline constexpr std::string_view BUTTON_SLOTS = "lobby_btn_slots";
inline constexpr std::string_view BUTTON_LOBBY_TIMER = "harvest_meter"; // collects the lobby credits
inline constexpr std::string_view LOBBY_GAME_NEW = "new_game_bar";
inline constexpr std::string_view LOBBY_GAME_GLOW = "game_highlight";
inline constexpr std::string_view LOBBY_GAME_COVER = "continue_radial";
inline constexpr std::string_view LOBBY_GAME_LEVEL = "game_level_meter";
inline constexpr std::string_view LOBBY_ARROW = "lobby_arrow";
inline constexpr std::string_view LOBBY_ARROW_GLOW = "lobby_arrow_lit";
inline constexpr std::string_view LOBBY_WEB_INDICATOR_SELECTED = "lobby_page_selected";
inline constexpr std::string_view LOBBY_WEB_INDICATOR_UNSELECTED = "lobby_page_unselected";
inline constexpr std::string_view LOBBY_SORT_ARROW = "tab_arrow";
inline constexpr std::string_view LOBBY_LOGO = "vtc_logo_glow";
inline constexpr std::string_view LOBBY_LOGO_BG = "logo_tab";
inline constexpr std::string_view LOBBY_CONTINUE_ICON = "cards_icon";
inline constexpr std::string_view LOBBY_TIMER_BACKGROUND = "harvest_meter_off";
inline constexpr std::string_view LOBBY_ANIM_GRID = "dot_grid";
inline constexpr std::string_view LOBBY_ANIM_HEART = "heart";
inline constexpr std::string_view LOBBY_ANIM_SPADE = "spade";
inline constexpr std::string_view LOBBY_ANIM_CLUB = "club";
inline constexpr std::string_view LOBBY_ANIM_DIAMOND = "diamond";
inline constexpr std::string_view LOBBY_ICON_SLOTS = "lobby_icon_slots";
}
