#include "shelf/social/facebook_dialogs.h"

std::string addressOf(const SimpleFacebookUser& user)
{
    return user.id.empty() ? user.name : user.id;
}

std::optional<std::string> propertiesText(const std::vector<FacebookFeedProperty>& properties)
{
    if (properties.empty())
        return std::nullopt;
    return jsonFields::text([&](Json& json) {
        for (const auto& [key, value] : properties)
            std::visit([&member = jsonFields::add(json, key)](const auto& each) { writeJson(member, each); }, value);
    });
}
std::optional<std::string> actionsText(const std::vector<FacebookFeedAction>& actions)
{
    return actions.empty() ? std::nullopt : std::optional(jsonText(actions));
}

constexpr bool CLOSED = true; // nobody can add users
const FacebookUserFilter FacebookUserFilter::ALL_USERS{"", {{"all"}, CLOSED}};
const FacebookUserFilter FacebookUserFilter::APP_USERS{"", {{"app_users"}, CLOSED}};
const FacebookUserFilter FacebookUserFilter::APP_NONUSERS{"", {{"app_non_users"}, CLOSED}};

Result<FacebookUserFilter> FacebookUserFilter::make(std::string name, FacebookUsers users)
{
    for (const auto* const own : {&ALL_USERS, &APP_USERS, &APP_NONUSERS})
        if (own->users().hasUser(name))
            return Failure{name + " is a reserved facebook filter name!"};
    return FacebookUserFilter(std::move(name), std::move(users));
}

void writeJson(Json& json, const std::vector<FacebookUserFilter>& filters)
{
    jsonFields::makeList(json);
    for (const auto& filter : filters) {
        if (filter.name().empty()) {
            for (const auto& word : filter.users().toArray())
                writeJson(jsonFields::add(json), word);
            continue;
        }
        auto& group = jsonFields::add(json);
        writeJson(jsonFields::add(group, "name"), filter.name());
        writeJson(jsonFields::add(group, "user_ids"), filter.users().toArray());
    }
}
