#pragma once
#include "account/practice_social.h"
#include "account/social_login.h"
#include "kit/opened.h"

struct Credentials;
class ErrorBar;
struct NewPassword;
struct NewPlayer;
class Popup;
struct Services;

// How the player gets into his account: as the last time, or by his choice. Its screens lie above the player's
// windows; beside notices there is one at a time.
class Login final {
public:
    explicit Login(Services& services);
    void start();
    void logOut(); // and into an account again
    void changePassword();
    void warnGuest(); // that he may lose what he has won

private:
    void choose();
    void logInAs(std::string_view kind);
    void openLogIn();
    void logIn(const Credentials& credentials);
    void openSignUp();
    void signUp(const NewPlayer& player);
    void makeAccount();
    void sendPassword(const NewPassword& password);
    void showOnly(std::unique_ptr<Popup> screen, ErrorBar* errors = nullptr);
    void closeScreens();
    void leave();

    void connect(std::string_view kind);
    void connected();
    void failed(std::string_view kind);
    void setConnecting(bool connecting);

    Logger m_log{"ConnectionContent"};
    Lifetime m_lifetime;
    Services& m_services;
    Identity& m_identity;
    PracticeSocial m_network;
    SocialLogin m_social;

    Opened<Popup> m_screen, m_warning, m_connecting;
    ErrorBar* m_errors = nullptr; // of the form that is shown, if it is one
    std::string_view m_failure; // key of the text for it
    bool m_hasPlayed = false; // in this run
    bool m_comesFromChoice = false; // and goes back there when he closes a form
};
