#pragma once
#include "services/rest/json_fields.h"

// People in the social network, as the page around the game describes them.
struct SimpleFacebookUser {
    std::string id, name;
};
void readJson(const Json& json, SimpleFacebookUser& user);

struct FacebookUser : SimpleFacebookUser {
    std::string firstName, lastName, link, username, gender = "male", locale = "en_US", email;
    bool isMale() const { return gender == "male"; }
    bool isFemale() const { return gender == "female"; }
    template <class U = FacebookUser> static constexpr auto fields() // id and name are read apart
    {
        return std::tuple{field("first_name", &U::firstName), field("last_name", &U::lastName), field("link", &U::link),
            field("username", &U::username), field("gender", &U::gender), field("locale", &U::locale), field("email", &U::email)};
    }
};
void readJson(const Json& json, FacebookUser& user);

// What the page's script answers about the player's own session in the social network.
struct FacebookAuthResponse {
    std::string accessToken, expiresIn, signedRequest, userId; // `expiresIn` is in seconds
    template <class R = FacebookAuthResponse> static constexpr auto fields()
    {
        return std::tuple{field("accessToken", &R::accessToken), field("expiresIn", &R::expiresIn),
            field("signedRequest", &R::signedRequest), field("userID", &R::userId)};
    }
};

struct FacebookCurrency {
    std::string userCurrency; // a code such as "USD"
    template <class C = FacebookCurrency> static constexpr auto fields()
    {
        return std::tuple{field("user_currency", &C::userCurrency)};
    }
};

// An object with a member for each thing that the player has allowed, whatever its value.
struct FacebookPermissions {
    bool mayPublish = false;
    static constexpr auto fields() { return std::tuple{}; } // so that readIfFits() expects an object
};
inline void readJson(const Json& json, FacebookPermissions& permissions)
{
    permissions.mayPublish = jsonFields::find(json, "publish_actions") != nullptr;
}
