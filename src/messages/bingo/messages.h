#pragma once
#include "messages/bingo/records.h"
#include "wire/envelope.h"

// A player joins a room by its id. All later messages name the instance of the room in which he plays. Until the player has
// joined, that instance is not known, and its member is empty.

struct BingoJoinRoomResponse : Response {
    std::optional<std::int64_t> roomInstanceId;
    int daubs = 0;
    Records players; // the server always sends them, but nobody reads them
    std::optional<BingoGameState> state;
    template <class M = BingoJoinRoomResponse> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), optional<Byte>("CJ", &M::daubs),
            required<Records>("BO", &M::players), optional<Record>("AC", &M::state)};
    }
};
struct BingoJoinRoomRequest {
    static constexpr MessageType MESSAGE_TYPE{-36, "BingoJoinRoom"};
    using Reply = BingoJoinRoomResponse;
    int roomId = 0;
    template <class M = BingoJoinRoomRequest> static constexpr auto fields()
    {
        return std::tuple{required<Short>("BM", &M::roomId)};
    }
};

struct BingoLeaveRoomResponse : Response { };
struct BingoLeaveRoomRequest {
    static constexpr MessageType MESSAGE_TYPE{-37, "BingoLeaveRoom"};
    using Reply = BingoLeaveRoomResponse;
    std::optional<std::int64_t> roomInstanceId;
    template <class M = BingoLeaveRoomRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId)};
    }
};

struct BingoBuyCardsResponse : Response {
    std::vector<BingoCard> cards;
    template <class M = BingoBuyCardsResponse> static constexpr auto fields()
    {
        return std::tuple{required<Records>("BP", &M::cards)};
    }
};
struct BingoBuyCardsRequest {
    static constexpr MessageType MESSAGE_TYPE{-38, "BingoBuyCards", MessageType::DoNotSendAgain};
    using Reply = BingoBuyCardsResponse;
    std::optional<std::int64_t> roomInstanceId;
    int cards = 0;
    template <class M = BingoBuyCardsRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), required<Byte>("BP", &M::cards)};
    }
};

struct BingoDaubResponse : Response {
    bool isValid = false;
    std::vector<BingoLoot> loot;
    int powerup = 0;
    bool wild = false;
    int daubs = 0;
    template <class M = BingoDaubResponse> static constexpr auto fields()
    {
        return std::tuple{required<bool>("CE", &M::isValid), optional<Records>("BS", &M::loot),
            optional<Short>("BR", &M::powerup), optional<bool>("BZ", &M::wild), optional<Byte>("CJ", &M::daubs)};
    }
};
struct BingoDaubRequest {
    static constexpr MessageType MESSAGE_TYPE{-39, "BingoDaub"};
    using Reply = BingoDaubResponse;
    std::optional<std::int64_t> roomInstanceId;
    int cardIndex = 0, spaceIndex = 0;
    bool value = true;
    template <class M = BingoDaubRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), required<Byte>("CC", &M::cardIndex),
            required<Short>("CD", &M::spaceIndex), required<bool>("BW", &M::value)};
    }
};

struct BingoRank {
    int rank = 0;
    template <class M = BingoRank> static constexpr auto fields() { return std::tuple{required<Integer>("BA", &M::rank)}; }
};
struct BingoBingoResponse : Response {
    bool lock = true, isValid = false;
    std::variant<NoFields, BingoRank> details; // only a valid bingo has a rank
    std::size_t detailsIndex() const { return isValid ? 1 : 0; }
    int rank() const { return details.index() == 0 ? -1 : std::get<BingoRank>(details).rank; }
    template <class M = BingoBingoResponse> static constexpr auto fields()
    {
        return std::tuple{
            optional<bool>("CI", &M::lock), required<bool>("CE", &M::isValid), chosenFields(&M::details, &M::detailsIndex)};
    }
};
struct BingoBingoRequest {
    static constexpr MessageType MESSAGE_TYPE{-40, "BingoBingo"};
    using Reply = BingoBingoResponse;
    std::optional<std::int64_t> roomInstanceId;
    int cardIndex = 0;
    template <class M = BingoBingoRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), required<Byte>("CC", &M::cardIndex)};
    }
};

struct BingoUsePowerupResponse : Response {
    std::optional<std::int64_t> timeRemaining;
    BingoPowerupType type{};
    std::optional<BingoPowerup> powerup;
    template <class M = BingoUsePowerupResponse> static constexpr auto fields()
    {
        return std::tuple{
            required<Long>("BL", &M::timeRemaining), required<Short>("AE", &M::type), required<Record>("B", &M::powerup)};
    }
};
struct BingoUsePowerupRequest {
    static constexpr MessageType MESSAGE_TYPE{-49, "BingoUsePowerup", MessageType::DoNotSendAgain};
    using Reply = BingoUsePowerupResponse;
    std::optional<std::int64_t> roomInstanceId;
    template <class M = BingoUsePowerupRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId)};
    }
};

struct BingoPlayerJoinedEvent {
    static constexpr MessageType MESSAGE_TYPE{-41, "BingoPlayerJoinedEvent"};
    std::int64_t roomInstanceId = 0;
    template <class M = BingoPlayerJoinedEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId)};
    }
};
struct BingoPlayerLeftEvent {
    static constexpr MessageType MESSAGE_TYPE{-42, "BingoPlayerLeftEvent"};
    std::int64_t roomInstanceId = 0, playerId = 0;
    template <class M = BingoPlayerLeftEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), required<Long>("AZ", &M::playerId)};
    }
};
struct BingoCardBuyInEvent {
    static constexpr MessageType MESSAGE_TYPE{-43, "BingoCardBuyInEvent"};
    std::int64_t roomInstanceId = 0;
    int players = 0, cards = 0, bingos = -1;
    template <class M = BingoCardBuyInEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), required<Integer>("BO", &M::players),
            required<Integer>("BP", &M::cards), optional<Integer>("BX", &M::bingos)};
    }
};
struct BingoRoundStartEvent {
    static constexpr MessageType MESSAGE_TYPE{-44, "BingoRoundStartEvent"};
    std::int64_t roomInstanceId = 0;
    int balls = -1;
    template <class M = BingoRoundStartEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), optional<Short>("CL", &M::balls)};
    }
};
struct BingoRoundOverEvent {
    static constexpr MessageType MESSAGE_TYPE{-45, "BingoRoundOverEvent"};
    std::int64_t roomInstanceId = 0, timeRemaining = 0;
    template <class M = BingoRoundOverEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), required<Long>("BL", &M::timeRemaining)};
    }
};
struct BingoCallEvent {
    static constexpr MessageType MESSAGE_TYPE{-46, "BingoCallEvent"};
    std::int64_t roomInstanceId = 0;
    int type = 0, value = 0;
    template <class M = BingoCallEvent> static constexpr auto fields()
    {
        return std::tuple{
            required<Long>("BN", &M::roomInstanceId), required<Short>("AE", &M::type), required<Short>("BW", &M::value)};
    }
};
struct BingoBingoEvent {
    static constexpr MessageType MESSAGE_TYPE{-47, "BingoBingoEvent"};
    std::int64_t roomInstanceId = 0, playerId = 0;
    int bingos = -1, rank = 0;
    template <class M = BingoBingoEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("BN", &M::roomInstanceId), required<Long>("AZ", &M::playerId),
            optional<Integer>("BX", &M::bingos), required<Integer>("BA", &M::rank)};
    }
};
