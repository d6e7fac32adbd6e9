#pragma once
#include "core/loop.h"
#include "link/login_calls.h"

// Logs a player in over REST, which ends with a token for the game server. It also carries out a sign-up or a new password, which
// the identity keeps from the press of the button on (`Identity::want`):
//
// 1. The player is logged in with his old e-mail and password, or as a guest. Somebody who has no account yet skips this step.
// 2. The services are asked for the change.
// 3. Unless they answer with the account, a login with the new e-mail and password shows whether the change was made.
// 4. `News` say what has come of the change. ConnectionFlow passes them on, and the screen of the login shows them.
//
// While nobody knows whether the change was made, the identity keeps it, even when the app ends. The next login then takes step 3
// before step 2, so that nothing is asked for twice.
class AccountLogin final {
public:
    enum class Outcome {
        In,
        Refused, // no account opens with what the player has given
        Failed // a service has failed
    };
    // What has become of a sign-up or a new password.
    enum class News {
        Done, // he logs in with the identity's e-mail and password from now on
        Refused, // the address is taken, or the current password was wrong
        Unknown // nobody knows yet; the next login goes on with the change
    };
    AccountLogin(Loop& loop, RestClient& rest, Identity& identity, LoginCalls& calls, std::function<void(Outcome)> done,
        std::function<void(News)> tell)
        : m_rest(rest)
        , m_identity(identity)
        , m_calls(calls)
        , m_done(std::move(done))
        , m_tell(std::move(tell))
        , m_timer(loop)
    {
    }
    void begin(); // logs in who the identity says
    void change(std::function<void()> done = [] {}); // carries out the identity's change, if there is one
    void stop();

private:
    template <class Reply> using Done = LoginCalls::Done<Reply>;
    template <class Reply> Done<Reply> beginCall(Done<Reply> done);
    void signUp();
    void makeGuest();
    enum class Account { Old, New }; // New: made a moment ago, or perhaps not at all, so that a refused login proves nothing.
    void logIn(Account account);
    bool isOther(const LoginReply& login) const; // than who plays
    void enter(const LoginReply& login);
    void refused(Account account);
    void send(std::function<void()> done);
    void tryNewLogin(Done<LoginReply> done);
    void changeMade(const std::function<void()>& done);
    void tell(News news, const std::function<void()>& done);

    Logger m_log{"AccountLogin"};
    RestClient& m_rest;
    Identity& m_identity;
    LoginCalls& m_calls;
    std::function<void(Outcome)> m_done;
    std::function<void(News)> m_tell;
    std::optional<Lifetime> m_call; // ends with each call to the services, so that no answer comes too late
    Timer m_timer; // limits the call
};
