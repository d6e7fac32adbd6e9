#pragma once
#include "kit/tabbed_popup.h"

// Push messages, sound, and vibration where the device has it. What is chosen there counts at once and stays on the device.
std::unique_ptr<TabbedPopup> settingsPopup(Resources& resources);
