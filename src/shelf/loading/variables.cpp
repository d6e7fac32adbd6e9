#include "shelf/loading/variables.h"
#include "core/addresses.h"
#include <algorithm>
#include <charconv>

namespace {
std::string percentDecoded(std::string_view text)
{
    std::string result;
    while (!text.empty()) {
        unsigned char byte = 0;
        const auto* digits = text.data() + 1;
        if (text.size() > 2 && text[0] == '%' && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            result += static_cast<char>(byte);
            text.remove_prefix(3);
        } else {
            result += text[0] == '+' ? ' ' : text[0];
            text.remove_prefix(1);
        }
    }
    return result;
}
}

std::string writeVariables(const Variables& variables)
{
    std::string text;
    for (const auto& [name, value] : variables)
        text += (text.empty() ? "" : "&") + percentEncoded(name) + "=" + percentEncoded(value);
    return text;
}

Variables readVariables(std::string_view text)
{
    Variables variables;
    while (!text.empty()) {
        const auto pair = text.substr(0, text.find('&'));
        const auto equals = std::min(pair.find('='), pair.size());
        if (!pair.empty())
            variables[percentDecoded(pair.substr(0, equals))] = percentDecoded(pair.substr(std::min(equals + 1, pair.size())));
        text.remove_prefix(std::min(pair.size() + 1, text.size()));
    }
    return variables;
}
