#pragma once
#include "core/result.h"
#include <string>
#include <string_view>

// Hands a message to another program of the same person on this device, which listens under that name: at the datagram
// socket "videopoker-NAME" in his runtime folder, or in a page at the BroadcastChannel so called. Never waits: what finds no
// room there is lost. Fails when nobody listens.
Result<> sendLocally(const std::string& name, std::string_view message);
