#pragma once
#include "account/social_login.h"
#include "display/stage.h"
#include "kit/opened.h"
#include "link/connection_flow.h"

struct Credentials;
class ErrorBar;
struct NewPassword;
class Popup;
struct Services;

// What the player sees on the way into his account: that of the last time, or one that he chooses. Who he is stands in the
// identity, and how far he has come in the connection flow. These screens lie above the player's windows. There is one at a
// time, besides notices.
class Login final {
public:
    explicit Login(Services& services);
    void start();
    void logOut(); // and shows the choice of an account
    void changePassword();
    void warnGuest(); // that he may lose what he has won

private:
    // What the player asks for
    void choose();
    void connect(std::string_view kind);
    void logIn(const Credentials& credentials);
    void signUp(const NewPlayer& player);
    void comeBack();
    void logInThrough(std::string_view kind, std::function<void()> logIn);

    // How a login ends
    void ended(ConnectionFlow::Outcome outcome);
    void cameIn(bool wasWaiting);
    void wasLeftOut(ConnectionFlow::Outcome outcome, bool wasWaiting);

    enum class Form { None, LogIn, SignUp, Password };
    struct Screen {
        Opened<Popup> popup;
        std::unique_ptr<Stage::Hold> touches; // so that the screen can be touched although a table below waits for an answer
        Form form = Form::None;
        ErrorBar* errors = nullptr; // of the form
        bool isFromChoice = false; // The player returns to the choice of an account when he closes the form.
        bool isSent = false; // the player has sent this form, for a sign-up or a new password
        std::string email = {}; // of the sign-up that he has sent
    };
    void openLogIn(const std::string& password);
    void openSignUp(NewPlayer known = {});
    void sendPassword(const NewPassword& password);
    void tell(AccountLogin::News news);
    void tellFailure(std::string_view text);
    bool hasPassword() const { return !m_identity.email.empty(); } // whoever has none has asked for an account
    void tellGuest(std::function<void()> done);
    void showOnly(std::unique_ptr<Popup> popup, Screen screen);
    void showError(std::string_view key);
    void closeScreens();
    void goOnAsBefore();
    void setConnecting(bool connecting);

    Logger m_log{"ConnectionContent"};
    Lifetime m_lifetime;
    Services& m_services;
    Identity& m_identity;
    ConnectionFlow& m_connectionFlow;
    SocialLogin m_social;

    Screen m_screen; // the choice of an account, or a form
    Opened<Popup> m_warning, m_notice; // to a guest: a GuestWarning, and the notice before his first login
    Opened<Popup> m_connecting; // while the player waits for a login that he has asked for
    std::optional<Lifetime> m_awaited; // ends when he hears what has become of his sign-up or new password
    bool m_hasPlayed = false; // in this run
};
