#pragma once
#include "services/json_fields.h"

// People in the social network, as the page around the game describes them.
struct SimpleFacebookUser {
    std::string id, name;
};
void readJson(const Json& json, SimpleFacebookUser& user);

struct FacebookUser : SimpleFacebookUser {
    std::string firstName, lastName, link, username, gender = "male", locale = "en_US", email;
    bool isMale() const { return gender == "male"; }
    bool isFemale() const { return gender == "female"; }
    template <class U = FacebookUser> static constexpr auto fields() // but who he is
    {
        return std::tuple{field("first_name", &U::firstName), field("last_name", &U::lastName), field("link", &U::link),
            field("username", &U::username), field("gender", &U::gender), field("locale", &U::locale), field("email", &U::email)};
    }
};
void readJson(const Json& json, FacebookUser& user);
