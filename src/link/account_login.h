#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "link/login_calls.h"
#include "services/settings.h"

// The first half of a login, over REST, which ends with a token for the game server. It makes an account for whoever has none,
// turns a guest's account into one of his own, and finds out whether a sign-up has happened that was never answered.
class AccountLogin final {
public:
    enum class Outcome {
        In,
        Refused, // no account opens with what the player has given
        Failed // a service has failed
    };
    AccountLogin(Loop& loop, RestClient& rest, Identity& identity, Settings& settings, LoginCalls& calls,
        std::function<void(Outcome)> done);

    // The next login makes a new account. If this device has a guest account, that one becomes it. Returns the kind of login with
    // which it begins, one of AuthenticationType.
    std::string_view prepareSignUp(NewPlayer player);
    // The player chooses another account after all. A guest's sign-up is not forgotten, since it may have happened already.
    void callOffSignUp();
    bool hasSignedUp() const { return m_hasSignedUp; } // the account is made, and only the login is still to come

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
