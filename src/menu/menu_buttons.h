#pragma once
#include "kit/click_button.h"

// Buttons of the header
std::unique_ptr<ClickButton> headerButton(Resources& resources, std::string text);
std::unique_ptr<ClickButton> headerIconButton(Resources& resources, std::string_view icon);
std::unique_ptr<ClickButton> menuButton(Resources& resources);

// A button of the side menu
std::unique_ptr<ClickButton> logOutButton(Resources& resources, Size size, float fontSize);
