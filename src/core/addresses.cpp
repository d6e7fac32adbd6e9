#include "core/addresses.h"
#include <fmt/format.h>

std::string_view hostOf(std::string_view address)
{
    if (const auto scheme = address.find("://"); scheme != address.npos)
        address.remove_prefix(scheme + 3);
    return address.substr(0, address.find_first_of(":/?"));
}

std::string percentEncoded(std::string_view text, std::string_view signs)
{
    std::string result;
    for (const char c : text) {
        const bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
        if (isPlain || signs.find(c) != signs.npos)
            result += c;
        else
            result += fmt::format("%{:02X}", static_cast<unsigned char>(c));
    }
    return result;
}

std::string mailAddress(std::string_view to, std::string_view subject, std::string_view body)
{
    std::string address = "mailto:" + std::string(to);
    char separator = '?';
    for (const auto& [name, value] : {std::pair{"subject=", subject}, std::pair{"body=", body}})
        if (!value.empty()) {
            address += separator + (name + percentEncoded(value));
            separator = '&';
        }
    return address;
}
