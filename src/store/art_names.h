#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

inline constexpr std::string_view STORE_SCROLLBAR = "store_scrollbar";
inline constexpr std::string_view STORE_INPUT_BG = "signin_box";
}
