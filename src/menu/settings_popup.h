#pragma once
#include "kit/tabbed_popup.h"

// Makes the popup with the settings for push messages, sound and, where the device has it, vibration. Each choice counts at
// once and stays on the device.
std::unique_ptr<TabbedPopup> settingsPopup(Resources& resources);
