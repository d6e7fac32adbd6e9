#pragma once
#include "services/kept_passwords.h"
#include "services/rest/json_fields.h"

// What a player types to get an account of his own.
struct NewPlayer {
    std::string email, firstName, lastName, password;
    template <class P = NewPlayer> static constexpr auto fields()
    {
        return std::tuple{field("email", &P::email), field("firstName", &P::firstName), field("lastName", &P::lastName),
            field("password", &P::password)};
    }
};

// What a player wants to log in with from now on, if he signs up or changes his password. This is kept until the services have
// answered, since their answer may be lost.
struct LoginChange {
    NewPlayer wanted;
    std::optional<NewPlayer> sent; // The services were asked for this and have not answered, so it may count already.
    std::string current; // The old password as he has typed it. Empty: the one with which he has logged in.
    template <class C = LoginChange> static constexpr auto fields()
    {
        return std::tuple{field("wanted", &C::wanted), field("sent", &C::sent), field("current", &C::current)};
    }
};

// Who plays, and how he logs in. A guest has an account of the maker's own, too. For the services, its id, e-mail and password
// are all the device id, which is therefore as secret as a password.
// What the device keeps for the next start belongs to the player who has logged in last, in whatever window. A window changes
// what is kept when somebody has logged in there, and otherwise only while its player is that last one (`isLast`).
class Identity {
public:
    static constexpr std::int64_t UNKNOWN = 0; // the user id until a login has told it; `kind` says whether anybody plays
    Identity(Settings& settings, const AppInfo& app, Device& device, Files& files);

    // How the player logs in, one of AuthenticationType; empty: he has to choose.
    const std::string& kind() const { return m_kind; }
    void letChoose(); // The player chooses anew how he logs in, now or at the next start.
    // Each of these forgets who has played here before.
    void begin(std::string_view kind); // does nothing if the player logs in like this already
    void begin(std::string writtenEmail, std::string writtenPassword); // A login will tell whose account this opens.
    void beginFromPage(std::string_view kind); // A page says who plays, and the device keeps nothing of him.

    std::string email; // empty for a guest, a player of the social network, and somebody who has no account yet
    std::string accessToken; // in place of a password, if a page has logged the player in
    std::string firstName, lastName;
    struct {
        std::string id, token, name, currency;
    } social; // of the social network, once he has logged in there
    const std::string& password() const { return m_password; }
    void setPassword(std::string password);
    std::int64_t userId() const { return m_userId; }
    void setUserId(std::int64_t userId); // Only the answer to a login tells whose account it is.

    void keepForNextStart();
    void recallLastPlayer();
    bool catchUpWithOtherWindows(); // Returns whether this player has signed up or changed his password in one of them.
    void forget(); // forgets the player, here and for the next start
    void saveAgain(); // tries once more to save what a full disk has refused

    const std::optional<LoginChange>& change() const { return m_change; }
    bool isNew() const { return m_change && m_kind == AuthenticationType::NOLVAR && email.empty(); } // has no account yet
    void want(NewPlayer player, std::string current = {});
    void setSent(); // The services are asked for what he wants.
    void applySent(); // What was sent counts. If he wants another password by now, the change goes on with that one.
    void dropChange() { setChange({}); }
    void dropUnsent(); // drops a change of which no service has heard

    std::string deviceId();
    bool hasGuestAccount() const;
    void setGuestAccount(bool exists);
    void loseGuest(); // The server does not know this device's guest any more.

private:
    bool isLast() const; // reads the settings again first, which takeNewerLogin() needs
    bool takeNewerLogin(); // with which the player has logged in elsewhere; false: there is none
    std::int64_t userOf(const SettingKey& key) const; // the user id that this setting holds
    void updateGuestAccount(); // keeps whether this device has a guest account
    void setChange(std::optional<LoginChange> change);
    std::optional<LoginChange> keptChange() const;
    void mergeKeptChange(); // with what another window has sent or wants
    void clear();

    Settings& m_settings;
    Device& m_device;
    KeptPasswords m_kept;
    std::string m_kind, m_password, m_deviceId;
    std::int64_t m_userId = UNKNOWN;
    std::optional<LoginChange> m_change;
    bool m_isPasswordSaved = true, m_isChangeSaved = true; // false: the disk had no room for the password, or for the change
    bool m_isFromPage = false; // see beginFromPage()
};
