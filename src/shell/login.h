#pragma once
#include "shell/services.h"

class ConnectingScreen;

// How the player gets into his account: as the last time, or by his choice.
class Login final {
public:
    using LoggedIn = std::function<void()>; // called at most once, and not at all if the player closes the screens

    explicit Login(Services& services)
        : m_services(services)
    {
    }
    void start(LoggedIn done);
    void logOut(LoggedIn done); // and into an account again

private:
    void connect(std::string_view kind);
    void connected(bool success);

    Lifetime m_lifetime;
    Services& m_services;
    LoggedIn m_done;
    ConnectingScreen* m_connecting = nullptr;
};
