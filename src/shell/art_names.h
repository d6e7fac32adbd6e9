#pragma once
#include <string_view>

// Names of this room's textures.
namespace Art {

inline constexpr std::string_view SERVER_DOWN_ICON = "app_down_icon";
}
