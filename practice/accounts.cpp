#include "practice/accounts.h"
#include "practice/secrets.h"

namespace practice {
Accounts::Accounts(Database& data, const Clock& clock, const ServerSettings& settings)
    : m_data(data)
    , m_clock(clock)
    , m_settings(settings)
{
    data.makeTable<Account>();
    data.makeTable<DeviceRow>();
    data.makeTable<TokenRow>();
    data.makeTable<PlayerRow>();
    data.run("CREATE UNIQUE INDEX IF NOT EXISTS accountNames ON accounts (type, identifier)");
    data.run("CREATE INDEX IF NOT EXISTS accountAddresses ON accounts (type, trim(identifier) COLLATE NOCASE)");
    data.run("CREATE INDEX IF NOT EXISTS accountsByType ON accounts (type, user)"); // for lists of friends
    data.run("CREATE INDEX IF NOT EXISTS tokenSessions ON tokens (accountSession)");
    data.run("CREATE INDEX IF NOT EXISTS tokensByEnd ON tokens (expires)");
}

std::optional<Account> Accounts::byIdentifier(int type, std::string_view identifier)
{
    // An e-mail address is the same with capitals, or with a blank behind it. Older servers made an account for each spelling:
    // where there are several, the spelling decides.
    // SQLite uses an index for each half only if the type stands in both.
    return m_data.one<Account>("type = ? AND trim(identifier) = trim(?) COLLATE NOCASE AND NOT isGuest OR type = ? AND "
                               "identifier = ? AND isGuest ORDER BY trim(identifier) = trim(?) DESC, identifier = ? DESC",
        type, identifier, type, digest(identifier), identifier, identifier);
}

Account Accounts::create(Account account, std::string_view password)
{
    constexpr Long FirstUser = 1001; // the people in game/friends.cpp have smaller ids
    const auto last = m_data.one<Account>("user = (SELECT max(user) FROM accounts)");
    account.user = std::max(last ? last->user + 1 : 0, FirstUser);
    account.created = m_clock.sinceEpoch();
    if (account.isGuest) {
        account.identifier = digest(account.identifier);
        account.email.clear(); // clients send the device id there, too
    }
    if (!password.empty())
        account.password = hashOfPassword(password, m_settings.passwordCost);

    Database::Transaction transaction(m_data);
    m_data.save(account);
    PlayerRow player;
    player.user = account.user;
    m_data.save(player);
    transaction.commit();
    return account;
}

Long Accounts::now(Long user)
{
    const auto player = m_data.one<PlayerRow>("user = ?", user);
    return m_clock.sinceEpoch() + (player ? player->clockAhead : 0);
}

std::string Accounts::makeToken(Long user, TokenFor use, std::string_view accountSession)
{
    // An expired token stays for a day, since it still tells whose account session began with it.
    m_data.run("DELETE FROM tokens WHERE expires < ?", m_clock.sinceEpoch() - 24 * 3600 * 1000);
    const bool isForLogin = use == TokenFor::Login;
    auto token = randomHex(32);
    m_data.save(TokenRow{digest(token), user, now(user) + (isForLogin ? LOGIN_TOKEN_LIFE : TOKEN_LIFE), isForLogin,
        accountSession.empty() ? "" : digest(accountSession)});
    return token;
}

std::optional<Long> Accounts::userOf(std::string_view token, TokenFor use)
{
    const auto found = m_data.one<TokenRow>("digest = ? AND isForLogin = ?", digest(token), use == TokenFor::Login);
    return found && found->expires > now(found->user) ? std::optional(found->user) : std::nullopt;
}

std::optional<Long> Accounts::userOfAccountSession(std::string_view session)
{
    const auto found = session.empty() ? std::nullopt : m_data.one<TokenRow>("accountSession = ?", digest(session));
    return found ? std::optional(found->user) : std::nullopt;
}

bool Accounts::isDeveloper(const Account& account)
{
    // Only the address with which he logs in is his alone. In the social network everybody chooses his name himself.
    const auto opensIt = [&](const std::string& address) {
        const auto opened = byIdentifier(Branded, address);
        return opened && !opened->isGuest && opened->user == account.user;
    };
    return account.isDeveloper || std::any_of(m_settings.developers.begin(), m_settings.developers.end(), opensIt);
}
bool Accounts::isDeveloper(Long user)
{
    const auto account = byUser(user);
    return account && isDeveloper(*account);
}
}
