#pragma once
#include <string_view>

// Names of textures that the shared screens draw.
namespace Art {

// Lobby
inline constexpr std::string_view LOBBY_BACKGROUND = "lobby_background";
inline constexpr std::string_view LOBBY_GAMES_BACKGROUND = "lobby_bg";
inline constexpr std::string_view LOBBY_GAME_COIN = "large_coin";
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
inline constexpr std::string_view LOBBY_ICON_PLAYER = "lobby_crown";
inline constexpr std::string_view LOBBY_ICON_GAME = "lobby_star";
inline constexpr std::string_view LOBBY_ICON_SLOTS = "lobby_icon_slots";

// Header
inline constexpr std::string_view HEADER_BACKGROUND = "header_bar";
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
inline constexpr std::string_view MENU_ICON_SHARE = "menu_icon_share";
inline constexpr std::string_view MENU_ICON_SLOTS = "menu_icon_slots";
inline constexpr std::string_view MENU_ICON_STAR = "menu_icon_rate";
inline constexpr std::string_view MENU_ICON_EXTERNAL_LINK = "menu_icon_return";
inline constexpr std::string_view MENU_ICON_FULLSCREEN = "menu_icon_fullscreen";

// Buttons
inline constexpr std::string_view BUTTON_GENERIC_DEFAULT = "generic_btn_enabled";
inline constexpr std::string_view BUTTON_GENERIC_DISABLED = "generic_btn_disabled";
inline constexpr std::string_view BUTTON_OK = "ok_btn";
inline constexpr std::string_view BUTTON_STORE_BACKGROUND = "header_coin_area";
inline constexpr std::string_view BUTTON_STORE_ICON = "store_coin";
inline constexpr std::string_view BUTTON_MENU = "menu_lines";
inline constexpr std::string_view BUTTON_HEADER_BG = "menu_btn";
inline constexpr std::string_view BUTTON_HEADER_BG_DISABLED = "menu_btn_disabled";
inline constexpr std::string_view BUTTON_CLOSE = "close_button";
inline constexpr std::string_view BUTTON_TAB_DEFAULT = "options_tab";
inline constexpr std::string_view BUTTON_TAB_SELECTED = "options_tab_rollover";
inline constexpr std::string_view BUTTON_TICKER = "share_tab";
inline constexpr std::string_view BUTTON_TICKER_OVER = "share_tab_rollover";
inline constexpr std::string_view BUTTON_SLOTS = "lobby_btn_slots";
inline constexpr std::string_view BUTTON_LOBBY_TIMER = "harvest_meter";
inline constexpr std::string_view BUTTON_NOLVAR_ICON = "nolvar_login";

// Level meters
inline constexpr std::string_view LEVEL_BG = "level_meter";
inline constexpr std::string_view LEVEL_BAR_PLAYER = "level_meter_white";
inline constexpr std::string_view LEVEL_BAR_GAME = "level_meter_pink";
inline constexpr std::string_view LEVEL_ICON_PLAYER = "level_meter_crown";
inline constexpr std::string_view LEVEL_ICON_GAME = "level_meter_star";
inline constexpr std::string_view LEVEL_BAR_BG = "level_meter_bg";
inline constexpr std::string_view LEVEL_BAR_BUTTON = "cash_out_button";
inline constexpr std::string_view LEVEL_BAR_BUTTON_DISABLED = "cash_out_button_disabled";

// Login
inline constexpr std::string_view LOGIN_ICON_FACEBOOK = "fb_large_icon";
inline constexpr std::string_view LOGIN_ICON_NOLVAR = "nolvar_large_icon";
inline constexpr std::string_view LOGIN_ICON_GUEST = "guest_large_icon";
inline constexpr std::string_view LOGIN_ICON_NOLVAR_TEXT = "noto_nolvar";
inline constexpr std::string_view LOGIN_ERROR_BAR = "signin_error_bar";
inline constexpr std::string_view LOGIN_INPUT_BG = "signin_box";

// Option lists
inline constexpr std::string_view OPTIONS_BACKGROUND = "tabbed_container";
inline constexpr std::string_view OPTIONS_BORDER_DEFAULT = "options_button_frame";
inline constexpr std::string_view OPTIONS_BORDER_SELECTED = "selected_highlight";
inline constexpr std::string_view OPTIONS_OFF = "no_large_icon";

// Game rules
inline constexpr std::string_view GAMERULES_KEYBOARD_BACKGROUND = "keyboard_btn";
inline constexpr std::string_view GAMERULES_KEYBOARD_ARROW = "keyboard_arrow";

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

// Full-screen popups
inline constexpr std::string_view FULLSCREEN_POPUP_BG = "brushed_metal_texture";
inline constexpr std::string_view FULLSCREEN_POPUP_STRIPE = "options_banner";
inline constexpr std::string_view FULLSCREEN_POPUP_BORDER = "popup_frame";
inline constexpr std::string_view FULLSCREEN_POPUP_BORDER_WITH_FOOTER = "popup_frame_footer";

// Popups
inline constexpr std::string_view POPUP_RECONNECT_ICON = "reconnecting_icon";
inline constexpr std::string_view POPUP_CREDITS_COIN1 = "store_coin_1";
inline constexpr std::string_view POPUP_CREDITS_COIN2 = "store_coin_2";
inline constexpr std::string_view POPUP_LEVEL_BORDER_PLAYER = "player_levelup_frame";
inline constexpr std::string_view POPUP_LEVEL_BORDER_GAME_NORMAL = "game_levelup_bg";
inline constexpr std::string_view POPUP_LEVEL_BG_PLAYER = "player_levelup_texture";
inline constexpr std::string_view POPUP_LEVEL_BG_GAME = "levelup_texture";
inline constexpr std::string_view POPUP_LEVEL_AWARDED_CONTAINER_PLAYER = "popup_levelups_player_skinunlock_frame_text_box";
inline constexpr std::string_view POPUP_LEVEL_AWARDED_CONTAINER_GAME = "game_levelups_player_skinunlock_frame_text_box";
inline constexpr std::string_view POPUP_LEVEL_AWARDED_ITEM = "game_levelup_text_holder";
inline constexpr std::string_view POPUP_LEVEL_MAXBET = "popup_levelups_player_maxbet_arrow";
inline constexpr std::string_view POPUP_LEVEL_THEMEUNLOCK = "playertheme_unlock_theme";
inline constexpr std::string_view POPUP_LEVEL_GAME_LEVELBG = "game_level_meter_rewards";
inline constexpr std::string_view POPUP_LEVEL_PLAYER_ICON = "player_level_meter_crown";
inline constexpr std::string_view POPUP_SLOTS_GAMEUNLOCK = "unlock_icon";
inline constexpr std::string_view POPUP_COMMENT_INPUT_BG = "comment_box";
inline constexpr std::string_view POPUP_FRIENDINVITES_PLUS_BG = "friend_reward_square";
inline constexpr std::string_view POPUP_FRIENDINVITES_ICON = "friend_reward_icon";

// Web footer
inline constexpr std::string_view FOOTER_TICKER_BACKGROUND = "ticker_bg";
inline constexpr std::string_view FOOTER_TICKER_ICON_SCREENCAP = "menu_icon_camera";
inline constexpr std::string_view FOOTER_TICKER_ICON_FANPAGE = "fanpage_icon";
inline constexpr std::string_view FOOTER_FRIENDS_BACKGROUND = "fb_bg";
inline constexpr std::string_view FOOTER_FRIENDS_OUTLINE = "fb_player_frame";
inline constexpr std::string_view FOOTER_FRIENDS_OUTLINE_ONLINE = "fb_player_frame_lit";
inline constexpr std::string_view FOOTER_FRIENDS_INVITE_OUTLINE = "fb_invite_frame";
inline constexpr std::string_view FOOTER_FRIENDS_INVITE_ICON = "invite_icon";
inline constexpr std::string_view FOOTER_FRIENDS_INVITE_FOOTER = "invite_box";
inline constexpr std::string_view FOOTER_FRIENDS_ARROW = "facebook_arrow";
inline constexpr std::string_view FOOTER_FRIENDS_LEVEL_ICON_PLAYER = "friend_bar_crown";
inline constexpr std::string_view FOOTER_FRIENDS_LEVEL_ICON_GAME = "friend_bar_star";
inline constexpr std::string_view FOOTER_LEGAL_BACKGROUND_FACEBOOK = "footer_fb";
inline constexpr std::string_view FOOTER_LEGAL_BACKGROUND_NOLVAR = "footer_nolvar";

// Loading screen
inline constexpr std::string_view LOADING_SCREEN_BACKGROUND = "popup_speckle";
inline constexpr std::string_view LOADING_SCREEN_WEB_BAR = "loader_message_bar";
inline constexpr std::string_view LOADING_SCREEN_LOGO = "loading_screen_vtg";
inline constexpr std::string_view LOADING_SCREEN_SIDE = "lobby_cube_bg";
inline constexpr std::string_view LOADING_SCREEN_SIDE_RIGHT = "lobby_cube_bg_right";

// Player card
inline constexpr std::string_view PLAYERCARD_LOGO_LINE = "logo_line";
inline constexpr std::string_view PLAYERCARD_PIC_BACKGROUND = "playercard_avatar_back";
inline constexpr std::string_view PLAYERCARD_LIST_BACKGROUND = "playercard_frame_bg";
inline constexpr std::string_view PLAYERCARD_LIST_HEADER = "playercard_top_bar";
inline constexpr std::string_view PLAYERCARD_LIST_SCROLLBAR = "playercard_scrollbar";
inline constexpr std::string_view PLAYERCARD_LIST_EXPAND = "playercard_arrow";
inline constexpr std::string_view PLAYERCARD_TAB_OFF = "playercard_off_tab";
inline constexpr std::string_view PLAYERCARD_TAB_ON = "playercard_on_tab";
inline constexpr std::string_view PLAYERCARD_METER_BACKGROUND = "playercard_meter";
inline constexpr std::string_view PLAYERCARD_METER_BACKGROUND_PLAYER = "playercard_meter_player";
inline constexpr std::string_view PLAYERCARD_METER_BACKGROUND_GAME = "playercard_meter_game";
inline constexpr std::string_view PLAYERCARD_METER_BAR_PLAYER = "playercard_white";
inline constexpr std::string_view PLAYERCARD_METER_BAR_GAME = "playercard_pink";

// Other
inline constexpr std::string_view COIN_PARTICLE = "anim_coin";
inline constexpr std::string_view VTC_LOGO = "vtc_logo";
inline constexpr std::string_view WEB_SIDE_OUTLINE = "gameplay_border";
inline constexpr std::string_view SERVER_DOWN_ICON = "app_down_icon";
inline constexpr std::string_view STORE_SCROLLBAR = "store_scrollbar";
inline constexpr std::string_view GLOW_BALL_PARTICLE = "glow_ball_particle";
inline constexpr std::string_view THIN_STAR_PARTICLE = "thin_star_particle";

// All textures whose names begin so, in order, are one animation
inline constexpr std::string_view MENU_ICON_SLOTS_PREFIX = "menu_icon_slots_";
inline constexpr std::string_view MENU_ICON_CASINO_PREFIX = "menu_icon_casino_";
inline constexpr std::string_view OPTIONS_LITTAB_SUFFIX = "_lit";
inline constexpr std::string_view LOADING_PREFIX = "loading_coin_";
inline constexpr std::string_view PLAYERCARD_LEFT_PREFIX = "playertheme_cube_";
inline constexpr std::string_view METER_BAR_PREFIX = "xpsparkle_";
inline constexpr std::string_view METER_END_PREFIX = "xpglow_";
inline constexpr std::string_view RECONNECT_SPINNER_PREFIX = "loading_spinner_";
}
