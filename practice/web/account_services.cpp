#include "practice/web/account_services.h"
#include "practice/secrets.h"
#include <ctime>

namespace practice {
namespace {
const Json NOTHING = Json::array();
constexpr Long FRIEND_BONUS = 100'000; // for an accepted invitation

std::string dateOf(Long milliseconds)
{
    const auto seconds = static_cast<std::time_t>(milliseconds / 1000);
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", &parts);
    return text;
}

void checkAddress(const std::string& email)
{
    const auto at = email.find('@');
    if (at == 0 || at == std::string::npos || at + 1 == email.size())
        throw CallFailure{400, "This is no e-mail address."};
}
}

// Throws unless the identifier belongs to the credential that came with it, the `context`. Nolvar is the maker of the game, whose
// accounts have a name and a password.
Account AccountServices::accountFor(const Call& call)
{
    const auto identifier = call.shortText("identifier"), context = call.text("context"), type = call.text("loginType");
    const CallFailure refused{m_casino.settings.isLiteral ? 404 : 401, "The account or its password is wrong."};
    if (type == "Facebook_Token") {
        if (identifier.empty() || m_network.memberOf(context) != identifier)
            throw refused;
        return socialAccount(identifier, "Player", identifier);
    }
    auto account = m_casino.accounts.byIdentifier(Branded, identifier);
    if (type == "Nolvar_Token" && account && m_casino.accounts.userOf(context, Accounts::TokenFor::Login) == account->user)
        return *account;
    if (type == "Nolvar_User" && account && isPassword(context, account->password, m_casino.settings.passwordCost))
        return *account;
    throw refused;
}

Account AccountServices::socialAccount(const std::string& identifier, const std::string& firstName, const std::string& lastName)
{
    if (auto account = m_casino.accounts.byIdentifier(Social, identifier))
        return *account;
    Account account;
    account.type = Social;
    account.identifier = identifier;
    account.firstName = firstName;
    account.lastName = lastName;
    account = m_casino.accounts.create(account, "");
    // Only the first hundred who have invited him are thanked, since others wait meanwhile.
    for (const auto& invitation : m_casino.data.all<InvitationRow>("identifier = ? LIMIT 100", identifier))
        m_notices.giveCredits(invitation.user, FRIEND_BONUS, account.user);
    return account;
}

void AccountServices::letInvitedJoin()
{
    Sessions::Transaction transaction(m_casino.sessions);
    for (const char* friend_ : {"Eva", "Karim", "Paula", "Yuki"})
        if (m_casino.data.one<InvitationRow>("identifier = ?", friend_))
            socialAccount(friend_, friend_, "");
    transaction.commit();
}

Json AccountServices::login(const Call& call)
{
    const auto account = accountFor(call);
    const auto session = randomHex();
    const auto token = m_casino.accounts.makeToken(account.user, Accounts::TokenFor::Services, session);
    const auto loginToken = m_casino.accounts.makeToken(account.user, Accounts::TokenFor::Login);
    return {
        {"applicationToken", {{"encryptedToken", token}, {"timeToLive", Accounts::TOKEN_LIFE}}},
        {"loginToken", {{"encryptedToken", loginToken}, {"timeToLive", Accounts::LOGIN_TOKEN_LIFE}}},
        {"loginUser",
            {{"userId", account.user},
                {"displayName", account.firstName + (account.lastName.empty() ? "" : " " + account.lastName)},
                {"firstName", account.firstName}, {"lastName", account.lastName}, {"email", account.email},
                {"externalUserId", call.text("identifier")}, {"createdDate", dateOf(account.created)},
                {"permissions", m_casino.accounts.isDeveloper(account) ? Json{"CanGaffeVideoPoker"} : NOTHING},
                {"wallets", NOTHING}}},
        {"accountSessionId", {{"value", session}}},
    };
}

Json AccountServices::create(const Call& call)
{
    Account account;
    account.type = Branded;
    account.identifier = call.shortText("externalId");
    account.firstName = call.shortText("firstName");
    account.lastName = call.shortText("lastName");
    account.email = call.shortText("emailAddress");
    const auto password = call.text("externalPassword");
    account.isGuest = password == account.identifier && account.firstName.empty(); // a guest's device id is also his password
    if (call.number("accountTypeId") != Branded || account.identifier.empty() || password.empty())
        throw CallFailure{400, "An account needs accountTypeId 1, externalId and externalPassword."};
    if (!account.isGuest)
        checkAddress(account.identifier);
    if (m_casino.accounts.byIdentifier(Branded, account.identifier))
        throw CallFailure{409, "This account exists already."};
    account = m_casino.accounts.create(account, password);
    return {{"userId", account.user}, {"createdDate", dateOf(account.created)}, {"externalUsers", NOTHING}, {"wallets", NOTHING},
        {"permissions", NOTHING}};
}

Json AccountServices::upgrade(const Call& call)
{
    auto account = *m_casino.accounts.byUser(call.user);
    const auto identifier = call.shortText("extId"), password = call.text("password");
    if (identifier.empty() || password.empty())
        throw CallFailure{400, "The new account needs extId and password."};
    checkAddress(identifier);
    const auto holder = m_casino.accounts.byIdentifier(Branded, identifier);
    if (holder && holder->user != account.user)
        throw CallFailure{409, "This e-mail address has an account already."};
    if (account.isGuest) {
        account.identifier = identifier;
        account.email = call.shortText("email");
        account.firstName = call.shortText("firstName");
        account.lastName = call.shortText("lastName");
        account.password = hashOfPassword(password, m_casino.settings.passwordCost);
        account.isGuest = false;
        m_casino.data.save(account);
    } else if (!holder) { // otherwise the account has this name already: a repeated call gets the same answer
        throw CallFailure{403, "Only a guest's account can be changed this way."};
    }
    return {{"userId", account.user}, {"accountTypeId", Branded}, {"firstName", account.firstName},
        {"lastName", account.lastName}, {"email", account.email}, {"extId", account.identifier},
        {"externalId", account.identifier}, {"createdDate", dateOf(account.created)}};
}

Json AccountServices::changePassword(const Call& call)
{
    auto account = *m_casino.accounts.byUser(call.user);
    const auto password = call.text("newPassword");
    if (!isPassword(call.text("currentPassword"), account.password, m_casino.settings.passwordCost))
        throw CallFailure{m_casino.settings.isLiteral ? 401 : 403, "The current password is wrong."};
    if (password.empty())
        throw CallFailure{400, "The new password is empty."};
    account.password = hashOfPassword(password, m_casino.settings.passwordCost);
    m_casino.data.save(account);
    return Json::object();
}

// Only keeps the token, since there is no push service.
Json AccountServices::registerDevice(const Call& call)
{
    if (call.text("deviceToken").empty())
        throw CallFailure{400, "There is no deviceToken."};
    m_casino.data.save(DeviceRow{call.user, call.text("deviceToken")});
    return {{"userId", call.user}, {"deviceToken", call.text("deviceToken")}, {"deviceType", call.text("deviceType")},
        {"applicationId", call.number("applicationId")}, {"segmentId", call.number("segmentId")}};
}

Json AccountServices::route(const Call& call)
{
    return {{"host", gameHost.empty() ? call.request.host : gameHost}};
}
}
