#pragma once
#include "services/rest/rest_client.h"

// Records of the services for campaigns, groups, advertising, game tips and players, which the game itself does not call.
// A record is the request, and if it has fields() also the reply. Without fields(), the reply is a list, to be read as Json.

// Adds a name and its value, then the next ones. A value that is not set is left out.
inline void addWhenSet(QueryValues&) { }
template <class Value, class... Rest>
void addWhenSet(QueryValues& query, const char* name, const std::optional<Value>& value, const Rest&... rest)
{
    if (value) {
        if constexpr (std::is_same_v<Value, std::string>)
            query.emplace_back(name, *value);
        else if constexpr (std::is_same_v<Value, bool>)
            query.emplace_back(name, *value ? "true" : "false");
        else
            query.emplace_back(name, std::to_string(*value));
    }
    addWhenSet(query, rest...);
}
template <class... Parts> QueryValues queryOf(const Parts&... parts)
{
    QueryValues query;
    addWhenSet(query, parts...);
    return query;
}

struct LoadMappings { // the reply is an object, whose member "campaigns" is the list
    std::string path() const { return "/campaignService/v1/campaign/mappings"; }
};
struct LoadCampaign {
    int campaignId = -1; // which one to load
    std::int64_t id = 0; // as the reply tells it
    std::string name, descriptor;
    std::string path() const { return "/campaignService/v1/campaign/" + std::to_string(campaignId); }
    template <class M = LoadCampaign> static constexpr auto fields()
    {
        return std::tuple{field("id", &M::id), field("name", &M::name), field("descriptor", &M::descriptor)};
    }
};
struct SearchCampaigns {
    std::optional<bool> active, omitDescriptor;
    std::optional<int> environment;
    std::optional<std::string> logicNode;
    std::string path() const { return "/campaignService/v1"; }
    QueryValues query() const
    {
        return queryOf("active", active, "environment", environment, "logicNode", logicNode, "omitDescriptor", omitDescriptor);
    }
};
struct EnvironmentsByCampaign {
    int campaignId = -1;
    std::optional<bool> active;
    std::string path() const { return "/campaignService/v1/" + std::to_string(campaignId); }
    QueryValues query() const { return queryOf("active", active); }
};
struct LoadEnvironments {
    std::string path() const { return "/campaignService/v1/environments"; }
};
// The reply to requests that change a campaign is a CampaignUpdatedResponse.
struct AddCampaign {
    int campaignId = 0, environmentId = 0;
    std::string body = "_"; // sent as it is; "_" stands for no text
    std::string path() const { return "/campaignService/v1/" + std::to_string(campaignId) + "/" + std::to_string(environmentId); }
};
struct ActivateCampaign {
    int campaignId = 0, environmentId = 0;
    bool active = true;
    std::string path() const { return AddCampaign{campaignId, environmentId}.path(); }
    template <class M = ActivateCampaign> static constexpr auto fields() { return std::tuple{field("active", &M::active)}; }
};
struct RemoveFromEnvironment {
    int campaignId = 0, environmentId = 0;
    std::string path() const { return AddCampaign{campaignId, environmentId}.path(); }
};
struct UploadCampaign {
    std::string name, descriptor;
    std::int64_t id = 0;
    std::string path() const { return "/campaignService/v1"; }
    template <class M = UploadCampaign> static constexpr auto fields() { return LoadCampaign::fields<M>(); }
};
struct CampaignUpdatedResponse {
    bool updated = false;
    template <class M = CampaignUpdatedResponse> static constexpr auto fields()
    {
        return std::tuple{field("updated", &M::updated)};
    }
};

struct GroupResource {
    std::string path() const { return "/groupService/v1/groups"; }
};
struct AddGroup {
    WrappedId refUuid;
    std::string name;
    std::optional<std::string> description;
    std::string path() const { return "/groupService/v1/groups"; }
    template <class M = AddGroup> static constexpr auto fields()
    {
        return std::tuple{
            field("refUuid", &M::refUuid), field("name", &M::name), field("description", &M::description, Written::WhenSet)};
    }
};
struct EditGroupRequest {
    std::int64_t groupId = 0;
    WrappedId refUuid;
    std::string name;
    std::optional<std::string> description; // if it is not set, null is sent
    std::string path() const { return "/groupService/v1/groups/" + std::to_string(groupId); }
    template <class M = EditGroupRequest> static constexpr auto fields()
    {
        return std::tuple{field("refUuid", &M::refUuid), field("name", &M::name), field("description", &M::description)};
    }
};
struct EditGroupResponse {
    WrappedId refUuid;
    std::string name, description;
    template <class M = EditGroupResponse> static constexpr auto fields() { return EditGroupRequest::fields<M>(); }
};
struct DeleteGroup {
    std::int64_t groupId = 0;
    std::string path() const { return EditGroupRequest{groupId}.path(); }
};

// An advertisement. The service picks one that suits the user, the screen and the event, as far as these are given.
// `ppi` is how many pixels of the screen make an inch.
struct AdResource {
    std::optional<std::int64_t> userId;
    std::optional<int> accountTypeID, originId, applicationID, eventId, resolutionX, resolutionY, ppi;
    std::optional<std::string> locale;

    int durationToShow = 0;
    std::string imageUrl, clickUrl, mediaType;
    std::string path() const { return "/advertisingService/v1/random"; }
    QueryValues query() const
    {
        return queryOf("userId", userId, "accountTypeID", accountTypeID, "originId", originId, "applicationID", applicationID,
            "eventId", eventId, "resolutionX", resolutionX, "resolutionY", resolutionY, "ppi", ppi, "locale", locale);
    }
    template <class M = AdResource> static constexpr auto fields()
    {
        return std::tuple{field("durationToShow", &M::durationToShow), field("imageUrl", &M::imageUrl),
            field("clickUrl", &M::clickUrl), field("mediaType", &M::mediaType)};
    }
};
struct GameTipsResource {
    std::string language;
    int gameId = 0;
    std::string path() const { return "/gameTipsService/v1/localizedTips"; }
    QueryValues query() const { return {{"languages", language}, {"gameId", std::to_string(gameId)}}; }
};

struct PlayerResource {
    int accountTypeID = -1;
    std::int64_t userID = -1;
    int originId = -1, applicationID = -1, subApplicationID = -1;
    std::string path() const { return "/players/v1"; }
    std::string id() const
    {
        return std::to_string(accountTypeID) + "/" + std::to_string(userID) + "/" + std::to_string(originId) + "/"
            + std::to_string(applicationID) + "/" + std::to_string(subApplicationID);
    }
    template <class M = PlayerResource> static constexpr auto fields()
    {
        return std::tuple{field("accountTypeID", &M::accountTypeID), field("userID", &M::userID), field("originId", &M::originId),
            field("applicationID", &M::applicationID), field("subApplicationID", &M::subApplicationID)};
    }
};
struct DeviceResource {
    PlayerResource player;
    std::string deviceID;
    std::string path() const { return player.path() + "/" + player.id() + "/devices"; }
    template <class M = DeviceResource> static constexpr auto fields() { return std::tuple{field("deviceID", &M::deviceID)}; }
};
// A reply has the player's members beside its own. readJson<DeviceResource>() is the template for all records, which reads only
// what fields() names.
inline void readJson(const Json& json, DeviceResource& device)
{
    readJson<DeviceResource>(json, device);
    readJson(json, device.player);
}
