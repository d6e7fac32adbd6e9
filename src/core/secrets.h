#pragma once
#include <string>
#include <string_view>

// Tokens, passwords and the like that are in use. Whoever holds one names it here, and no log record shows it, whoever
// writes that record. This is the net below: nobody should log them in the first place.
void keepSecret(std::string_view value);
std::string withoutSecrets(std::string text);
