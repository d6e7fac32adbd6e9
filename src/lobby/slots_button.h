#pragma once
#include "kit/click_button.h"

// Makes the button that leads from the lobby to the slots game of the same web page. It is as large as the CollectBox.
std::unique_ptr<ClickButton> slotsButton(Resources& resources);
