#pragma once
#include <string_view>

// Tells whether the desktop has an app for addresses of this scheme. The desktop's own opener does not tell when it finds
// none.
bool hasAppFor(std::string_view scheme);
