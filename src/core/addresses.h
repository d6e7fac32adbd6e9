#pragma once
#include <string>
#include <string_view>

std::string_view hostOf(std::string_view address); // "games.example" of "https://games.example:8080/poker/"
// Escapes everything but letters, digits and these signs, for one piece of a path or for a name or value of a query.
std::string percentEncoded(std::string_view text, std::string_view signs = "-._~");
// Makes an address that opens a new mail. An empty subject or body is left out.
std::string mailAddress(std::string_view to, std::string_view subject, std::string_view body = {});
