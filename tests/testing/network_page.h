#pragma once
#include "platform/headless/headless_page.h"
#include "services/rest/json_fields.h"
#include <nlohmann/json.hpp>

// Makes the page belong to the social network, of which this player is a member.
inline void openNetwork(HeadlessPage& page, const std::string& host, const std::string& player = "ann")
{
    const auto answer = [&page](const std::string& name, const Json& value) {
        page.functions[name] = [text = value.dump()](const std::string&) { return text; };
    };
    answer("getDomainPublic", host);
    answer("FacebookServices.UserInfo.getAuthResponse", {{"accessToken", "practice:" + player}, {"userID", player}});
    answer("FacebookServices.UserInfo.getUserProfile", {{"id", player}, {"name", "Ann Smith"}});
    answer("FacebookServices.UserInfo.getCurrency", {{"user_currency", "USD"}});
    answer("FacebookServices.Likes.getFanPage", "0");
}
