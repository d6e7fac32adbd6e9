#pragma once
#include <string_view>

// Names of this room's textures that come with the app; those of the table stand in table_art_names.h.
namespace Art {

// The keys that Shortcuts shows
inline constexpr std::string_view GAMERULES_KEYBOARD_BACKGROUND = "keyboard_btn";
inline constexpr std::string_view GAMERULES_KEYBOARD_ARROW = "keyboard_arrow";
}
