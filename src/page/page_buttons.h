#pragma once
#include "kit/click_button.h"

// Of the header and its menus. Neighbours share an edge, so one that is pressed does not grow: it is lit.
std::unique_ptr<ClickButton> headerTile(Resources& resources, std::string_view icon);
std::unique_ptr<ClickButton> menuTile(Resources& resources, std::string text, std::string_view language = {});
