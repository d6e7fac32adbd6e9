#pragma once
#include "core/app.h"
#include "services/rest/json_fields.h"
#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

// Records of the account service and of the router. Their members are named as they are sent.

// The services wrap ids of sessions and of packages.
struct WrappedId {
    std::string value;
    bool operator==(const WrappedId&) const = default;
    template <class M = WrappedId> static constexpr auto fields() { return std::tuple{field("value", &M::value)}; }
};

struct AnalyticsData {
    int originId = 0, applicationId = 0;
    std::string device, operatingSystem, playVersion; // `playVersion` is the app's own
    std::optional<std::string> browser, userIp, referralId;
    int clientApplicationId = AppInfo::CLIENT_ID;
    std::string platformVersion;
    template <class A = AnalyticsData> static constexpr auto fields()
    {
        return std::tuple{field("originId", &A::originId), field("applicationId", &A::applicationId), field("device", &A::device),
            field("operatingSystem", &A::operatingSystem), field("playVersion", &A::playVersion), field("browser", &A::browser),
            field("userIp", &A::userIp), field("referralId", &A::referralId),
            field("clientApplicationId", &A::clientApplicationId), field("platformVersion", &A::platformVersion)};
    }
};

namespace LoginType {
inline constexpr std::string_view FACEBOOK_TOKEN = "Facebook_Token", NOLVAR_USER = "Nolvar_User", NOLVAR_TOKEN = "Nolvar_Token";
}
struct LoginRequest {
    static constexpr bool USES_STATIC_TOKEN = true; // nobody is logged in yet, see RestClient::create
    std::string identifier; // a social user id, an e-mail, or a guest's device id
    std::string context; // the credential that goes with the type
    std::string loginType;
    AnalyticsData analyticsData;
    std::optional<std::string> clientSessionId;
    std::string timezoneOffset;
    std::string path() const { return "/accountService/v2/login"; }
    template <class L = LoginRequest> static constexpr auto fields()
    {
        return std::tuple{field("identifier", &L::identifier), field("context", &L::context), field("loginType", &L::loginType),
            field("analyticsData", &L::analyticsData), field("clientSessionId", &L::clientSessionId, Written::WhenSet),
            field("timezoneOffset", &L::timezoneOffset)};
    }
};

struct LoginUser {
    std::int64_t userId = 0;
    std::string displayName, firstName, lastName, email, externalUserId;
    std::vector<std::string> permissions;
    template <class U = LoginUser> static constexpr auto fields()
    {
        return std::tuple{field("userId", &U::userId), field("displayName", &U::displayName), field("firstName", &U::firstName),
            field("lastName", &U::lastName), field("email", &U::email), field("externalUserId", &U::externalUserId),
            field("permissions", &U::permissions)};
    }
};
struct LoginReply {
    struct Token {
        std::string encryptedToken;
        std::int64_t timeToLive = 0; // milliseconds from now
        template <class M = Token> static constexpr auto fields()
        {
            return std::tuple{field("encryptedToken", &M::encryptedToken), field("timeToLive", &M::timeToLive)};
        }
    };
    Token applicationToken, loginToken;
    LoginUser loginUser;
    WrappedId accountSessionId;
    template <class R = LoginReply> static constexpr auto fields()
    {
        return std::tuple{field("applicationToken", &R::applicationToken), field("loginToken", &R::loginToken),
            field("loginUser", &R::loginUser), field("accountSessionId", &R::accountSessionId)};
    }
};

// A new account. For a guest the device id is e-mail, external id and password.
struct NewAccount {
    static constexpr bool USES_STATIC_TOKEN = true;
    int accountTypeId = AccountTypeId::NOLVAR;
    std::string externalId, emailAddress, externalPassword, firstName, lastName;
    std::string countryCode = "US", languageCode = "en", timezoneOffset;
    AnalyticsData analyticsData;
    std::string path() const { return "/accountService/v1/accounts"; }
    template <class N = NewAccount> static constexpr auto fields()
    {
        return std::tuple{field("accountTypeId", &N::accountTypeId), field("externalId", &N::externalId),
            field("emailAddress", &N::emailAddress), field("externalPassword", &N::externalPassword),
            field("firstName", &N::firstName), field("lastName", &N::lastName), field("countryCode", &N::countryCode),
            field("languageCode", &N::languageCode), field("timezoneOffset", &N::timezoneOffset),
            field("analyticsData", &N::analyticsData)};
    }
};

// Gives a guest's account an e-mail and a password. The path names the account type, 1 for NOLVAR, and 0 for no application.
struct GuestUpgrade {
    std::int64_t userId = 0;
    std::string firstName, lastName, email, password;
    std::string extId; // the e-mail
    std::optional<std::string> countryCode, dob, timezoneOffset, languageCode, extName; // sent as null; `dob`: date of birth
    std::string path() const { return "/accountService/v1/accounts/" + std::to_string(userId) + "/external/1/0"; }
    template <class G = GuestUpgrade> static constexpr auto fields()
    {
        return std::tuple{field("firstName", &G::firstName), field("lastName", &G::lastName), field("email", &G::email),
            field("password", &G::password), field("countryCode", &G::countryCode), field("dob", &G::dob),
            field("timezoneOffset", &G::timezoneOffset), field("languageCode", &G::languageCode), field("extName", &G::extName),
            field("extId", &G::extId)};
    }
};

struct PasswordChange { // the 1 in the path is the account type NOLVAR
    std::int64_t userId = 0;
    std::string currentPassword, newPassword;
    std::string path() const { return "/accountService/v1/accounts/" + std::to_string(userId) + "/external/1/passwords"; }
    template <class M = PasswordChange> static constexpr auto fields()
    {
        return std::tuple{field("currentPassword", &M::currentPassword), field("newPassword", &M::newPassword)};
    }
};

// Where push notifications reach this device.
struct DeviceRegistration {
    std::int64_t userId = 0;
    std::string deviceToken, deviceType; // `deviceType` and `segmentId` are expected, but have no use
    int applicationId = 0, segmentId = 0;
    std::string path() const { return "/accountService/v1/devices"; }
    template <class D = DeviceRegistration> static constexpr auto fields()
    {
        return std::tuple{field("userId", &D::userId), field("deviceToken", &D::deviceToken), field("deviceType", &D::deviceType),
            field("applicationId", &D::applicationId), field("segmentId", &D::segmentId)};
    }
};

// Which game server serves an account.
struct RouterQuestion {
    int applicationId = 0;
    std::int64_t accountId = 0;
    std::string path() const { return "/routerService/v1/gameserver/" + std::to_string(applicationId); }
    std::vector<std::pair<std::string, std::string>> query() const { return {{"accountId", std::to_string(accountId)}}; }
};
struct RouterReply {
    std::string host;
    template <class M = RouterReply> static constexpr auto fields() { return std::tuple{field("host", &M::host)}; }
};
