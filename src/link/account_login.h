#pragma once
#include "core/loop.h"
#include "link/login_calls.h"

// Logs a player in over REST, which ends with a token for the game server, and carries out what he wants to change in his login.
//
// A sign-up and a new password take the same way. The identity keeps what he wants (`Identity::want`). As soon as he is logged in
// with what counts so far, the services are asked for the change. If they refuse it or do not answer, a login with the new e-mail
// and password finds out whether it counts all the same: an earlier request may have been carried out. Whatever has come of it is
// told to him as `News`. While nobody knows, the identity keeps the change, and the next login goes on with it.
//
// Somebody new takes that way, too, only that no login comes before his sign-up.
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
        Unknown // no answer has come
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
    void change(std::function<void()> done = [] {}); // Carries out what is wanted by somebody who is logged in.
    void stop();

private:
    template <class Reply> using Done = LoginCalls::Done<Reply>;
    template <class Reply> Done<Reply> limited(Done<Reply> done);
    void makeGuest();
    void logIn();
    void enter(const LoginReply& login);
    void refused();

    void send(std::function<void()> done);
    void ask(Done<LoginReply> done);
    void counts(const std::function<void()>& done);
    void tell(News news, const std::function<void()>& done);

    RestClient& m_rest;
    Identity& m_identity;
    LoginCalls& m_calls;
    std::function<void(Outcome)> m_done;
    std::function<void(News)> m_tell;
    std::optional<Lifetime> m_call; // ends with each call to the services, so that no answer comes too late
    Timer m_timer; // limits the call
    bool m_isSure = true; // that a refusal means him: else his account was only just made, or that had no answer
};
