#pragma once
#include "messages/casino/records.h"

// Another player, such as a friend.
struct PlayerRecord {
    static constexpr bool LEFT_OUT_IF_BROKEN = true;
    std::int64_t userId = -1;
    std::string externalId; // the name or number with which the account logs in
    int accountTypeId = -1, playerLevel = -1;
    bool online = false;
    std::string displayName;
    template <class M = PlayerRecord> static constexpr auto fields()
    {
        return std::tuple{alsoReadFrom<Long>("8", &M::userId), optional<Long>("37", &M::userId),
            optional<std::string>("Z", &M::externalId), optional<Integer>("N", &M::accountTypeId),
            optional<Integer>("D", &M::playerLevel), alwaysWritten<bool>("7", &M::online),
            alwaysWritten<std::string>("R", &M::displayName)};
    }
};

struct SystemMessage {
    static constexpr bool LEFT_OUT_IF_BROKEN = true;
    std::int64_t id = 0;
    std::string title, message;
    std::int64_t expiration = 0; // milliseconds from now; in the model, a time of Clock::uptime()
    template <class M = SystemMessage> static constexpr auto fields()
    {
        return std::tuple{required<Long>("30", &M::id), required<std::string>("31", &M::title),
            required<std::string>("32", &M::message), required<Long>("33", &M::expiration)};
    }
};

// What a login tells about the player himself. The fields of his settings (VPConfig) are in the same record.
struct PlayerLoginData : VPConfig {
    std::int64_t playerExperience = 0;
    int playerLevel = -1, lobbySpins = -1;
    std::int64_t secondsToCoins = -1, secondsToSpins = -1;
    std::string firstName, lastName;
    std::vector<std::int64_t> betMultipliers, playerLevelThresholds, vpBetMultipliers;
    std::vector<PlayerRecord> friends;
    std::vector<SystemMessage> systemMessages;
    std::optional<Harvest> harvest;
    std::vector<int> vpSkins; // themes that the player owns
    std::vector<VPSkin> vpSkinsList; // themes that the server offers
    template <class M = PlayerLoginData> static constexpr auto fields()
    {
        return std::tuple_cat(std::tuple{required<Long>("B", &M::playerExperience), required<Integer>("D", &M::playerLevel),
                                  required<Long>("j", &M::secondsToCoins), required<Long>("k", &M::secondsToSpins),
                                  required<Integer>("d", &M::lobbySpins), alwaysWritten<std::string>("U", &M::firstName),
                                  alwaysWritten<std::string>("V", &M::lastName), required<Longs>("l", &M::betMultipliers),
                                  required<Longs>("K", &M::playerLevelThresholds), optional<Records>("6", &M::friends),
                                  optional<Records>("29", &M::systemMessages), optional<Record>("u", &M::harvest)},
            M::VPConfig::fields(),
            std::tuple{required<Longs>("m", &M::vpBetMultipliers), required<std::vector<Byte>>("o", &M::vpSkins),
                alwaysWritten<Records>("p", &M::vpSkinsList)});
    }
};
