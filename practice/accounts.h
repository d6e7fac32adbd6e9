#pragma once
#include "core/clock.h"
#include "practice/settings.h"
#include "practice/store/rows.h"

namespace practice {
// Knows all accounts, checks logins, and makes the tokens that prove a login afterwards.
class Accounts {
public:
    static constexpr std::size_t LONGEST_NAME = 1000; // bytes, which are 250 letters of any language
    static constexpr Long TOKEN_LIFE = 30 * 60 * 1000, LOGIN_TOKEN_LIFE = 30 * 24 * 3600 * Long{1000}; // ms

    Accounts(Database& data, const Clock& clock, const ServerSettings& settings);

    std::optional<Account> byUser(Long user) { return m_data.one<Account>("user = ?", user); }
    std::optional<Account> byIdentifier(int type, std::string_view identifier);
    // Makes a new account with its player. The password is hashed here, and so is the identifier of a guest: it is his
    // device id, which is his password as well.
    Account create(Account account, std::string_view password);

    // A token for login lets the player in again without his password, and is good for nothing else.
    enum class TokenFor { Services, Login };
    // `accountSession` is the id of the login that gives the token.
    std::string makeToken(Long user, TokenFor use = TokenFor::Services, std::string_view accountSession = {});
    // Returns the owner of the token if it is still valid.
    std::optional<Long> userOf(std::string_view token, TokenFor use = TokenFor::Services);
    std::optional<Long> userOfAccountSession(std::string_view session);
    bool isDeveloper(const Account& account);
    bool isDeveloper(Long user);

private:
    Long now(Long user); // on the player's own clock, which tests may set forward

    Database& m_data;
    const Clock& m_clock;
    const ServerSettings& m_settings;
};
}
