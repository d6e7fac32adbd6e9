#pragma once
#include <string>
#include <string_view>

// Whoever holds a token or a password passes it to keepSecret(), and no log record shows it from then on. keepSecret() is
// only a safety net: nobody should log secrets in the first place.
void keepSecret(std::string_view value);
std::string withoutSecrets(std::string text);
