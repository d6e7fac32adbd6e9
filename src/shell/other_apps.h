#pragma once
#include "platform/device.h"
#include "services/config.h"

// The maker's other apps are opened by addresses of their own, such as "kvbslots://": the device may open these.
void allowOtherApps(Device& device, const Config& config);

// Opens the app, or its page in the store where it is not installed.
void switchToApp(Device& device, const AppAddresses& app);
void openInStore(Device& device, const AppAddresses& app);
