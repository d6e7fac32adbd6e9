#pragma once
#include "core/result.h"
#include <string>
#include <string_view>

// Sends a message to another program of the same person on this device, which listens under `name`: at the datagram socket
// "videopoker-NAME" in the person's runtime folder, or in a page at the BroadcastChannel of that name. Never waits: a message
// for which the other program has no room is lost. Fails if nobody listens, except in a page, which cannot know.
Result<> sendLocally(const std::string& name, std::string_view message);
