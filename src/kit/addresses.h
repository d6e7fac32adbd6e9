#pragma once
#include "core/log.h"
#include "core/resources.h"
#include "display/stage.h"
#include "platform/platform.h"

// Leads the player out of the game, to a web page or another app. The second tap of a double tap does not lead there again.
inline void openAddress(Resources& resources, const std::string& address)
{
    resources.stage.ignorePresses(resources.stage);
    const auto page = address.substr(0, address.find('?')); // what follows may tell who plays
    Logger("Addresses").info("Opening page: {url}", {{"url", page}});
    resources.platform.device().openAddress(address);
}
