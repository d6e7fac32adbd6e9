#pragma once
#include "link/login_calls.h"

// Gives a branded account another password, while its player goes on playing.
class PasswordUpdate final {
public:
    enum class Outcome {
        Done,
        Refused, // the current one was wrong
        Unknown // until the next login
    };
    using Done = std::function<void(Outcome)>;

    PasswordUpdate(LoginCalls& calls, RestClient& rest, Identity& identity)
        : m_calls(calls)
        , m_rest(rest)
        , m_identity(identity)
    {
    }
    void send(const std::string& current, const std::string& wanted, Done done);
    void stop() { m_request.reset(); } // he has left: nobody hears of it

private:
    LoginCalls& m_calls;
    RestClient& m_rest;
    Identity& m_identity;
    std::optional<Lifetime> m_request;
};
