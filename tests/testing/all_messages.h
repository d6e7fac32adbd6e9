#pragma once
#include "messages/bingo/messages.h"
#include "messages/casino/bonus.h"
#include "messages/slots/messages.h"
#include "messages/tournaments/messages.h"
#include "model/preprocessor.h"

template <class... Messages> struct MessageList {
};

// No screen sends these, and the practice server does not know them.
using OtherGamesRequests
    = MessageList<SlotInitRequest, SlotSpinRequest, SpinHistoryRequest, GetTournamentsRequest, JoinTournamentRequest,
        LeaveTournamentRequest, TournamentSlotInitRequest, TournamentSpinRequest, AcknowledgeTournamentSpinRequest,
        PlayerTournamentStatusRequest, GetPlayerTournamentsRequest, GetTournamentSnapshotRequest, ClaimTournamentWinningsRequest,
        BingoJoinRoomRequest, BingoLeaveRoomRequest, BingoBuyCardsRequest, BingoDaubRequest, BingoBingoRequest,
        BingoUsePowerupRequest, SpinLobbySlotRequest, InitLobbySlotRequest, LoadPickBonusRequest, PlayPickBonusRequest,
        BonusCompleteRequest, SlotGameUnlockRequest, PreviewGameRequest, PickVpSkinUnlockRequest, GaffePlayerLobbySpinsRequest>;
using PokerRequests = MessageList<VPInitRequest, VPListGamesRequest, VPGameStateRequest, VPResumeGameRequest, VPDealRequest,
    VPDrawRequest, VPDoubleUpDealRequest, VPDoubleUpSelectRequest, VPCompleteGameRequest, NotificationUpdateRequest,
    HarvestLobbyCreditsRequest, UpdateConfigurationRequest, PlayerCardRequest, RefreshTokenRequest, RedeemRewardRequest,
    GaffeRewardNotificationRequest, GaffePlayerCreditsRequest, GaffeLevelsRequest>;
using AllEvents = MessageList<VpGameResumedEvent, VpGameAbandonedEvent, GameToggledEvent, NotificationEvent, LobbyUpdateEvent,
    VPGameNotNewEvent, GameLevelUpEvent, PlayerLevelUpEvent, PlayerUpdatedEvent, VpSkinUnlockedEvent, GameStateChangedEvent,
    ActiveTournamentStatusEvent, PassiveTournamentStatusEvent, InProgressTournamentEvent, TournamentJoinableEvent,
    BingoPlayerJoinedEvent, BingoPlayerLeftEvent, BingoCardBuyInEvent, BingoRoundStartEvent, BingoRoundOverEvent, BingoCallEvent,
    BingoBingoEvent, AuthenticationSuccessfulEvent, AuthenticationFailedEvent>;

// Calls function(std::type_identity<Message>) for each.
template <class... Messages, class Function> void forEach(MessageList<Messages...>, Function function)
{
    (function(std::type_identity<Messages>{}), ...);
}

// Gives every field a value that is not its default.
template <class Member> void fill(Member& member)
{
    if constexpr (wire::isOptional<Member>)
        fill(member.emplace());
    else if constexpr (wire::isList<Member>)
        fill(member.emplace_back());
    else if constexpr (std::is_same_v<Member, bool>)
        member = !member;
    else if constexpr (std::is_same_v<Member, std::string>)
        member = "1";
    else if constexpr (std::is_same_v<Member, Record>)
        member.set("x", true);
    else if constexpr (requires { Member::fields(); })
        std::apply([&](const auto&... field) { (fillField(field, member), ...); }, Member::fields());
    else
        member = static_cast<Member>(1);
}
template <class Wire, class Message, class Member>
void fillField(const Field<Wire, Message, Member>& field, std::type_identity_t<Message>& message)
{
    fill(message.*field.member);
}
template <class Message, class Variant>
void fillField(const ChosenFields<Message, Variant>& chosen, std::type_identity_t<Message>& message)
{
    auto& variant = message.*chosen.member;
    // The fields before this one are filled already, and choose which struct it holds.
    wire::setIndex(variant, (message.*chosen.index)());
    std::visit([](auto& held) { fill(held); }, variant);
}
template <class Message, class Variant>
void fillField(const ChosenRecord<Message, Variant>& chosen, std::type_identity_t<Message>& message)
{
    fillField(chosen.fields, message);
}
template <class Message> Message filled()
{
    Message message;
    fill(message);
    return message;
}
