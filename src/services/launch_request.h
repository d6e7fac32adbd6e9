#pragma once
#include "platform/device.h"

// What the person wants who started the app: by launch parameters, or by a touch on a push message that has them in its data.
struct LaunchRequest {
    explicit LaunchRequest(Device& device);

    std::string game; // the id of the game to open
    std::string promoCode; // to be redeemed
};
