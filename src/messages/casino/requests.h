#pragma once
#include "messages/casino/records.h"
#include "wire/envelope.h"

// Requests of the casino layer and their replies. An optional field that has its default value is not sent.

struct HarvestLobbyCreditsResponse : Response {
    std::int64_t credits = 0; // the new balance
    std::int64_t secondsToCoins = -1, secondsToSpins = -1;
    template <class M = HarvestLobbyCreditsResponse> static constexpr auto fields()
    {
        return std::tuple{
            required<Long>("A", &M::credits), optional<Long>("j", &M::secondsToCoins), optional<Long>("k", &M::secondsToSpins)};
    }
};
struct HarvestLobbyCreditsRequest {
    static constexpr MessageType MESSAGE_TYPE{0, "HarvestLobbyCoins"};
    using Reply = HarvestLobbyCreditsResponse;
    int gameId = -1; // -1: every game of the type
    int gameType = -1;
    template <class M = HarvestLobbyCreditsRequest> static constexpr auto fields()
    {
        return std::tuple{optional<Short>("G", &M::gameId), optional<Byte>("19", &M::gameType)};
    }
};

struct UpdateConfigurationResponse : Response { };
struct UpdateConfigurationRequest {
    static constexpr MessageType MESSAGE_TYPE{3, "UpdateConfiguration"};
    using Reply = UpdateConfigurationResponse;
    std::optional<VPAutoHoldBehavior> autoHoldBehavior;
    std::optional<bool> cardFlipAfterLose, doubleUpEnabled;
    std::optional<VPPlaySpeed> speed;
    std::optional<int> paytableType;
    template <class M = UpdateConfigurationRequest> static constexpr auto fields()
    {
        return std::tuple{optional<Byte>("cp.f", &M::autoHoldBehavior), optional<bool>("cp.e", &M::cardFlipAfterLose),
            optional<bool>("cp.d", &M::doubleUpEnabled), optional<Integer>("cp.a", &M::speed),
            optional<Byte>("cp.b", &M::paytableType)};
    }
};

struct PlayerCardResponse : Response {
    int playerLevel = -1;
    std::vector<PlayerCardGame> games;
    template <class M = PlayerCardResponse> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("D", &M::playerLevel), required<Records>("e", &M::games)};
    }
};
struct PlayerCardRequest {
    static constexpr MessageType MESSAGE_TYPE{9, "PlayerCard"};
    using Reply = PlayerCardResponse;
    std::int64_t accountId = -1;
    template <class M = PlayerCardRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("8", &M::accountId)};
    }
};

struct RefreshTokenResponse : Response {
    std::string applicationToken;
    std::int64_t timeToLive = 0; // milliseconds from now
    template <class M = RefreshTokenResponse> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("1", &M::applicationToken), required<Long>("16", &M::timeToLive)};
    }
};
struct RefreshTokenRequest {
    static constexpr MessageType MESSAGE_TYPE{18, "RefreshToken"};
    using Reply = RefreshTokenResponse;
    static constexpr auto fields() { return std::tuple{}; }
};

struct RedeemRewardResponse : Response {
    std::int64_t credits = -1; // the new balance
    int lobbySpins = -1; // all that the player has now
    std::vector<int> unlockGameIds, previewGameIds;
    int duration = -1, vpSkin = -1;
    template <class M = RedeemRewardResponse> static constexpr auto fields()
    {
        return std::tuple{optional<Long>("A", &M::credits), optional<Integer>("d", &M::lobbySpins),
            optional<Shorts>("26", &M::unlockGameIds), optional<Shorts>("27", &M::previewGameIds),
            optional<Integer>("23", &M::duration), optional<Byte>("o", &M::vpSkin)};
    }
};
struct RedeemRewardRequest {
    static constexpr MessageType MESSAGE_TYPE{19, "RedeemReward"};
    using Reply = RedeemRewardResponse;
    std::string notification;
    std::vector<int> unlockGameIds, previewGameIds;
    int vpSkin = -1; // the theme that the player chose
    template <class M = RedeemRewardRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("t", &M::notification), optional<Shorts>("26", &M::unlockGameIds),
            optional<Shorts>("27", &M::previewGameIds), optional<Byte>("o", &M::vpSkin)};
    }
};
