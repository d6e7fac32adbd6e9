#include "core/secrets.h"
#include <algorithm>
#include <vector>

namespace {
std::vector<std::string>& secrets()
{
    static std::vector<std::string> values;
    return values;
}
}

void keepSecret(std::string_view value)
{
    value = value.substr(0, value.find_last_not_of('=') + 1); // in an address the end of a Base64 text is written otherwise
    constexpr std::size_t SHORTEST = 6; // a shorter one would turn up in innocent words
    auto& known = secrets();
    if (value.size() >= SHORTEST && std::find(known.begin(), known.end(), value) == known.end())
        known.emplace_back(value);
}

std::string withoutSecrets(std::string text)
{
    for (const auto& secret : secrets())
        for (auto place = text.find(secret); place != text.npos; place = text.find(secret, place))
            text.replace(place, secret.size(), "***");
    return text;
}
