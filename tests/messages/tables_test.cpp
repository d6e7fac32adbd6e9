#include "messages/bingo/messages.h"
#include "messages/casino/bonus.h"
#include "messages/casino/events.h"
#include "messages/casino/gaffe.h"
#include "messages/casino/requests.h"
#include "messages/engine/errors.h"
#include "messages/engine/login.h"
#include "messages/poker/messages.h"
#include "messages/slots/messages.h"
#include "messages/tournaments/messages.h"
#include <doctest/doctest.h>

namespace {
template <class Wire> std::string kind()
{
    if constexpr (std::is_same_v<Wire, Byte>)
        return "b";
    else if constexpr (std::is_same_v<Wire, Short>)
        return "s";
    else if constexpr (std::is_same_v<Wire, Integer>)
        return "i";
    else if constexpr (std::is_same_v<Wire, Long>)
        return "l";
    else if constexpr (std::is_same_v<Wire, bool>)
        return "f";
    else if constexpr (std::is_same_v<Wire, double>)
        return "d";
    else if constexpr (std::is_same_v<Wire, std::string>)
        return "t";
    else if constexpr (std::is_same_v<Wire, Record>)
        return "r";
    else
        return kind<typename Wire::value_type>() + "[]";
}

// A message's fields as "KEY kind"; a key with ? may be missing when the message is read. "? r" without a key stands for
// chosenFields().
template <class Message> std::string fieldsOf()
{
    std::string result;
    const auto add = [&result](const auto& field) {
        result += (result.empty() ? "" : ", ") + std::string(field.key) + (field.presence == Presence::Required ? " " : "? ")
            + kind<typename std::remove_reference_t<decltype(field)>::Kind>();
    };
    std::apply([&](const auto&... field) { (add(field), ...); }, Message::fields());
    return result;
}

struct Listed {
    std::string found, expected;
};
template <class Message> Listed row(const char* fields)
{
    return {fieldsOf<Message>(), fields};
}
template <class Request> Listed row(int id, const char* name, const char* request, const char* reply)
{
    const auto head = [](int number, std::string_view text) { return std::to_string(number) + " " + std::string(text) + ": "; };
    return {head(Request::MESSAGE_TYPE.id, Request::MESSAGE_TYPE.name) + fieldsOf<Request>() + " -> "
            + fieldsOf<typename Request::Reply>(),
        head(id, name) + request + " -> " + reply};
}
template <class Event> Listed row(int id, const char* name, const char* fields)
{
    return {std::to_string(Event::MESSAGE_TYPE.id) + " " + std::string(Event::MESSAGE_TYPE.name) + ": " + fieldsOf<Event>(),
        std::to_string(id) + " " + name + ": " + fields};
}

const char* const STATE = "o s[], D s, p? b, T l, r? f, Z? l, x? s[], h? b, 1? s[], AO? f, d? r, B? r";
const char* const REELS = "3? i[], 4? i[], 5? b[], 8? b[], AJ? b[], g? b[], J? r[]";
const char* const SPIN_FIELDS = "t? l, 9 l, 6 l, 7 i, 2 r[]";
const char* const UPDATE
    = "B? l, D? i, A? l, d? i, C? l, E? i, i? l, J? i, G? s, u? l, l? l[], K? l[], L? l[], m? l[], 39? r[], 40? r[]";
const char* const NOTIFICATION_FIELDS = "AE b, 20? t, AD t, AC b, AF b, AL? t, AM? t, f? t, B? r";
}

TEST_CASE("messages: ids, names, keys and kinds are the agreed ones")
{
    const Listed rows[] = {
        // the hand
        row<VPInitRequest>(-9, "VPInit", "D s", "T i, g r[], W? s[], B? r"),
        row<VPListGamesRequest>(-13, "VPListGames", "r? f", "c r[]"),
        row<VPGameStateRequest>(-12, "VPGameState", "q t", STATE),
        row<VPResumeGameRequest>(-18, "VPResumeGame", "q t", STATE),
        row<VPDealRequest>(-10, "VPDeal", "D s, T l, U? s[]", "q t, o s[], p? b, B? r"),
        row<VPDrawRequest>(-11, "VPDraw", "q t, o? s[], AN? b[], U? s[], B? r", "o s[], Z? l, p? b, 1? s[]"),
        row<VPDoubleUpDealRequest>(-16, "VPDoubleUpDeal", "q t, U? s[]", "h s"),
        row<VPDoubleUpSelectRequest>(-17, "VPDoubleUpSelect", "q t, h b", "1? f, Z l, o s[]"),
        row<VPCompleteGameRequest>(-15, "VPCompleteGame", "q t", "Z l, 9 l, B? r"),
        row<VpGameResumedEvent>(-21, "VpGameResumedEvent", "q t, f t"),
        row<VpGameAbandonedEvent>(-22, "VpGameAbandonedEvent", "q t, D s"),
        row<VPPayline>("E i, h b, i t, z? i, o r[]"),
        row<SampleHandCard>("h s, b? f"),
        // login, catalogue, notifications
        row<AuthRequest>("cl.4? t, cl.1? i, cl.0? t, cl.3? t, cl.2? t, c? t, 1? t"),
        row<LoginRecord>("B r"),
        row<AuthenticationFailedEvent>(-7, "AuthenticationFailed", "S t"),
        row<AuthenticationSuccessfulEvent>(-8, "AuthenticationSuccessful", "e? r, 9 l, AB l, f s, AK s[], AI? t, c r[], AD? r[]"),
        row<GameRecord>("D s, b f, AE b, d? r, B? r, e? r"),
        row<GameInstance>("D s, q t, f? t"),
        row<GameToggledEvent>(-6, "GameToggled", "D s, b f"),
        row<NotificationUpdateRequest>(-19, "NotificationUpdate", "AD t, AC b", ""),
        row<NotificationEvent>(-20, "NotificationEvent", NOTIFICATION_FIELDS),
        // the casino's records
        row<PlayerLoginData>(
            "B l, D i, j l, k l, d i, U? t, V? t, l l[], K l[], 6? r[], 29? r[], u? r, cp.f? b, cp.e? f, cp.d? f, "
            "cp.c? b, cp.a? i, cp.b? b, m l[], o b[], p? r[]"),
        row<PlayerRecord>("8? l, 37? l, Z? t, N? i, D? i, 7? f, R? t"),
        row<SystemMessage>("30 l, 31 t, 32 t, 33 l"),
        row<Harvest>("0? l, 1? l"),
        row<VPSkin>("37 b, 31 t, 32? t, 36 t"),
        row<GamePlayerData>("E? i, C? l, h? f, v s, y? s, w? i, x? i, A? l, 23? i, 46? l, L? l[]"),
        row<GameCasinoData>(
            "H? f, 11? f, 67? i, 41? l, 42? s, 43? l, 44? s, 45? l, 53? l, 47? t, 56? t, 60? t, 58? t, 57? t, 59? t, l? l[]"),
        row<LevelUpDetails>("38? i, d? i, A? l"),
        row<PlayerCardGame>("G s, E? i, A l, n? l, e? l, 35? l"),
        row<GameInitContext>("C l, E i, 6? r[]"),
        row<GameFriend>("8 l, 7 f, E i"),
        row<VPDealContext>("g? b[]"),
        row<VPDrawData>("o b"),
        // the casino's requests and events
        row<HarvestLobbyCreditsRequest>(0, "HarvestLobbyCoins", "G? s, 19? b", "A l, j? l, k? l"),
        row<UpdateConfigurationRequest>(3, "UpdateConfiguration", "cp.f? b, cp.e? f, cp.d? f, cp.a? i, cp.b? b", ""),
        row<PlayerCardRequest>(9, "PlayerCard", "8 l", "D i, e r[]"),
        row<RefreshTokenRequest>(18, "RefreshToken", "", "1 t, 16 l"),
        row<RedeemRewardRequest>(19, "RedeemReward", "t t, 26? s[], 27? s[], o? b", "A? l, d? i, 26? s[], 27? s[], 23? i, o? b"),
        row<GaffePlayerLobbySpinsRequest>(124, "GaffePlayerLobbySpins", "d i", ""),
        row<GaffeRewardNotificationRequest>(125, "GaffeRewardNotification",
            "28 b, A? l, d? i, 18? l, 24? s, 26? s[], 25? s, 27? s[], w? i, x? i, 23? i, o? b, 34? s", ""),
        row<GaffePlayerCreditsRequest>(126, "GaffePlayerCredits", "A l", ""),
        row<GaffeLevelsRequest>(127, "GaffeLevels", "D? i, G? s, E? i", UPDATE),
        row<LobbyUpdateEvent>(4, "LobbyUpdateEvent", "A l, d? i, j? l, k? l, e? r[], u? r"),
        row<VPGameNotNewEvent>(5, "VPGameNotNewEvent", "G s"),
        row<GameLevelUpEvent>(6, "GameLevelUpEvent", "A l, d i, E i, G s, u? l, L l[]"),
        row<PlayerLevelUpEvent>(7, "PlayerLevelUpEvent", "A l, d i, D i, K l[], l? i[], m? i[], B? l"),
        row<PlayerUpdatedEvent>(8, "PlayerUpdatedEvent", "A? l, G? s, C? l, B? l"),
        row<VpSkinUnlockedEvent>(11, "VpSkinUnlockedEvent", "o b"),
        row<GameStateChangedEvent>(12, "GameStateChangedEvent", "G? s, v? s, 23? i, y? i"),
        row<SpinLobbySlotRequest>(2, "SpinLobbySlot", "r? b", "4? l, A? l, d i, r b, 3 i[]"),
        row<InitLobbySlotRequest>(13, "InitLobbySlot", "", "3 i[], 2 i[]"),
        row<LoadPickBonusRequest>(14, "LoadPickBonus", "t t, z? s", "5? r[], 9 r[]"),
        row<PlayPickBonusRequest>(15, "PlayPickBonus", "t t, 10 s", "5 r, 0? s, 4? l, A? l, d? i, 17? s[]"),
        row<SlotGameUnlockRequest>(16, "SlotGameUnlock", "t? t, G s", ""),
        row<BonusCompleteRequest>(17, "BonusComplete", "", ""),
        row<PreviewGameRequest>(20, "PreviewGame", "G? s, t? t", "G s, 23 i"),
        row<PickVpSkinUnlockRequest>(10, "PickVpSkinUnlock", "o b, t? t, z? f", ""),
        row<PickBonusCell>("10 s, 0 s"),
        row<PickAPrizeLegendEntry>("0 s, 12 l"),
        // slot machines
        row<SlotInitRequest>(-1, "SlotInit", "D s", (REELS + std::string(", B? r")).c_str()),
        row<SlotSpinRequest>(-2, "SlotSpin", "B? r, D s, AG? i, AH? i, W? f, T? r, U? r", SPIN_FIELDS),
        row<SpinHistoryRequest>(-14, "SpinHistory", "w s, D? s, y? t", "v r[]"),
        row<SpinHistoryEntry>("s l, t l, G l, u l, D s, 2 r[], AA? r"),
        row<OriginalSlotSpin>("D s, T? r"),
        row<SlotBet>("E i, F s, G l"),
        row<SlotGaffe>("H? i[], I? i[], J? b[], V? b[], K? b[], L? b[], M? t, N? t"),
        row<SlotSymbol>("h b, i t, j b, k b, l b"),
        row<SlotSpinContext>("13 f, 14 f, 15 f"),
        row<SpinRecord>("d? r, B? r, V? b[], H? i[], W f, X f, Y f, Z l, 0 s, m f, n f, 1 r[]"),
        row<SlotOutcome>("J b, A l, B i, ? r"),
        row<PickBonusOutcome>("F i[], G i[]"),
        row<ScatterRecordOutcome>("C i, H i[], E i"),
        row<PaylineOutcome>("C i, D i, E i, I f"),
        row<WaysOutcome>("C i, K i, L i, E i, I f"),
        row<BonusMajorOutcome>("M i"),
        row<MysteryBucksOutcome>("N i, O i"),
        row<GroupPaysOutcome>("C i, E i, H i[]"),
        row<ScatterBucksOutcome>("N i, O i"),
        row<CaptureOutcome>("E i, P l"),
        row<RandomMultiplierOutcome>("Q i, R i"),
        row<EmptyOutcome>(""),
        row<ScatterBucksDisplayOutcome>("S? i[], T? i[], U l, V i"),
        row<OffsetPaylineOutcome>("C i, D i, E i, W i, I f"),
        row<BlockBucksOutcome>("C i, E i, X i[]"),
        row<LineScatterOutcome>("C i, E i, D i, N i[]"),
        // their tournaments
        row<ClaimTournamentWinningsRequest>(-23, "ClaimTournamentWinnings", "AD t", "9 l, B? r"),
        row<GetTournamentsRequest>(-24, "GetTournaments", "", "AP r[]"),
        row<JoinTournamentRequest>(-25, "JoinTournament", "AQ? t, D? s, AW? l", "AW l, AV s, AX l, AY s, 9? l, CA r, BG r, B? r"),
        row<LeaveTournamentRequest>(-26, "LeaveTournament", "AW l", ""),
        row<TournamentSpinRequest>(-27, "TournamentSpin", "AW l, D s, AG? i, AH? i, W? f, U? r", SPIN_FIELDS),
        row<PlayerTournamentStatusRequest>(-28, "PlayerTournamentStatus", "AW l, AZ l", "AC t, AX l, BE l, AV s, Z? l, BA? s"),
        row<AcknowledgeTournamentSpinRequest>(-29, "AcknowledgeTournamentSpin", "AW l", ""),
        row<GetPlayerTournamentsRequest>(-32, "GetPlayerTournaments", "AZ l, AC? t", "AP r[]"),
        row<TournamentSlotInitRequest>(-34, "TournamentSlotInit", "D s, AW l", (std::string("E i, G l, BK d, ") + REELS).c_str()),
        row<GetTournamentSnapshotRequest>(-35, "GetTournamentSnapshot", "AW l", "CA r, B? r"),
        row<ActiveTournamentStatusEvent>(-30, "ActiveTournamentStatusEvent", "AW l, BB r[], BD? r[], BA? s, B? r"),
        row<PassiveTournamentStatusEvent>(-31, "PassiveTournamentStatusEvent", "AW l, BA s"),
        row<InProgressTournamentEvent>(-33, "InProgressTournamentEvent", "AW l, i? t, BE? l, AI? t"),
        row<TournamentJoinableEvent>(-50, "TournamentJoinableEvent", "AQ t, CM f"),
        row<TournamentExtraData>("61? r[]"),
        row<Tournament>("AQ t, i t, AR? t, c r[], AS l, AT l[], BF l[], AU s, AV s, b f, BH? i, BI l, BJ l, CB? f, CM? f"),
        row<TournamentSlotGame>("F? i, E i, G l, D s"),
        row<TournamentSnapshot>("i t, AC t, BL l, AQ t, BB r[], AT l[], BF l[], BH? i"),
        row<TournamentScoreEntry>("AZ l, AX l, BA? s, Z? l, D? s, AV? s"),
        row<TournamentScore>("AZ l, AX l"),
        row<PlayerTournament>("AW l, AC t, AX l, AV s, D s, AQ t, Z? l, BA? s, i? t, AI? t, BC? l"),
        row<TournamentBigWin>("AZ l, D s, u l"),
        // bingo
        row<BingoJoinRoomRequest>(-36, "BingoJoinRoom", "BM s", "BN l, CJ? b, BO r[], AC? r"),
        row<BingoLeaveRoomRequest>(-37, "BingoLeaveRoom", "BN l", ""),
        row<BingoBuyCardsRequest>(-38, "BingoBuyCards", "BN l, BP b", "BP r[]"),
        row<BingoDaubRequest>(-39, "BingoDaub", "BN l, CC b, CD s, BW f", "CE f, BS? r[], BR? s, BZ? f, CJ? b"),
        row<BingoBingoRequest>(-40, "BingoBingo", "BN l, CC b", "CI? f, CE f, ? r"),
        row<BingoUsePowerupRequest>(-49, "BingoUsePowerup", "BN l", "BL l, AE s, B r"),
        row<BingoPlayerJoinedEvent>(-41, "BingoPlayerJoinedEvent", "BN l"),
        row<BingoPlayerLeftEvent>(-42, "BingoPlayerLeftEvent", "BN l, AZ l"),
        row<BingoCardBuyInEvent>(-43, "BingoCardBuyInEvent", "BN l, BO i, BP i, BX? i"),
        row<BingoRoundStartEvent>(-44, "BingoRoundStartEvent", "BN l, CL? s"),
        row<BingoRoundOverEvent>(-45, "BingoRoundOverEvent", "BN l, BL l"),
        row<BingoCallEvent>(-46, "BingoCallEvent", "BN l, AE s, BW s"),
        row<BingoBingoEvent>(-47, "BingoBingoEvent", "BN l, AZ l, BX? i, BA i"),
        row<BingoCard>("BU s, BV s, CI? f, BQ r[]"),
        row<BingoSpace>("BW s, CI? f, BS? r[]"),
        row<BingoCall>("AE s, BW s"),
        row<BingoGameState>("CH f, CG? l, BX? i, CF? r[]"),
        row<BingoLoot>("AE s, k? l"),
        row<BingoRank>("BA i"),
        row<BingoPowerup>("D r[]"),
        row<BingoPowerupSpace>("E b, F s"),
        // the kinds of notifications
        row<VpSkinUnlockNotification>("20? t, o? b, E? i, G? s"),
        row<UnlockAnySlotsGameNotification>("0? t, G? s, 28? b"),
        row<SlotsPickGameNotification>(""),
        row<LostBonusNotification>("G? s"),
        row<RewardNotification>("A? l, d? i, 18? l, 26? s[], 24? s, 25? i, 27? s[], w? i, x? i, 23? i, 28? b, 34? s, o? b, G? s"),
        row<PurchaseCompleteNotification>(
            "21? t, A? l, o? b, 34? s, d? i, 24? s, 26? s[], 25? s, 27? s[], w? i, x? i, 23? i, y? i"),
        row<GamePreviewNotification>("G? s, w? i, x? i, 23? i, y? i"),
        row<TournamentCompleteNotification>("62 s, A? l, 66? l"),
    };
    for (const auto& r : rows)
        CHECK(r.found == r.expected);
}

TEST_CASE("messages: error codes and their names")
{
    const char* const engine[] = {"Unknown", "RequestIdNotSpecified", "MessageTypeNotSpecified", "MessageTypeNotRegistered",
        "TransactionHandleNotSpecified", "TransactionHandleNotRegistered", "PayloadNotSpecified", "GameIdNotSpecified",
        "BetNotSpecified", "GaffeNotSpecified", "PayloadSpecifiedWhereNoneExpected", "InvalidGameId", "InsufficientPermission",
        "StakingError", "EngineValidationError", "EventNotSpecified", "NotEnoughLobbySpins", "NotValidated", "CardsNotDealt",
        "GameNotCreated", "InvalidBet", "GameNotInProgress", "FailedToHoldCards", "GameNotInitialised", "GameNotEnabled",
        "InsufficientCredits", "InvalidDuplicateLogin", "UserNotFound", "CannotChangeNotificationState", "NotificationNotFound",
        "InvalidGameState", "InvalidCard", "CardsNotInHand", "SessionStillActive", "MissingProtocolField", "InvalidTournament",
        "NotEnoughSpins", "NotificationNotOpen", "InvalidNotification", "AnotherSessionPlayingTournament", "TournamentComplete"};
    const char* const casino[] = {"NoCoinsAvailableToHarvest", "NoLobbySpinsAvailable", "SkinNotUnlocked", "LobbySpinError",
        "ErrorUpdatingConfiguration", "NotificationNotFound", "InvalidNotification", "TokenExpired", "LoginPayloadMissing",
        "TokenIsOutOfRefreshes", "NoGaffePermission", "NotificationInProgress", "PickAPrizeError", "WalletError", "InvalidSkin",
        "SkinAlreadyUnlocked", "CountMismatch", "InvalidCreditValue", "GameReserved"};
    int code = 0;
    for (const auto* name : engine)
        CHECK(errorName(--code) == name);
    CHECK(errorName(code - 1) == "-42");
    code = 0;
    for (const auto* name : casino)
        CHECK(errorName(code++) == name);
    CHECK(errorName(code) == "19");
    CHECK(errorName(Response::NO_CODE).empty());
}
