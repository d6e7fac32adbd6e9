#pragma once
#include "services/kept_password.h"
#include <cstdint>
#include <optional>
#include <string>

// What a player types to get an account of his own.
struct NewPlayer {
    std::string email, firstName, lastName, password;
};

// Who the player is when he logs in with the maker's own account, or as a guest. A guest's account is of the same kind;
// its id, e-mail and password are all the device id, which is therefore as secret as a password.
class Identity {
public:
    Identity(Settings& settings, const AppInfo& app, Device& device, Files& files);

    // How he logs in, one of AuthenticationType; empty: he has to choose. It is kept for the next start.
    const std::string& kind() const { return m_kind; }
    void setKind(std::string_view kind);
    void beginUnkept(std::string_view kind); // of somebody else, who stands in no settings; theirs stay as they are

    std::string email, accessToken; // empty for a guest
    std::string firstName, lastName;
    struct {
        std::string id, token, name, currency;
    } social; // of the social network, once he has logged in there
    const std::string& password() const { return m_password; }
    void setPassword(std::string password);
    // Of those who play with an account of the maker's own.
    bool isGuest() const { return email.empty(); }

    // E-mail and password, for the next start.
    void keep();
    void recall();
    void forget(); // what was kept, and who he is

    // A new password is kept before the service hears of it, for its answer may be lost: until a login has told, either may
    // count.
    KeptPassword wantedPassword;
    // After a refusal: takes what another window has kept since, or else the wanted password. False: there is nothing new.
    bool findOther();

    std::string deviceId();
    bool hasGuestAccount() const { return m_hasGuestAccount; }
    void setGuestAccount(bool exists);

    // A sign-up turns this device's guest account into a branded one. It is kept before the server hears of it, for its answer
    // may be lost; until that has come he stays the guest, and whoever else plays here meanwhile changes nothing.
    struct Upgrade {
        std::int64_t userId = 0; // of the guest, which stays the same
        NewPlayer player;
    };
    const std::optional<Upgrade>& upgrade() const { return m_upgrade; }
    void beginUpgrade(Upgrade upgrade);
    void takeUpgrade(); // it has succeeded: this is who he is now
    void dropUpgrade();

private:
    void clear();

    Settings& m_settings;
    Device& m_device;
    KeptPassword m_kept, m_keptForUpgrade;
    std::string m_kind, m_password, m_deviceId;
    std::optional<Upgrade> m_upgrade;
    bool m_hasGuestAccount;
};
