#pragma once
#include "core/numbers.h"
#include "practice/store/database.h"
#include "wire/record.h"

// What the data file holds. Times are milliseconds since 1970, money is in hundredths.
namespace practice {
struct Account {
    Long user = 0;
    int type = 0; // AccountType
    std::string identifier; // e-mail address, digest of a guest's device id, or id in the social network
    std::string password; // its slow hash; empty for the social network
    std::string firstName, lastName, email;
    Long created = 0;
    bool isGuest = false, isDeveloper = false;
    ROW("accounts", "user", user, type, identifier, password, firstName, lastName, email, created, isGuest, isDeveloper)
};
enum AccountType { Branded = 1, Social = 2 }; // Branded: an account of the maker's own, as guests have, too

struct TokenRow {
    std::string digest; // of the token, which only its owner knows
    Long user = 0, expires = 0;
    bool isForLogin = false; // only a new login takes it
    std::string accountSession; // digest of the id that a login gives with the token: the client names it to the game server
    ROW("tokens", "digest", digest, user, expires, isForLogin, accountSession)
};

// Where push messages would reach a player.
struct DeviceRow {
    Long user = 0;
    std::string token;
    ROW("devices", "user, token", user, token)
};

struct PlayerRow {
    Long user = 0, balance = 100'000, experience = 0;
    int speed = 0, paytable = 0, theme = 0, autoHold = 2; // settings, as on the wire; 2: the best cards are held
    bool doubleUp = true, turnAfterLoss = true;
    std::vector<Byte> themes{0, 1}; // owned ones; the first two are built into the game
    Long clockAhead = 0; // for tests, in ms: his tokens and lobby credits are that much older
    void earn(Long credits) { balance = cappedSum(balance, credits); } // a developer may have any balance
    ROW("players", "user", user, balance, experience, speed, paytable, theme, autoHold, doubleUp, turnAfterLoss, themes,
        clockAhead)
};

// What a player has reached in one of the games.
struct Standing {
    Long user = 0;
    int game = 0;
    Long experience = 0;
    bool isNew = true; // no hand was ever dealt
    Long collectedAt = 0; // the start of the last round of lobby credits that the player has collected
    Long pricedAt = 0; // the start of the last round of which the player was told; `lobbyCredits` is fixed then
    Long lobbyCredits = 0; // what that round brings
    Long hands = 0, won = 0, biggestWin = 0, doubleUpWins = 0; // of closed hands
    ROW("standings", "user, game", user, game, experience, isNew, collectedAt, pricedAt, lobbyCredits, hands, won, biggestWin,
        doubleUpWins)
};

struct GameSession {
    std::string id; // the key of the session: a digest of its id, since whoever knows the id may go on with it
    Long user = 0;
    ROW("sessions", "id", id, user)
};

struct PlayedHand {
    enum Stage { Dealt, Drawn, DoubleUpOpen, DoubleUpDecided };

    std::string id;
    Long user = 0;
    int game = 0;
    Long bet = 0;
    std::string session; // the key of the session that plays the hand; once that has ended, the hand is free
    Stage stage = Dealt;
    Shorts cards, replacements; // the draw takes its cards from `replacements`
    bool hasAutoHold = false;
    std::vector<Byte> autoHeld; // positions
    int payline = 0; // the row that the cards make; 0: none
    Long stands = 0; // what was won so far and is not collected; afterwards, what was collected
    Shorts doubleUp; // the dealer's card, then the four others
    int pick = 0; // the place of the player's card in `doubleUp`
    int doubleUpWins = 0;
    Long closedAt = 0; // 0 while it is open
    bool isCollected() const { return closedAt > 0 && stands > 0; } // a lost hand closes, too, but nothing stands there
    ROW("hands", "id", id, user, game, bet, session, stage, cards, replacements, hasAutoHold, autoHeld, payline, stands, doubleUp,
        pick, doubleUpWins, closedAt)
};

// A reward or a finished purchase. Its row stays when the player has dealt with it. -1: the reward has no such part.
struct NoticeRow {
    std::string id;
    Long user = 0;
    int type = 0, state = 0, source = 0; // as on the wire
    Long credits = -1, friendUser = -1;
    int theme = -1, themeChoices = -1;
    std::string title, message; // keys of texts
    ROW("notices", "id", id, user, type, state, source, credits, friendUser, theme, themeChoices, title, message)
};

// An invitation by which a player asked somebody of the social network to join.
struct InvitationRow {
    Long user = 0;
    std::string identifier;
    ROW("invitations", "user, identifier", user, identifier)
};

struct UsedCode { // a code of a promotion
    Long user = 0;
    std::string code;
    ROW("usedCodes", "user, code", user, code)
};

// What the store has offered to one player. The gift card is sold like a package, but each of its tokens is good
// for one order only.
struct Offer {
    std::string token; // by which an order names the offer
    Long user = 0, credits = 0;
    std::string package;
    ROW("offers", "token", token, user, credits, package)
};

// A purchase in the devices' shop. It is kept for ever, so that its receipt is known again. A row without a product stands for a
// request that the buyer has given up: if the request still comes, it is refused.
struct Sale {
    std::string orderNumber, buyer; // `buyer` is a digest
    std::string product, purchaseRequest; // as the buyer's device has sent it
    bool isConsumed = false;
    // When the money is given back, unless the purchase is consumed before. What an older server has sold has 0: it is paid back.
    Long refundAt = 0;
    ROW("sales", "orderNumber", orderNumber, buyer, product, purchaseRequest, isConsumed, refundAt)
};

struct Order {
    Long id = 0, user = 0;
    std::string receipt; // its digest: the same receipt is the same order
    std::string token; // of the offer
    ROW("orders", "id", id, user, receipt, token)
};
}
