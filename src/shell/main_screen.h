#pragma once
#include "controls/drawers.h"
#include "popups/server_popups.h"
#include "shell/centre.h"
#include "shell/login.h"
#include "shell/side_menu.h"

// A player's stay, from his login until he logs out or another one comes: the lobby or a game, and the side menu. It carries out
// what screens ask of each other. His games, popups and windows end with it.
class MainScreen final : public Node {
public:
    MainScreen(Services& services, Login& login)
        : m_services(services)
        , m_login(login)
    {
    }
    OpenGame& game() { return m_game; }

private:
    void build() override;
    void listenToScreens();
    void openLaunchedGame();
    // Whatever is asked, the side menu closes first.
    template <class Data, class Action> void onCommand(EventType<Data> command, Action action)
    {
        m_services.screens.on(command, lifetime(), [this, action](const Data& data) {
            closeMenu();
            if constexpr (std::is_invocable_v<const Action&>)
                action();
            else
                action(data);
        });
    }
    void closeMenu();

    Logger m_log{"StageController"};
    Services& m_services;
    Login& m_login;
    OpenGame m_game{m_services.games, m_services.server.model.catalogue};
    Drawers* m_drawers = nullptr;
    SideMenu* m_menu = nullptr;
    std::optional<ServerPopups> m_serverPopups;
};
