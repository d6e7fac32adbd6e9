#include "messages/engine/keys.h"
#include <algorithm>

namespace {
struct Key {
    std::string_view id, name;
};
// clang-format off
constexpr Key ENGINE[]{
    {"A", "MessageType"}, {"B", "Payload"}, {"C", "TransactionHandle"}, {"D", "GameId"}, {"E", "Multiplier"},
    {"F", "LinesPlayed"}, {"G", "TotalBet"}, {"H", "Stops"}, {"I", "BonusStops"}, {"J", "Symbols"}, {"K", "BonusSymbols"},
    {"L", "BonusReplacement"}, {"M", "Option"}, {"N", "BonusOption"}, {"O", "RequestId"}, {"P", "ResponseId"},
    {"Q", "IsSuccess"}, {"R", "ErrorCode"}, {"S", "ErrorMessage"}, {"T", "Bet"}, {"U", "Gaffe"}, {"V", "Replacement"},
    {"W", "IsBonus"}, {"X", "BonusTriggered"}, {"Y", "TumblingOccurs"}, {"Z", "CreditsWon"}, {"0", "SpinsWon"}, {"1", "Wins"},
    {"2", "SpinRecords"}, {"3", "DefaultReelStops"}, {"4", "DefaultBonusReelStops"}, {"5", "ReelStrips"},
    {"6", "TotalCreditsWon"}, {"7", "TotalSpinsWon"}, {"8", "BonusReelStrips"}, {"9", "Credits"}, {"a", "EventHandle"},
    {"b", "Enabled"}, {"c", "GameList"}, {"d", "CasinoPayload"}, {"e", "PlayerPayload"}, {"f", "Sessions"}, {"g", "Paylines"},
    {"h", "Id"}, {"i", "Name"}, {"j", "BasicType"}, {"k", "Quantity"}, {"l", "WildQuantity"}, {"m", "IsRespin"},
    {"n", "RespinTriggered"}, {"o", "Hand"}, {"p", "HandType"}, {"q", "GameInstanceId"}, {"r", "Complete"}, {"s", "Date_"},
    {"t", "StartBalance"}, {"u", "TotalWin"}, {"v", "SpinHistory"}, {"w", "MaxRecords"}, {"x", "DoubleUpHand"},
    {"y", "ExternalTransactionId"}, {"z", "MaxBet"}, {"AA", "OriginalRequest"}, {"AB", "ServerTime"}, {"AC", "State"},
    {"AD", "Notification"}, {"AE", "Type"}, {"AF", "Cause"}, {"AG", "BaseChoice"}, {"AH", "BonusChoice"}, {"AI", "SessionId"},
    {"AJ", "AuxBonusReelStrips"}, {"AK", "Permission"}, {"AL", "Title"}, {"AM", "Message"}, {"AN", "Hold"},
    {"AO", "LastRoundWasPush"}, {"AP", "Tournaments"}, {"AQ", "TournamentId"}, {"AR", "Description"}, {"AS", "Cost"},
    {"AT", "TopDownPrizes"}, {"AU", "MaxPlayers"}, {"AV", "SpinCount"}, {"AW", "TournamentInstanceId"}, {"AX", "Score"},
    {"AY", "PlayerCount"}, {"AZ", "PlayerId"}, {"BA", "Rank"}, {"BB", "Scores"}, {"BC", "EndDate"}, {"BD", "BigWins"},
    {"BE", "PendingResult"}, {"BF", "BottomUpPrizes"}, {"BG", "GameDetails"}, {"BH", "Theme"}, {"BI", "MinTime"},
    {"BJ", "MaxTime"}, {"BK", "ScoreMultiplier"}, {"BL", "TimeRemaining"}, {"BM", "RoomId"}, {"BN", "RoomInstanceId"},
    {"BO", "Players"}, {"BP", "Cards"}, {"BQ", "Spaces"}, {"BR", "Powerup"}, {"BS", "Loot"}, {"BT", "Modifiers"},
    {"BU", "Width"}, {"BV", "Height"}, {"BW", "Value"}, {"BX", "Bingos"}, {"BY", "Index"}, {"BZ", "Wild"},
    {"CA", "TournamentSnapshot"}, {"CB", "BestMatch"}, {"CC", "CardIndex"}, {"CD", "SpaceIndex"}, {"CE", "IsValid"},
    {"CF", "Calls"}, {"CG", "TimeToStart"}, {"CH", "Started"}, {"CI", "Lock"}, {"CJ", "Daubs"}, {"CK", "BallsRemaining"},
    {"CL", "Balls"}, {"CM", "Joinable"}, {"cl.0", "RuntimeVersion"}, {"cl.1", "FrameRate"}, {"cl.2", "Resolution"},
    {"cl.3", "OperatingSystem"}, {"cl.4", "Browser"}, {"e.0", "ErrorUUID"},
};
constexpr Key CASINO[]{
    {"A", "Credits"}, {"B", "PlayerExperience"}, {"C", "GameExperience"}, {"D", "PlayerLevel"}, {"E", "GameLevel"},
    {"F", "Timestamp"}, {"G", "GameId"}, {"H", "ComingSoon"}, {"I", "Unlocked"}, {"J", "GameLevelUpSpins"},
    {"K", "PlayerLevelThresholds"}, {"L", "GameLevelThresholds"}, {"M", "AccessToken"}, {"N", "AccountTypeId"},
    {"O", "AgeConfirmedDate"}, {"P", "ApplicationId"}, {"Q", "BirthDate"}, {"R", "DisplayName"}, {"S", "EmailAddress"},
    {"T", "Gender"}, {"U", "FirstName"}, {"V", "LastName"}, {"W", "OriginId"}, {"X", "Password"}, {"Y", "Timezone"},
    {"Z", "ExternalId"}, {"a", "UserPicturePath"}, {"b", "AgeConfirmed"}, {"c", "Session"}, {"d", "LobbySpins"}, {"e", "Games"},
    {"f", "State"}, {"g", "AutoHold"}, {"h", "New"}, {"i", "GameCoins"}, {"j", "SecondsToCoins"}, {"k", "SecondsToSpins"},
    {"l", "BetMultipliers"}, {"m", "VPBetMultipliers"}, {"n", "BiggestWin"}, {"o", "VPSkins"}, {"p", "VPSkinsList"},
    {"q", "AuthUserId"}, {"r", "LobbyAward"}, {"s", "LobbyGameId"}, {"t", "Notification"}, {"u", "Harvest"}, {"v", "GameState"},
    {"w", "PreviewStartDate"}, {"x", "PreviewEndDate"}, {"y", "PreviewLevelTarget"}, {"z", "Gaffe"}, {"0", "Reward"},
    {"1", "ApplicationToken"}, {"2", "ReelStrips"}, {"3", "ReelStops"}, {"4", "CreditsWon"}, {"5", "Cell"}, {"6", "Friends"},
    {"7", "Online"}, {"8", "AccountId"}, {"9", "Legend"}, {"10", "Index"}, {"11", "HighLimit"}, {"12", "Quantity"},
    {"13", "MaxBetUsed"}, {"14", "SpacebarUsed"}, {"15", "IsAutoPlay"}, {"16", "TimeToLive"}, {"17", "RemainingCells"},
    {"18", "FriendId"}, {"19", "GameType"}, {"20", "CampaignId"}, {"21", "ItemType"}, {"22", "Count"}, {"23", "Duration"},
    {"24", "UnlockAnyGameCount"}, {"25", "PreviewAnyGameCount"}, {"26", "UnlockGameIds"}, {"27", "PreviewGameIds"},
    {"28", "Source"}, {"29", "SystemMessages"}, {"30", "MessageId"}, {"31", "Title"}, {"32", "Message"}, {"33", "Expiration"},
    {"34", "VpSkinUnlockAnyCount"}, {"35", "DoubleUpWins"}, {"36", "BackgroundColor"}, {"37", "Id"}, {"38", "Level"},
    {"39", "PlayerLevelUpDetails"}, {"40", "GameLevelUpDetails"}, {"41", "FacebookId"}, {"42", "PartnerLogo"},
    {"43", "LiveDateTime"}, {"44", "Featured"}, {"45", "BetLevel"}, {"46", "LastPlayed"}, {"47", "GameName"}, {"48", "Key"},
    {"49", "Value"}, {"50", "ClientProperties"}, {"51", "FeaturedText"}, {"52", "StartIndex"}, {"53", "MinimumBet"},
    {"56", "Languages"}, {"57", "FacebookMinVersion"}, {"58", "AndroidMinVersion"}, {"59", "KindleMinVersion"},
    {"60", "IOSMinVersion"}, {"61", "Players"}, {"62", "Rank"}, {"65", "SpinsRemaining"}, {"66", "TournamentInstanceId"},
    {"67", "ReservedLevel"}, {"cp.a", "ConfigVPSpeed"}, {"cp.b", "ConfigVPPaytableType"}, {"cp.c", "ConfigVPSkin"},
    {"cp.d", "ConfigVPDoubleUpEnabled"}, {"cp.e", "ConfigVPFlipCardsAfterLose"}, {"cp.f", "ConfigVPAutoHoldBehavior"},
};
constexpr Key OUTCOME[]{
    {"A", "CreditsValue"}, {"B", "SpinsValue"}, {"C", "OfAKindCount"}, {"D", "PaylineIndex"}, {"E", "WinningType"},
    {"F", "OptionsList"}, {"G", "PickedList"}, {"H", "Pairs"}, {"I", "IsRightToLeft"}, {"J", "OutcomeType"}, {"K", "ReelCount"},
    {"L", "NumberOfWays"}, {"M", "BonusMajor"}, {"N", "Reel"}, {"O", "Row"}, {"P", "NewMeterValue"}, {"Q", "Multiplier"},
    {"R", "AffectedType"}, {"S", "AffectedReels"}, {"T", "AffectedStops"}, {"U", "DisplayValue"}, {"V", "Symbol"},
    {"W", "StartingReel"}, {"X", "Blocks"}, {"Y", "Reels"},
};
// clang-format on
}

std::string_view keyName(std::string_view key, Layer layer)
{
    const auto search = [key](const auto& table) {
        const auto found = std::find_if(std::begin(table), std::end(table), [key](const Key& entry) { return entry.id == key; });
        return found == std::end(table) ? std::string_view() : found->name;
    };
    return layer == Layer::Engine ? search(ENGINE) : layer == Layer::Casino ? search(CASINO) : search(OUTCOME);
}
