#pragma once
#include "controls/drawers.h"
#include "shell/centre.h"
#include "shell/login.h"
#include "shell/side_menu.h"

// What the player sees once he has logged in: the lobby or a game, and the side menu, whose commands it carries out.
class MainScreen final : public Node {
public:
    MainScreen(Services& services, Login& login)
        : m_services(services)
        , m_login(login)
    {
    }
    Centre& centre() const { return *m_centre; }

private:
    void build() override;
    void listenToMenu();
    void openLaunchedGame();
    // Whatever is chosen, the menu closes first.
    template <class Data, class Action> void onMenu(EventType<Data> event, Action action)
    {
        m_menu->on(event, lifetime(), [this, action](const Data& data) {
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
    Drawers* m_drawers = nullptr;
    Centre* m_centre = nullptr;
    SideMenu* m_menu = nullptr;
};
