#pragma once
#include <string_view>

// Whether the desktop knows an app for addresses of this scheme. Its opener starts, and says nothing, also when there is none.
bool hasAppFor(std::string_view scheme);
