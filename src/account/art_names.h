#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

// Login. Nolvar is the maker of the game.
inline constexpr std::string_view BUTTON_NOLVAR_ICON = "nolvar_login";
inline constexpr std::string_view LOGIN_ICON_FACEBOOK = "fb_large_icon";
inline constexpr std::string_view LOGIN_ICON_NOLVAR = "nolvar_large_icon";
inline constexpr std::string_view LOGIN_ICON_GUEST = "guest_large_icon";
inline constexpr std::string_view LOGIN_ICON_NOLVAR_TEXT = "noto_nolvar"; // the logo in titles
inline constexpr std::string_view LOGIN_ERROR_BAR = "signin_error_bar";
inline constexpr std::string_view LOGIN_INPUT_BG = "signin_box";
}
