#pragma once
#include "practice/network/network.h"
#include <optional>
#include <set>

namespace practice {
struct ServerSettings {
    Address web{"127.0.0.1", 8080}, game{"127.0.0.1", 9899};
    std::string dataFile; // by default among the player's own files, which no clean build touches
    std::string files = "build/remote"; // the folder with the files that are given out as they are
    std::string page = "build/web/src"; // the folder of the game as a web page, once that is built
    std::string texts = "texts"; // one file for each language
    std::string certificate; // a file with a certificate and its key: the game port then takes encrypted links, too
    std::string staticToken; // the token of clients that have not logged in; by default that of this game
    std::string billingKey = "practice-billing"; // signs the receipts of the devices' shop
    std::string promoCode = "PRACTICE"; // brings each player credits once
    std::int64_t lobbySeconds = 600; // from one round of lobby credits to the next
    // For scrypt: 16 MB and some 40 ms for each try. A stored password can only be checked at the cost with which it was
    // hashed, so another cost needs a new data file.
    std::uint64_t passwordCost = 1 << 14;
    std::set<std::string> developers; // by the e-mail address with which they log in
    std::optional<std::uint64_t> seed; // the same cards in every run
    bool hasSale = false; // in the store, on every day, with a banner before it
    bool hasSwitches = false; // whether tests may reach in over HTTP
    // For tests: does only what a game may rely on with any server, such as one that knows no request that comes a second time.
    bool isLiteral = false;

    ServerSettings();
};

// Throws std::runtime_error with a text for the person who typed the arguments.
ServerSettings readArguments(const std::vector<std::string>& arguments);
extern const char* const USAGE;
}
