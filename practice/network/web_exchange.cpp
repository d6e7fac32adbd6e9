#include "practice/network/web_exchange.h"
#include <algorithm>

namespace practice {
namespace {
std::string decoded(std::string_view text)
{
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto digits = text.substr(i + 1, 2);
        if (text[i] == '%' && digits.size() == 2 && std::isxdigit(static_cast<unsigned char>(digits[0]))
            && std::isxdigit(static_cast<unsigned char>(digits[1]))) {
            result += static_cast<char>(std::stoi(std::string(digits), nullptr, 16));
            i += 2;
        } else {
            result += text[i];
        }
    }
    return result;
}
}

void IncomingRequest::setAddress(std::string_view server, std::string_view target)
{
    // The host "[::1]" contains colons itself.
    const auto colon = std::min(server.find(':', server.starts_with('[') ? server.find(']') : 0), server.size());
    host = server.substr(0, colon);
    port = colon < server.size() ? server.substr(colon + 1) : "80";
    const auto end = std::min(target.find('?'), target.size());
    path = decoded(target.substr(0, end));
    if (!path.starts_with('/')) // or its first letter would be left out, whatever that is
        path.insert(0, "/");
    auto rest = target.substr(std::min(end + 1, target.size()));
    while (!rest.empty()) {
        std::string pair(rest.substr(0, rest.find('&')));
        rest.remove_prefix(std::min(pair.size() + 1, rest.size()));
        std::replace(pair.begin(), pair.end(), '+', ' ');
        const auto equals = std::min(pair.find('='), pair.size());
        query[decoded(std::string_view(pair).substr(0, equals))]
            = decoded(std::string_view(pair).substr(std::min(equals + 1, pair.size())));
    }
}
}
