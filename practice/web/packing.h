#pragma once
#include "practice/network/web_exchange.h"

namespace practice {
bool canUnpack(const IncomingRequest& request, std::string_view packing);
std::string gzip(const std::string& bytes); // empty: there is little to gain
void usePacked(WebReply& reply, const std::string& gzipped); // unless it is empty
}
