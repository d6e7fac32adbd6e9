#pragma once
#include <optional>
#include <string>
#include <string_view>

// RFC 4648, with "=" at the end and without line breaks.
namespace Base64 {
std::string encode(std::string_view bytes);
std::optional<std::string> decode(std::string_view text); // none: `text` is no Base64
}
