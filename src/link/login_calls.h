#pragma once
#include "core/log.h"
#include "services/identity.h"
#include "services/rest/rest_client.h"

// What a login asks of the web services.
class LoginCalls final {
public:
    struct Client {
        AnalyticsData analytics; // what it tells of itself
        std::string country, language; // of a new account
    };
    LoginCalls(RestClient& rest, Identity& identity, const Clock& clock, Client client)
        : m_rest(rest)
        , m_identity(identity)
        , m_clock(clock)
        , m_client(std::move(client))
    {
    }
    template <class Reply> using Done = RestClient::Done<Reply>;

    void makeAccount(const NewPlayer& player, const Lifetime& owner, Done<Success> done);
    LoginRequest credentials() const; // of who plays
    static LoginRequest credentials(const std::string& email, const std::string& password);
    void logIn(LoginRequest request, const Lifetime& owner, Done<LoginReply> done);
    void change(const LoginChange& change, const Lifetime& owner, Done<Success> done); // of the identity's player
    // The game server of this user; never an empty name.
    void findServer(std::int64_t userId, const Lifetime& owner, Done<std::string> done);

    void endSession() { m_clientSession.clear(); }

private:
    Logger m_log{"LoginCalls"};
    RestClient& m_rest;
    Identity& m_identity;
    const Clock& m_clock;
    Client m_client;
    std::string m_clientSession; // the client's own id, for all logins until a log-out, or until a login fails
};
