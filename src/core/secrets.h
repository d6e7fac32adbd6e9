#pragma once
#include <string>
#include <string_view>

// Whoever holds a token or a password passes it to this function, and no log record shows it from then on. That is only a safety
// net: nobody should log secrets in the first place.
void hideFromLog(std::string_view value);
std::string withoutSecrets(std::string text);
