#include "services/browser/facebook_records.h"
#include <algorithm>
#include <cctype>

namespace {
// Makes "en_US" of "en_us". A name of three parts, such as "zh_hant_tw", stays as it is.
std::string withLargeCountry(std::string locale)
{
    const auto underscore = locale.find('_');
    if (underscore != locale.npos && underscore == locale.rfind('_'))
        std::transform(locale.begin() + std::ptrdiff_t(underscore), locale.end(), locale.begin() + std::ptrdiff_t(underscore),
            [](unsigned char letter) { return char(std::toupper(letter)); });
    return locale;
}
}

void readJson(const Json& json, SimpleFacebookUser& user)
{
    const auto* uid = jsonFields::find(json, "uid"); // some answers call the id so
    if (const auto* id = uid ? uid : jsonFields::find(json, "id"))
        readJson(*id, user.id);
    if (const auto* name = jsonFields::find(json, "name"))
        readJson(*name, user.name);
}

void readJson(const Json& json, FacebookUser& user)
{
    readJson<FacebookUser>(json, user); // the general one, which reads what fields() lists
    readJson(json, static_cast<SimpleFacebookUser&>(user));
    if (user.gender.empty())
        user.gender = "male";
    user.locale = user.locale.empty() ? "en_US" : withLargeCountry(std::move(user.locale));
}
