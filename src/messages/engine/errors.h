#pragma once
#include <string>

// The codes of failed replies: the engine's below zero, the casino's from zero up.
// clang-format off
#define ENGINE_ERRORS(ERROR) \
    ERROR(Unknown, -1) ERROR(RequestIdNotSpecified, -2) ERROR(MessageTypeNotSpecified, -3) \
    ERROR(MessageTypeNotRegistered, -4) ERROR(TransactionHandleNotSpecified, -5) ERROR(TransactionHandleNotRegistered, -6) \
    ERROR(PayloadNotSpecified, -7) ERROR(GameIdNotSpecified, -8) ERROR(BetNotSpecified, -9) ERROR(GaffeNotSpecified, -10) \
    ERROR(PayloadSpecifiedWhereNoneExpected, -11) ERROR(InvalidGameId, -12) ERROR(InsufficientPermission, -13) \
    ERROR(StakingError, -14) ERROR(EngineValidationError, -15) ERROR(EventNotSpecified, -16) ERROR(NotEnoughLobbySpins, -17) \
    ERROR(NotValidated, -18) ERROR(CardsNotDealt, -19) ERROR(GameNotCreated, -20) ERROR(InvalidBet, -21) \
    ERROR(GameNotInProgress, -22) ERROR(FailedToHoldCards, -23) ERROR(GameNotInitialised, -24) ERROR(GameNotEnabled, -25) \
    ERROR(InsufficientCredits, -26) ERROR(InvalidDuplicateLogin, -27) ERROR(UserNotFound, -28) \
    ERROR(CannotChangeNotificationState, -29) ERROR(NotificationNotFound, -30) ERROR(InvalidGameState, -31) \
    ERROR(InvalidCard, -32) ERROR(CardsNotInHand, -33) ERROR(SessionStillActive, -34) ERROR(MissingProtocolField, -35) \
    ERROR(InvalidTournament, -36) ERROR(NotEnoughSpins, -37) ERROR(NotificationNotOpen, -38) ERROR(InvalidNotification, -39) \
    ERROR(AnotherSessionPlayingTournament, -40) ERROR(TournamentComplete, -41)
#define CASINO_ERRORS(ERROR) \
    ERROR(NoCoinsAvailableToHarvest, 0) ERROR(NoLobbySpinsAvailable, 1) ERROR(SkinNotUnlocked, 2) ERROR(LobbySpinError, 3) \
    ERROR(ErrorUpdatingConfiguration, 4) ERROR(NotificationNotFound, 5) ERROR(InvalidNotification, 6) ERROR(TokenExpired, 7) \
    ERROR(LoginPayloadMissing, 8) ERROR(TokenIsOutOfRefreshes, 9) ERROR(NoGaffePermission, 10) \
    ERROR(NotificationInProgress, 11) ERROR(PickAPrizeError, 12) ERROR(WalletError, 13) ERROR(InvalidSkin, 14) \
    ERROR(SkinAlreadyUnlocked, 15) ERROR(CountMismatch, 16) ERROR(InvalidCreditValue, 17) ERROR(GameReserved, 18)
// clang-format on
#define ERROR_CODE(name, code) name = code,
namespace ServerError { // the engine's codes
enum Code { ENGINE_ERRORS(ERROR_CODE) };
}
namespace CGPError { // the casino's codes
enum Code { CASINO_ERRORS(ERROR_CODE) };
}
#undef ERROR_CODE

std::string errorName(int code); // for the log; the number of an unknown code, and nothing for Response::NO_CODE
