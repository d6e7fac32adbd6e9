#pragma once
#include "services/browser/page_functions.h"
#include "shelf/social/facebook_date_util.h"
#include "shelf/social/facebook_users.h"

// What an app may ask the page's script for, beside what the game asks.

struct FacebookApp {
    std::string id, name, appNamespace;
    template <class M = FacebookApp> static constexpr auto fields()
    {
        return std::tuple{field("id", &M::id), field("name", &M::name), field("namespace", &M::appNamespace)};
    }
};
// States of the player's session in the social network.
namespace FacebookAuthStatus {
inline constexpr std::string_view CONNECTED = "connected", NOT_AUTHORIZED = "not_authorized", UNKNOWN = "unknown";
}
// What the player's currency is worth: in the network's credits and in dollars, and the other way round.
struct FacebookRates {
    double currencyExchange = 0, currencyExchangeInverse = 0, usdExchange = 0, usdExchangeInverse = 0;
    int currencyOffset = 0; // how many of the smallest coins make one unit
    template <class M = FacebookRates> static constexpr auto fields()
    {
        return std::tuple{field("currency_exchange", &M::currencyExchange),
            field("currency_exchange_inverse", &M::currencyExchangeInverse), field("usd_exchange", &M::usdExchange),
            field("usd_exchange_inverse", &M::usdExchangeInverse), field("currency_offset", &M::currencyOffset)};
    }
};
// Somebody asks the player to come to an app.
struct FacebookAppRequest {
    std::string id;
    std::optional<FacebookApp> app;
    std::optional<SimpleFacebookUser> to, from;
    std::string data, message, createdTime;
    std::optional<std::int64_t> created() const { return FacebookDateUtil::stringToDate(createdTime); }
    template <class M = FacebookAppRequest> static constexpr auto fields()
    {
        return std::tuple{field("id", &M::id), field("application", &M::app), field("to", &M::to), field("from", &M::from),
            field("data", &M::data), field("message", &M::message), field("created_time", &M::createdTime)};
    }
};
template <class Item> struct FacebookList {
    std::vector<Item> data;
    template <class M = FacebookList> static constexpr auto fields() { return std::tuple{field("data", &M::data)}; }
};

namespace PageCall {
struct PictureQuestion {
    std::string id; // or several, with commas between them
    std::string size; // one of FacebookPictureTypes
    bool redirect = false; // false: the answer holds the pictures' addresses, not a picture
    template <class M = PictureQuestion> static constexpr auto fields()
    {
        return std::tuple{field("id", &M::id), field("size", &M::size), field("redirect", &M::redirect)};
    }
};
struct PictureAddress {
    std::string url;
    template <class M = PictureAddress> static constexpr auto fields() { return std::tuple{field("url", &M::url)}; }
};
struct PictureOf {
    PictureAddress data;
    template <class M = PictureOf> static constexpr auto fields() { return std::tuple{field("data", &M::data)}; }
};
using PictureAnswer = std::map<std::string, PictureOf>; // by id
inline constexpr PageFunction<PictureAnswer> GET_PICTURES{SOCIAL, "UserInfo.getMultipleProfileImageURLs"};

inline constexpr PageFunction<FacebookRates> GET_RATES{SOCIAL, GET_CURRENCY.name}; // the answer holds the currency's code, too
inline constexpr PageFunction<FacebookList<SimpleFacebookUser>> APP_FRIENDS{SOCIAL, "UserInfo.getFriends"};
inline constexpr PageFunction<FacebookList<FacebookAppRequest>> PENDING_REQUESTS{SOCIAL, "AppRequest.getPending"};
inline constexpr PageFunction<Success> DELETE_REQUEST{SOCIAL, "AppRequest.deleteRequest"}; // the parameter is the request's id
// The parameter is an order in the form that the page wants. Each page has an answer of its own.
template <class Answer = Success> inline constexpr PageFunction<Answer> SOCIAL_PURCHASE{SOCIAL, "PurchaseCredits.purchase"};
// The same for a player who has an account with the maker
inline constexpr PageFunction<Success> NOLVAR_PURCHASE{"nolvarAPI", "purchase", CONCURRENT};
}

// For APP_FRIENDS and PENDING_REQUESTS. If there is no answer, the list is empty.
template <class Item>
void askForList(JSBridge& bridge, const PageFunction<FacebookList<Item>>& function, const Lifetime& owner,
    std::type_identity_t<std::function<void(const std::vector<Item>&)>> done)
{
    bridge.call(function, owner, [done = std::move(done)](const std::optional<FacebookList<Item>>& answer) {
        done(answer ? answer->data : std::vector<Item>());
    });
}
