#pragma once
#include "platform/device.h"
#include "services/settings.h"
#include <string>

// Who the player is when he logs in with the maker's own account, or as a guest. A guest's account is of the same kind;
// its id, e-mail and password are all the device id, which is therefore as secret as a password.
class Identity {
public:
    Identity(Settings& settings, Device& device);

    // Empty for a guest. Password and token are kept in memory only: this device has no safe place for them.
    std::string email, accessToken;
    std::string firstName, lastName;
    struct {
        std::string id, token, name;
    } social; // of the social network, once he has logged in there
    bool isUpgradePending = false; // a sign-up is turning this device's guest account into a branded one
    const std::string& password() const { return m_password; }
    void setPassword(std::string password);

    std::string deviceId();
    bool hasGuestAccount() const { return m_hasGuestAccount; }
    void setGuestAccount(bool exists);

private:
    Settings& m_settings;
    Device& m_device;
    std::string m_password, m_deviceId;
    bool m_hasGuestAccount;
};
