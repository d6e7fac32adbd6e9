#include "services/browser/facebook_records.h"
#include <algorithm>
#include <cctype>

namespace {
// Makes "en_US" of "en_us".
std::string withLargeCountry(std::string locale)
{
    const auto line = locale.find('_');
    if (line != locale.npos && line == locale.rfind('_'))
        std::transform(locale.begin() + std::ptrdiff_t(line), locale.end(), locale.begin() + std::ptrdiff_t(line),
            [](unsigned char letter) { return char(std::toupper(letter)); });
    return locale;
}
}

void readJson(const Json& json, SimpleFacebookUser& user)
{
    const auto* uid = jsonFields::find(json, "uid");
    if (const auto* id = uid ? uid : jsonFields::find(json, "id"))
        readJson(*id, user.id);
    if (const auto* name = jsonFields::find(json, "name"))
        readJson(*name, user.name);
}

void readJson(const Json& json, FacebookUser& user)
{
    readJson<FacebookUser>(json, user);
    readJson(json, static_cast<SimpleFacebookUser&>(user));
    if (user.gender.empty())
        user.gender = "male";
    user.locale = user.locale.empty() ? "en_US" : withLargeCountry(std::move(user.locale));
}
