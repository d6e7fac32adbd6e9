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
    void beginUnkept(
        std::string_view kind); // for somebody whom a page names: nothing of him is kept, and what is kept of others stays

    std::string email, accessToken; // empty for a guest
    std::string firstName, lastName;
    struct {
        std::string id, token, name, currency;
    } social; // of the social network, once he has logged in there
    const std::string& password() const { return m_password; }
    void setPassword(std::string password);
    // Says something only about those who play with an account of the maker's own.
    bool isGuest() const { return email.empty(); }

    // E-mail and password, for the next start.
    void keep();
    void recall();
    void forget(); // what was kept, and who he is
    void saveAgain(); // what a full disk has refused

    // A new password is kept before the service hears of it, since its answer may be lost. Then the old and the new one are both
    // kept until a login has shown which of them counts.
    KeptPassword wantedPassword;
    bool takeWantedPassword(); // it counts from now on; false: there is none

    void refresh(); // with what another window has kept of him

    std::string deviceId();
    bool hasGuestAccount() const { return m_hasGuestAccount; }
    void setGuestAccount(bool exists);

    // A sign-up is kept before the server hears of it, for its answer may be lost. It turns this device's guest account into a
    // branded one, if there is one: until the answer has come he stays the guest, and whoever else plays here meanwhile changes
    // nothing.
    struct SignUp {
        static constexpr std::int64_t NOBODY = 0;
        std::int64_t userId = NOBODY; // of the guest, which stays the same
        NewPlayer player;
    };
    const std::optional<SignUp>& signUp() const { return m_signUp; }
    bool isNew() const { return m_signUp && m_signUp->userId == SignUp::NOBODY; } // perhaps he has no account yet
    void beginSignUp(SignUp signUp);
    void takeSignUp(); // the guest's has succeeded: this is who he is now
    void dropSignUp();

private:
    void clear();
    bool isLast() const; // else somebody else has come since in another window, or he has logged out there

    Settings& m_settings;
    Device& m_device;
    KeptPassword m_kept, m_keptForSignUp;
    std::string m_kind, m_password, m_deviceId;
    std::optional<SignUp> m_signUp;
    bool m_hasGuestAccount;
    bool m_isKept = true; // else it is a page that says who plays
};
