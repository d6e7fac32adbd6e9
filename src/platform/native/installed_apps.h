#pragma once
#include <string_view>

// Tells whether the desktop has an app for addresses of this scheme. The desktop's own opener does not tell whether it
// has found an app.
bool hasAppFor(std::string_view scheme);
