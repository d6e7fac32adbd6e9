#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "link/login_calls.h"
#include "services/settings.h"

// The first half of a login, over REST, which ends with a token for the game server. It makes an account for who has none, turns
// a guest's into one of his own, and finds out what has become of a sign-up that had no answer.
class AccountLogin final {
public:
    enum class Outcome {
        In,
        Refused, // what the player has opens nothing
        Failed // a service did
    };
    AccountLogin(Loop& loop, RestClient& rest, Identity& identity, Settings& settings, LoginCalls& calls,
        std::function<void(Outcome)> done);

    // The next login is for a new account, which this device's guest account becomes, if there is one. Returns how it begins: one
    // of AuthenticationType.
    std::string_view prepareSignUp(NewPlayer player);
    // He wants another account. What a guest has asked for stays open, since it may have happened.
    void callOffSignUp();
    bool hasSignedUp() const { return m_hasSignedUp; } // it has succeeded: now he only has to get in

    void begin();
    void stop();

private:
    enum class Step {
        MakingAccount,
        LoggingIn,
        Settling, // the guest is refused: perhaps he has signed up, and the answer was lost
        Upgrading, // a guest's account becomes his own
        Confirming // that had no answer: perhaps it has happened all the same
    };
    void enter(Step step);
    void makeAccount();
    void logIn();
    void settleSignUp();
    void upgradeGuest();

    void goOn(const LoginReply& login);
    void refused();
    void failed();
    void signedUp();
    void finish(Outcome outcome);

    Logger m_log{"ConnectionFlow"};
    RestClient& m_rest;
    Identity& m_identity;
    Settings& m_settings;
    LoginCalls& m_calls;
    std::function<void(Outcome)> m_done;
    Step m_step{};
    std::optional<Lifetime> m_current; // ends with each step, so that no answer comes too late
    Timer m_timer; // limits a step
    std::string m_tried; // the password, or what stands for it
    std::optional<NewPlayer> m_guestsSignUp; // until it is known that he is still one
    enum class Making { NotTried, Failed, Answered } m_making{}; // of an account, in this attempt
    bool m_hasSignedUp = false;
};
