#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

inline constexpr std::string_view HEADER_BACKGROUND = "header_bar";

// Buttons
inline constexpr std::string_view BUTTON_GENERIC_DEFAULT = "generic_btn_enabled";
inline constexpr std::string_view BUTTON_GENERIC_DISABLED = "generic_btn_disabled";
inline constexpr std::string_view BUTTON_OK = "ok_btn";
inline constexpr std::string_view BUTTON_CLOSE = "close_button";
inline constexpr std::string_view BUTTON_TAB_DEFAULT = "options_tab";
inline constexpr std::string_view BUTTON_TAB_SELECTED = "options_tab_rollover";

// Level meters
inline constexpr std::string_view LOBBY_ICON_PLAYER = "lobby_crown";
inline constexpr std::string_view LOBBY_ICON_GAME = "lobby_star";
inline constexpr std::string_view LEVEL_BG = "level_meter";
inline constexpr std::string_view LEVEL_BAR_PLAYER = "level_meter_white";
inline constexpr std::string_view LEVEL_BAR_GAME = "level_meter_pink";
inline constexpr std::string_view LEVEL_ICON_PLAYER = "level_meter_crown";
inline constexpr std::string_view LEVEL_ICON_GAME = "level_meter_star";
// The bar below the footer of a page, in which both meters stand, and its button that leads back to the lobby
inline constexpr std::string_view LEVEL_BAR_BG = "level_meter_bg";
inline constexpr std::string_view LEVEL_BAR_BUTTON = "cash_out_button";
inline constexpr std::string_view LEVEL_BAR_BUTTON_DISABLED = "cash_out_button_disabled";

// Option lists
inline constexpr std::string_view OPTIONS_BACKGROUND = "tabbed_container";
inline constexpr std::string_view OPTIONS_BORDER_DEFAULT = "options_button_frame";
inline constexpr std::string_view OPTIONS_BORDER_SELECTED = "selected_highlight";
inline constexpr std::string_view OPTIONS_OFF = "no_large_icon";
inline constexpr std::string_view OPTIONS_LITTAB_SUFFIX = "_lit"; // ends the name of a tab's icon for the selected tab

// Full-screen popups
inline constexpr std::string_view FULLSCREEN_POPUP_BG = "brushed_metal_texture";
inline constexpr std::string_view FULLSCREEN_POPUP_RAYS = "popup_rays";
inline constexpr std::string_view FULLSCREEN_POPUP_STRIPE = "options_banner";
inline constexpr std::string_view FULLSCREEN_POPUP_BORDER = "popup_frame";
inline constexpr std::string_view FULLSCREEN_POPUP_BORDER_WITH_FOOTER = "popup_frame_footer";

// Loading screen
inline constexpr std::string_view LOADING_SCREEN_BACKGROUND = "popup_speckle";
inline constexpr std::string_view LOADING_SCREEN_WEB_BAR = "loader_message_bar";
inline constexpr std::string_view LOADING_SCREEN_LOGO = "loading_screen_vtg";
inline constexpr std::string_view LOADING_SCREEN_SIDE = "lobby_cube_bg";
inline constexpr std::string_view LOADING_SCREEN_SIDE_RIGHT = "lobby_cube_bg_right";

// Other
inline constexpr std::string_view LOBBY_GAME_COIN = "large_coin";
inline constexpr std::string_view LOBBY_GAMES_BACKGROUND = "lobby_bg";
inline constexpr std::string_view MENU_ICON_SHARE = "menu_icon_share";
inline constexpr std::string_view POPUP_FRIENDINVITES_ICON = "friend_reward_icon";
inline constexpr std::string_view POPUP_CREDITS_COIN1 = "store_coin_1";
inline constexpr std::string_view POPUP_CREDITS_COIN2 = "store_coin_2";
inline constexpr std::string_view LOBBY_BACKGROUND = "lobby_background";
inline constexpr std::string_view COIN_PARTICLE = "anim_coin";
inline constexpr std::string_view VTC_LOGO = "vtc_logo";
inline constexpr std::string_view GLOW_BALL_PARTICLE = "glow_ball_particle";
inline constexpr std::string_view THIN_STAR_PARTICLE = "thin_star_particle";

// An animation consists of all textures whose names begin like this, in their order
inline constexpr std::string_view LOADING_PREFIX = "loading_coin_";
inline constexpr std::string_view METER_BAR_PREFIX = "xpsparkle_";
inline constexpr std::string_view METER_END_PREFIX = "xpglow_";
}
