#include "core/secrets.h"
#include "core/addresses.h"
#include <algorithm>
#include <vector>

namespace {
std::vector<std::string>& secrets()
{
    static std::vector<std::string> values;
    return values;
}
}

void hideFromLog(std::string_view value)
{
    constexpr std::size_t Shortest = 6; // a shorter secret would turn up in innocent words
    auto& known = secrets();
    value = value.substr(0, value.find_last_not_of('=') + 1); // some writers leave out the "=" at the end of a Base64 text
    for (const auto& form : {std::string(value), percentEncoded(value)}) // as it is, and as a part of an address
        if (value.size() >= Shortest && std::find(known.begin(), known.end(), form) == known.end())
            known.push_back(form);
}

std::string withoutSecrets(std::string text)
{
    for (const auto& secret : secrets())
        for (auto place = text.find(secret); place != text.npos; place = text.find(secret, place))
            text.replace(place, secret.size(), "***");
    return text;
}
