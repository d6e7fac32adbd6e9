#pragma once
#include "kit/click_button.h"

// Leads from the lobby in a page to the slots game there. As large as the box with the credits.
std::unique_ptr<ClickButton> slotsButton(Resources& resources);
