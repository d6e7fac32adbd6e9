#pragma once
#include "services/rest/rest_client.h"

// Records of services that only the client in a page calls.

// What runs through the ticker. The reply is a list of texts: std::vector<std::string>. Entries that are null are left out, since
// the ticker would stand empty for their time.
struct TickerQuestion {
    std::string language;
    int casinoId = 0; // the application
    std::string path() const { return "/tickerService/v1/localizedTickers"; }
    QueryValues query() const
    {
        constexpr auto Page = "5"; // the service's number for clients in a page
        return {{"languages", language}, {"platformId", Page}, {"casinoId", std::to_string(casinoId)}};
    }
};

// Tells whom the player has invited in the social network.
struct Invitation {
    std::int64_t accountId = 0;
    std::vector<std::string> friendsExternalId;
    int applicationId = 0;
    std::string path() const { return "/promotionService/v1/inviteFriends"; }
    template <class M = Invitation> static constexpr auto fields()
    {
        return std::tuple{field("accountId", &M::accountId), field("friendsExternalId", &M::friendsExternalId),
            field("applicationId", &M::applicationId)};
    }
};
struct InvitationReply {
    bool isInviteFriendsSuccessful = false;
    std::string message;
    template <class M = InvitationReply> static constexpr auto fields()
    {
        return std::tuple{field("isInviteFriendsSuccessful", &M::isInviteFriendsSuccessful), field("message", &M::message)};
    }
};
