#pragma once
#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "popups/text_keys.h"
#include "shell/player_phone.h"
#include "testing/practice_world.h"

using Fault = PoorReception::Fault;
inline const std::string ANN = "ann@home.example", BEN = "ben@home.example", MISTYPED = "ann@hoem.example";
inline const std::string FIRST = "first password", SECOND = "second password", THIRD = "third password";

// Where several people play on one device.
struct Home {
    UnluckyServer server;
    TemporaryFolder folder;
    std::string storage = (folder.path / "phone").string();
    PlayerPhone here{server, storage}; // the window of the player whom the story tells of
    std::optional<PlayerPhone> there; // another window of the device, in which the same player plays at first
    std::int64_t guest = -1; // of this device

    void comeAsGuest();
    void openWindow() { there.emplace(server, storage); }
    void loseAnswer(const char* address); // The server carries out this call, but from then on nothing is heard of the services.
    void signUpInDoubt(const std::string& email);
    void signUpThereInDoubt();
    void leaveInDoubt(); // A guest hears nothing of his sign-up, and closes this window, but not the other one.
};

struct AccountStory {
    std::string name;
    void (*happen)(Home&);
    std::string_view told; // what he reads at last; empty: nothing, he plays
    std::string email, password; // which open the account that is his at last; empty: he is still the guest
};
void check(const AccountStory& story); // whether he reads the truth, and whose account it is
