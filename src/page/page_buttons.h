#pragma once
#include "kit/click_button.h"

inline constexpr float SHARED_EDGE = 1; // how far neighbours overlap

// Buttons of the header and its menus. A pressed button is lit but does not grow, since neighbours share an edge.
std::unique_ptr<ClickButton> headerTile(Resources& resources, std::string_view icon);
std::unique_ptr<ClickButton> menuTile(Resources& resources, std::string text);
