#pragma once
#include "messages/casino/notifications.h"
#include "wire/envelope.h"

enum class NotificationState { Open, InProgress, Closed };
enum class NotificationCause { Creation, UserAction, AutoReset }; // only Creation brings a new notification

// Something that the server keeps for a player until it is dealt with.
struct Notification {
    static constexpr bool LEFT_OUT_IF_BROKEN = true;
    static constexpr int MESSAGE = -1; // a type that has only the common fields
    using Details = std::variant<NoFields, VpSkinUnlockNotification, UnlockAnySlotsGameNotification, SlotsPickGameNotification,
        LostBonusNotification, RewardNotification, PurchaseCompleteNotification, GamePreviewNotification,
        TournamentCompleteNotification>;

    int type = 0; // the index of the details, or MESSAGE
    std::string id;
    NotificationState state = NotificationState::Open;
    NotificationCause cause = NotificationCause::Creation;
    std::string title, message;
    std::string session; // the game session that it belongs to, if any
    std::string campaignId; // under a key of the casino's, whose name the log does not show here
    Details details;

    std::size_t detailsIndex() const { return std::size_t(type); }
    bool isKnown() const { return type == MESSAGE || details.index() > 0; }
    const RewardNotification* reward() const { return std::get_if<RewardNotification>(&details); }
    template <class M = Notification> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("AE", &M::type), optional<std::string>("20", &M::campaignId),
            required<std::string>("AD", &M::id), required<Byte>("AC", &M::state), required<Byte>("AF", &M::cause),
            optional<std::string>("AL", &M::title), optional<std::string>("AM", &M::message),
            optional<std::string>("f", &M::session), chosenRecord("B", &M::details, &M::detailsIndex)};
    }
};

struct NotificationEvent : Notification {
    static constexpr MessageType MESSAGE_TYPE{-20, "NotificationEvent"};
};

struct NotificationUpdateResponse : Response { };
struct NotificationUpdateRequest {
    static constexpr MessageType MESSAGE_TYPE{-19, "NotificationUpdate"};
    using Reply = NotificationUpdateResponse;
    std::string notification;
    NotificationState state = NotificationState::Open;
    template <class M = NotificationUpdateRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("AD", &M::notification), required<Byte>("AC", &M::state)};
    }
};
