#pragma once
#include "services/browser/facebook_records.h"
#include "services/browser/js_bridge.h"
#include "services/rest/account_records.h"

// The functions of the page around the game. Behind some stand their arguments, and after a semicolon what an answer means.
namespace PageCall {
inline constexpr bool CONCURRENT = true; // see PageFunction

// The social network's
struct SocialIds {
    std::vector<std::string> all;
};
inline void readJson(const Json& json, SocialIds& ids) // a list, which may stand in a list of its own
{
    const auto* inner = jsonFields::at(json, 0, 1);
    ::readJson(inner && jsonFields::isOf(*inner, jsonFields::JsonKind::List) ? *inner : json, ids.all);
}
struct InvitedFriends {
    SocialIds to;
    template <class M = InvitedFriends> static constexpr auto fields() { return std::tuple{field("to", &M::to)}; }
};
struct InvitationText {
    std::string message, title;
    template <class M = InvitationText> static constexpr auto fields()
    {
        return std::tuple{field("message", &M::message), field("title", &M::title)};
    }
};
inline constexpr std::string_view SOCIAL = "FacebookServices";
inline constexpr PageFunction<std::string> GET_FAN_PAGE{SOCIAL, "Likes.getFanPage"}; // player, fan page; "1": he likes it
inline constexpr PageFunction<std::string> LIKE{
    SOCIAL, "Likes.triggerFBLike", CONCURRENT}; // "lobby", "null"; "lobby": he likes it now
inline constexpr PageFunction<InvitedFriends> INVITE_FRIENDS{SOCIAL, "Invite.FB_InviteFriends", CONCURRENT}; // InvitationText
inline constexpr PageFunction<FacebookAuthResponse> GET_AUTH_RESPONSE{SOCIAL, "UserInfo.getAuthResponse"};
inline constexpr PageFunction<FacebookUser> GET_USER_PROFILE{SOCIAL, "UserInfo.getUserProfile"};
inline constexpr PageFunction<FacebookCurrency> GET_CURRENCY{SOCIAL, "UserInfo.getCurrency"};
inline constexpr PageFunction<FacebookPermissions> GET_PERMISSIONS{SOCIAL, "UserInfo.getUserPermissions"};
inline constexpr PageFunction<Success> PUBLISH{SOCIAL, "UserPost.publish", CONCURRENT}; // FeedPost
inline constexpr PageFunction<std::string> GET_DOMAIN{"", "getDomainPublic"}; // none; the page's host

// The maker's account. LOG_IN answers with the reply of the log-in service, and with the page's host.
inline constexpr std::string_view PORTAL = "nolvarAPI";
inline constexpr PageFunction<LoginReply, std::string> LOG_IN{PORTAL, "login"};
inline constexpr PageFunction<> CHANGE_PASSWORD{"Nolvar", "updatePassword"};
inline constexpr PageFunction<> LOG_OUT{"Nolvar", "logout"};

inline constexpr PageFunction<> OPEN_LIGHTBOX{"", "triggerLightbox"}; // "terms_of_use", "privacy_policy" or "legal_notices"
inline constexpr PageFunction<> CHANGE_LANGUAGE{"", "changeLanguage"}; // its id and code; the page then loads again
inline constexpr PageFunction<> SWITCH_GAME{"", "switchGame"}; // "vtcPoker", "vtcSlots"
}
