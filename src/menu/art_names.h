#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

// Header
inline constexpr std::string_view HEADER_LOGO = "vtc_logo_glow";
inline constexpr std::string_view BUTTON_STORE_BACKGROUND = "header_coin_area";
inline constexpr std::string_view BUTTON_STORE_ICON = "store_coin";
inline constexpr std::string_view BUTTON_MENU = "menu_lines";
inline constexpr std::string_view BUTTON_HEADER_BG = "menu_btn";
inline constexpr std::string_view BUTTON_HEADER_BG_DISABLED = "menu_btn_disabled";
inline constexpr std::string_view HEADER_HOME_ICON = "menu_btn_home";
inline constexpr std::string_view HEADER_MENU_BUTTON = "nav_button";
inline constexpr std::string_view HEADER_MENU_BUTTON_SELECTED = "nav_button_rollover";
inline constexpr std::string_view HEADER_LANGUAGES_ARROW = "language_arrow";
inline constexpr std::string_view HEADER_PLAYERLEVEL_BG = "player_level_bg";

// Side menu
inline constexpr std::string_view MENU_BACKGROUND = "menu_bg";
inline constexpr std::string_view MENU_SCROLLER = "menu_scrollbar";
inline constexpr std::string_view MENU_ICON_FACEBOOK = "menu_icon_fb";
inline constexpr std::string_view MENU_ICON_NOLVAR = "menu_icon_nolvar";
inline constexpr std::string_view MENU_ICON_GUEST = "menu_icon_guest";
inline constexpr std::string_view MENU_ICON_HOME = "menu_icon_home";
inline constexpr std::string_view MENU_ICON_LIKE = "menu_icon_like";
inline constexpr std::string_view MENU_ICON_PLAYERCARD = "menu_icon_playercard";
inline constexpr std::string_view MENU_ICON_GAMEOPTIONS = "menu_icon_spade";
inline constexpr std::string_view MENU_ICON_SETTINGS = "menu_icon_settings";
inline constexpr std::string_view MENU_ICON_PASSWORD = "menu_icon_key";
inline constexpr std::string_view MENU_ICON_HELP = "menu_icon_faqs";
inline constexpr std::string_view MENU_ICON_SLOTS = "menu_icon_slots";
inline constexpr std::string_view MENU_ICON_SLOTS_PREFIX = "menu_icon_slots_"; // the name of an edition follows
inline constexpr std::string_view MENU_ICON_CASINO_PREFIX = "menu_icon_casino_"; // the name of an edition follows
inline constexpr std::string_view MENU_ICON_STAR = "menu_icon_rate";
inline constexpr std::string_view MENU_ICON_EXTERNAL_LINK = "menu_icon_return";
inline constexpr std::string_view MENU_ICON_FULLSCREEN = "menu_icon_fullscreen";

// Settings
inline constexpr std::string_view SETTINGS_TAB_NOTIFICATIONS = "settings_icon_notifications";
inline constexpr std::string_view SETTINGS_TAB_SOUND = "settings_icon_sound";
inline constexpr std::string_view SETTINGS_TAB_VIBRATION = "settings_icon_vibration";
inline constexpr std::string_view SETTINGS_NOTIFICATIONS_ON = "notifications_large_icon";
inline constexpr std::string_view SETTINGS_SOUND_BACKGROUND = "sound_volume_unlit";
inline constexpr std::string_view SETTINGS_SOUND_BAR = "sound_volume_lit";
inline constexpr std::string_view SETTINGS_SOUND_THUMB = "sound_elipse";
inline constexpr std::string_view SETTINGS_VIBRATION_ON = "vibration_large_icon";
inline constexpr std::string_view SETTINGS_WEB_BACKGROUND = "menu_bg";
inline constexpr std::string_view SETTINGS_WEB_BUTTON = "settings_dim";
inline constexpr std::string_view SETTINGS_WEB_BUTTON_SELECTED = "settings_lit";

// Contact us
inline constexpr std::string_view CONTACTUS_EMAIL = "help_invite";
inline constexpr std::string_view CONTACTUS_FACEBOOK = "help_ask";
inline constexpr std::string_view CONTACTUS_WEB_FRAME = "help_frame";
inline constexpr std::string_view CONTACTUS_WEB_DIVIDER = "help_line";

// Player card
inline constexpr std::string_view PLAYERCARD_TAB_OFF = "playercard_off_tab";
inline constexpr std::string_view PLAYERCARD_TAB_ON = "playercard_on_tab";
inline constexpr std::string_view PLAYERCARD_LOGO_LINE = "logo_line";
inline constexpr std::string_view PLAYERCARD_PIC_BACKGROUND = "playercard_avatar_back";
inline constexpr std::string_view PLAYERCARD_LIST_BACKGROUND = "playercard_frame_bg";
inline constexpr std::string_view PLAYERCARD_LIST_HEADER = "playercard_top_bar";
inline constexpr std::string_view PLAYERCARD_LIST_SCROLLBAR = "playercard_scrollbar";
inline constexpr std::string_view PLAYERCARD_LIST_EXPAND = "playercard_arrow";
inline constexpr std::string_view PLAYERCARD_METER_BACKGROUND_PLAYER = "playercard_meter_player";
inline constexpr std::string_view PLAYERCARD_METER_BACKGROUND_GAME = "playercard_meter_game";
inline constexpr std::string_view PLAYERCARD_METER_BAR_PLAYER = "playercard_white";
inline constexpr std::string_view PLAYERCARD_METER_BAR_GAME = "playercard_pink";
// An animation at the left: all textures whose names begin like this, in their order
inline constexpr std::string_view PLAYERCARD_LEFT_PREFIX = "playertheme_cube_";
}
