#pragma once
#include "link/login_calls.h"

// Gives a branded account another password, while its player goes on playing.
class PasswordUpdate final {
public:
    enum class Outcome {
        Done,
        Refused, // the current one was wrong
        Unknown // no answer has come: the next login finds out which password counts
    };
    using Done = std::function<void(Outcome)>;

    PasswordUpdate(LoginCalls& calls, RestClient& rest, Identity& identity)
        : m_calls(calls)
        , m_rest(rest)
        , m_identity(identity)
    {
    }
    void send(const std::string& current, const std::string& wanted, Done done);
    void stop() { m_request.reset(); } // the player has left, and `done` is not called any more

private:
    LoginCalls& m_calls;
    RestClient& m_rest;
    Identity& m_identity;
    std::optional<Lifetime> m_request;
};
