#include "link/login_calls.h"
#include "services/rest/rest_values.h"

// Takes the answer to a call that makes or changes an account. One that names no account proves nothing: a login has to.
static LoginCalls::Done<LoginUser> accountTaker(LoginCalls::Done<Success> done)
{
    return [done = std::move(done)](const Result<LoginUser>& account) {
        if (!account)
            return done(Failure{account.error(), account.isRefused()});
        if (account->userId == Identity::UNKNOWN)
            return done(Failure{"the answer names no account"});
        done(Success());
    };
}

void LoginCalls::makeAccount(const NewPlayer& player, const Lifetime& owner, Done<Success> done)
{
    NewAccount account;
    account.externalId = account.emailAddress = player.email;
    account.externalPassword = player.password;
    account.firstName = player.firstName;
    account.lastName = player.lastName;
    account.countryCode = m_client.country;
    account.languageCode = m_client.language;
    account.timezoneOffset = timezoneOffset(m_clock);
    account.analyticsData = m_client.analytics;
    m_rest.create<LoginUser>(account, owner, accountTaker(std::move(done)));
}

LoginRequest LoginCalls::credentials() const
{
    const auto& kind = m_identity.kind();
    if (kind == AuthenticationType::FACEBOOK)
        return {m_identity.social.id, m_identity.social.token, std::string(LoginType::FACEBOOK_TOKEN)};
    if (kind == AuthenticationType::GUEST)
        return credentials(m_identity.deviceId(), m_identity.deviceId());
    if (m_identity.password().empty()) // a page has logged him in by itself, and gives a token
        return {m_identity.email, m_identity.accessToken, std::string(LoginType::NOLVAR_TOKEN)};
    return credentials(m_identity.email, m_identity.password());
}

LoginRequest LoginCalls::credentials(const std::string& email, const std::string& password)
{
    return {email, password, std::string(LoginType::NOLVAR_USER)};
}

void LoginCalls::logIn(LoginRequest request, const Lifetime& owner, Done<LoginReply> done)
{
    if (m_clientSession.empty())
        m_clientSession = makeClientSession(m_clock);
    request.analyticsData = m_client.analytics;
    request.clientSessionId = m_clientSession;
    request.timezoneOffset = timezoneOffset(m_clock);
    m_rest.create<LoginReply>(request, owner, [this, done = std::move(done)](const Result<LoginReply>& login) {
        if (login && login->loginUser.userId == Identity::UNKNOWN) { // such as an empty answer of somebody on the way
            m_log.warn("UGP authentication FAILED: the answer names nobody");
            return done(Failure{"the login names nobody"});
        }
        done(login);
    });
}

void LoginCalls::change(const LoginChange& change, const Lifetime& owner, Done<Success> done)
{
    const auto& [email, firstName, lastName, password] = change.wanted;
    if (m_identity.isNew())
        return makeAccount(change.wanted, owner, std::move(done));
    if (m_identity.kind() != AuthenticationType::GUEST) {
        const auto& current = change.current.empty() ? m_identity.password() : change.current;
        return m_rest.update<LoginUser>(
            PasswordChange{m_identity.userId(), current, password}, owner, accountTaker(std::move(done)));
    }
    m_rest.update<LoginUser>(GuestUpgrade{.userId = m_identity.userId(),
                                 .firstName = firstName,
                                 .lastName = lastName,
                                 .email = email,
                                 .password = password,
                                 .extId = email},
        owner, accountTaker(std::move(done)));
}

void LoginCalls::findServer(std::int64_t userId, const Lifetime& owner, Done<std::string> done)
{
    const RouterQuestion question{m_client.analytics.applicationId, userId};
    m_rest.find<RouterReply>(question, owner, [this, done = std::move(done)](const Result<RouterReply>& router) {
        if (!router)
            return done(Failure{router.error()});
        if (!router->host.empty())
            return done(router->host);
        m_log.warn("Error finding game server host: the answer names none");
        done(Failure{"the router names nobody"});
    });
}
