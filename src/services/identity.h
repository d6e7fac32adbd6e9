#pragma once
#include "services/kept_password.h"
#include <string>

// Who the player is when he logs in with the maker's own account, or as a guest. A guest's account is of the same kind;
// its id, e-mail and password are all the device id, which is therefore as secret as a password.
class Identity {
public:
    Identity(Settings& settings, const AppInfo& app, Device& device, Files& files);

    std::string email, accessToken; // empty for a guest
    std::string firstName, lastName;
    struct {
        std::string id, token, name, currency;
    } social; // of the social network, once he has logged in there
    bool isUpgradePending = false; // a sign-up is turning this device's guest account into a branded one
    const std::string& password() const { return m_password; }
    void setPassword(std::string password);
    // Of those who play with an account of the maker's own.
    bool isGuest() const { return email.empty() || isUpgradePending; }

    // E-mail and password, for the next start.
    void keep();
    void recall();
    void forget(); // what was kept, and who he is

    std::string deviceId();
    bool hasGuestAccount() const { return m_hasGuestAccount; }
    void setGuestAccount(bool exists);

private:
    Settings& m_settings;
    Device& m_device;
    KeptPassword m_kept;
    std::string m_password, m_deviceId;
    bool m_hasGuestAccount;
};
