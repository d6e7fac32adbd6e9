#pragma once
#include "messages/casino/records.h"

// Each kind of notification has these fields besides those that all kinds have (engine/notification.h).

// Where a reward comes from. RewardSystem rewards new levels; screens do not tell the others apart.
enum class NotificationSource { None = 0, RewardSystem = 1, LobbySlot = 2, CST = 3, PickAPrize = 4 };

struct VpSkinUnlockNotification {
    std::string reward; // under the key that elsewhere means CampaignId
    int vpSkin = -1, gameLevel = -1, gameId = -1;
    template <class M = VpSkinUnlockNotification> static constexpr auto fields()
    {
        return std::tuple{optional<std::string>("20", &M::reward), optional<Byte>("o", &M::vpSkin),
            optional<Integer>("E", &M::gameLevel), optional<Short>("G", &M::gameId)};
    }
};

struct UnlockAnySlotsGameNotification {
    std::string reward;
    int gameId = -1, source = -1;
    template <class M = UnlockAnySlotsGameNotification> static constexpr auto fields()
    {
        return std::tuple{
            optional<std::string>("0", &M::reward), optional<Short>("G", &M::gameId), optional<Byte>("28", &M::source)};
    }
};

struct SlotsPickGameNotification {
    static constexpr auto fields() { return std::tuple{}; }
};

struct LostBonusNotification {
    int gameId = 0;
    template <class M = LostBonusNotification> static constexpr auto fields()
    {
        return std::tuple{optional<Short>("G", &M::gameId)};
    }
};

// This notification stays until the player redeems it.
struct RewardNotification {
    enum RewardType { None = -1, Credits = 1, LobbySpins = 2 };

    std::int64_t credits = -1;
    int lobbySpins = -1;
    std::int64_t friendId = -1; // the friend who has accepted the player's invitation, if that earned the reward
    std::vector<int> unlockGameIds, previewGameIds;
    int unlockAnyGameCount = -1, previewAnyGameCount = -1; // games of the player's choice
    int previewStartDate = -1, previewEndDate = -1, duration = -1;
    NotificationSource source = NotificationSource::None;
    int vpSkinUnlockAnyCount = -1; // themes of the player's choice
    int vpSkin = -1, gameId = -1;

    RewardType rewardType() const { return lobbySpins != -1 ? LobbySpins : credits != -1 ? Credits : None; }
    template <class M = RewardNotification> static constexpr auto fields()
    {
        return std::tuple{optional<Long>("A", &M::credits), optional<Integer>("d", &M::lobbySpins),
            optional<Long>("18", &M::friendId), optional<Shorts>("26", &M::unlockGameIds),
            optional<Short>("24", &M::unlockAnyGameCount), optional<Integer>("25", &M::previewAnyGameCount),
            optional<Shorts>("27", &M::previewGameIds), optional<Integer>("w", &M::previewStartDate),
            optional<Integer>("x", &M::previewEndDate), optional<Integer>("23", &M::duration), optional<Byte>("28", &M::source),
            optional<Short>("34", &M::vpSkinUnlockAnyCount), optional<Byte>("o", &M::vpSkin), optional<Short>("G", &M::gameId)};
    }
};

struct PurchaseCompleteNotification {
    std::string itemType;
    std::int64_t credits = -1;
    int vpSkins = -1; // the id of one theme
    int vpSkinUnlockAnyCount = -1, lobbySpins = -1, unlockAnyGameCount = -1, previewAnyGameCount = -1;
    std::vector<int> unlockGameIds, previewGameIds;
    int previewStartDate = -1, previewEndDate = -1, duration = -1;
    int previewTargetLevel = -1; // other records call this previewLevelTarget
    template <class M = PurchaseCompleteNotification> static constexpr auto fields()
    {
        return std::tuple{optional<std::string>("21", &M::itemType), optional<Long>("A", &M::credits),
            optional<Byte>("o", &M::vpSkins), optional<Short>("34", &M::vpSkinUnlockAnyCount),
            optional<Integer>("d", &M::lobbySpins), optional<Short>("24", &M::unlockAnyGameCount),
            optional<Shorts>("26", &M::unlockGameIds), optional<Short>("25", &M::previewAnyGameCount),
            optional<Shorts>("27", &M::previewGameIds), optional<Integer>("w", &M::previewStartDate),
            optional<Integer>("x", &M::previewEndDate), optional<Integer>("23", &M::duration),
            optional<Integer>("y", &M::previewTargetLevel)};
    }
};

struct GamePreviewNotification {
    int gameId = -1, previewStartDate = -1, previewEndDate = -1, duration = -1, previewLevelTarget = -1;
    template <class M = GamePreviewNotification> static constexpr auto fields()
    {
        return std::tuple{optional<Short>("G", &M::gameId), optional<Integer>("w", &M::previewStartDate),
            optional<Integer>("x", &M::previewEndDate), optional<Integer>("23", &M::duration),
            optional<Integer>("y", &M::previewLevelTarget)};
    }
};

struct TournamentCompleteNotification {
    int rank = 0;
    std::int64_t credits = -1, tournamentInstanceId = -1;
    template <class M = TournamentCompleteNotification> static constexpr auto fields()
    {
        return std::tuple{
            required<Short>("62", &M::rank), optional<Long>("A", &M::credits), optional<Long>("66", &M::tournamentInstanceId)};
    }
};
