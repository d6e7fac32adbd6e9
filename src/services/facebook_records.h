#pragma once
#include "services/json_fields.h"

// What the page's script answers about the player's own session in the social network.
struct FacebookAuthResponse {
    std::string accessToken, expiresIn, signedRequest, userId; // the second in seconds
    template <class R = FacebookAuthResponse> static constexpr auto fields()
    {
        return std::tuple{field("accessToken", &R::accessToken), field("expiresIn", &R::expiresIn),
            field("signedRequest", &R::signedRequest), field("userID", &R::userId)};
    }
};

struct FacebookCurrency {
    std::string userCurrency; // its code
    template <class C = FacebookCurrency> static constexpr auto fields()
    {
        return std::tuple{field("user_currency", &C::userCurrency)};
    }
};

// An object with a member for each thing that the player has allowed, whatever its value.
struct FacebookPermissions {
    bool mayPublish = false;
    static constexpr auto fields() { return std::tuple{}; }
};
inline void readJson(const Json& json, FacebookPermissions& permissions)
{
    permissions.mayPublish = jsonFields::find(json, "publish_actions") != nullptr;
}
