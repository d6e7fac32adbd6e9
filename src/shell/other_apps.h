#pragma once
#include "platform/device.h"
#include "services/config.h"

// Lets the device open the maker's other apps, which have addresses of their own, such as "kvbslots://".
void allowOtherApps(Device& device, const Config& config);

// Opens the app or, if it is not installed, its page in the app store.
void switchToApp(Device& device, const AppAddresses& app);
void openInStore(Device& device, const AppAddresses& app);
