#pragma once
#include "messages/casino/records.h"
#include "wire/envelope.h"

// A gaffe is a result that a developer chooses in place of chance. With these messages a developer changes his own player.

struct GaffePlayerLobbySpinsResponse : Response { };
struct GaffePlayerLobbySpinsRequest {
    static constexpr MessageType MESSAGE_TYPE{124, "GaffePlayerLobbySpins"};
    using Reply = GaffePlayerLobbySpinsResponse;
    int lobbySpins = 0;
    template <class M = GaffePlayerLobbySpinsRequest> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("d", &M::lobbySpins)};
    }
};

struct GaffeRewardNotificationResponse : Response { };
struct GaffeRewardNotificationRequest {
    static constexpr MessageType MESSAGE_TYPE{125, "GaffeRewardNotification"};
    using Reply = GaffeRewardNotificationResponse;
    int source = 0; // the number of a NotificationSource
    std::int64_t credits = -1, friendId = -1;
    int lobbySpins = -1, unlockAnyGameCount = -1, previewAnyGameCount = -1;
    std::vector<int> unlockGameIds, previewGameIds;
    int previewStartDate = -1, previewEndDate = -1, duration = -1, vpSkin = -1, vpSkinUnlockAnyCount = -1;
    template <class M = GaffeRewardNotificationRequest> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("28", &M::source), optional<Long>("A", &M::credits),
            optional<Integer>("d", &M::lobbySpins), optional<Long>("18", &M::friendId),
            optional<Short>("24", &M::unlockAnyGameCount), optional<Shorts>("26", &M::unlockGameIds),
            optional<Short>("25", &M::previewAnyGameCount), optional<Shorts>("27", &M::previewGameIds),
            optional<Integer>("w", &M::previewStartDate), optional<Integer>("x", &M::previewEndDate),
            optional<Integer>("23", &M::duration), optional<Byte>("o", &M::vpSkin),
            optional<Short>("34", &M::vpSkinUnlockAnyCount)};
    }
};

struct GaffePlayerCreditsResponse : Response { };
struct GaffePlayerCreditsRequest {
    static constexpr MessageType MESSAGE_TYPE{126, "GaffePlayerCredits"};
    using Reply = GaffePlayerCreditsResponse;
    std::int64_t credits = 0;
    template <class M = GaffePlayerCreditsRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("A", &M::credits)};
    }
};

struct GaffeLevelsResponse : Response, MetaGameDataUpdate {
    using MetaGameDataUpdate::fields;
};
struct GaffeLevelsRequest {
    static constexpr MessageType MESSAGE_TYPE{127, "GaffeLevels"};
    using Reply = GaffeLevelsResponse;
    int playerLevel = -1, gameId = -1, gameLevel = -1;
    template <class M = GaffeLevelsRequest> static constexpr auto fields()
    {
        return std::tuple{
            optional<Integer>("D", &M::playerLevel), optional<Short>("G", &M::gameId), optional<Integer>("E", &M::gameLevel)};
    }
};
