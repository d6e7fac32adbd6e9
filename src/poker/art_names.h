#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

// Game rules
inline constexpr std::string_view GAMERULES_KEYBOARD_BACKGROUND = "keyboard_btn";
inline constexpr std::string_view GAMERULES_KEYBOARD_ARROW = "keyboard_arrow";
}
