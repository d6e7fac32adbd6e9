#pragma once
#include "kit/popup.h"
#include "popups/server_popups.h"
#include "shell/open_game.h"
#include "store/store_manager.h"

class Drawers;
class Login;
struct Services;
class SideMenu;

// A player's stay, from his login until he logs out or another one comes: the lobby or a game, and the side menu. It carries out
// what screens ask of each other. His games, popups and windows end with it.
class MainScreen final : public Node {
public:
    MainScreen(Services& services, Login& login);
    OpenGame& game() { return m_game; }

private:
    void build() override;
    void listenToScreens();
    void open(std::unique_ptr<Popup> window); // in place of another one
    void addStore();
    void openLaunchedGame();
    // Whatever is asked, the side menu closes first.
    template <class Data, class Action> void onCommand(EventType<Data> command, Action action);
    void closeMenu();

    Logger m_log{"StageController"};
    Services& m_services;
    Login& m_login;
    OpenGame m_game;
    Drawers* m_drawers = nullptr;
    SideMenu* m_menu = nullptr;
    Opened<Popup> m_window;
    std::optional<ServerPopups> m_serverPopups;
    std::optional<StoreManager> m_store;
};
