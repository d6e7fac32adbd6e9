#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

// Web footer, and the lines beside a game
inline constexpr std::string_view BUTTON_TICKER = "share_tab";
inline constexpr std::string_view BUTTON_TICKER_OVER = "share_tab_rollover";
inline constexpr std::string_view WEB_SIDE_OUTLINE = "gameplay_border";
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

// Sharing a picture
inline constexpr std::string_view POPUP_COMMENT_INPUT_BG = "comment_box";
}
