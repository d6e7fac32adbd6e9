#pragma once
#include "kit/popup.h"
#include "popups/server_popups.h"
#include "shell/open_game.h"
#include "store/store_manager.h"

class Drawers;
class Login;
struct Services;

// Everything that belongs to one player, from his login until he logs out or another player comes: the lobby or a game, and the
// side menu. The main screen carries out what screens ask of each other. The games, popups and windows of the player end
// with it.
class MainScreen final : public Node {
public:
    MainScreen(Services& services, Login& login);
    OpenGame& game() { return m_game; }

private:
    void build() override;
    void addMenu();
    void listenToScreens();
    void open(std::unique_ptr<Popup> window); // replaces the window that is open
    void addStore();
    void redeemLaunchedCode(std::int64_t pause); // `pause` in ms comes before the next attempt
    void openLaunchedGame();
    // Carries out a command of the screens. The side menu closes first.
    template <class Data, class Action> void onCommand(EventType<Data> command, Action action);
    void closeMenu();

    Logger m_log{"StageController"};
    Services& m_services;
    Login& m_login;
    OpenGame m_game;
    Drawers* m_drawers = nullptr;
    Opened<Popup> m_window;
    std::optional<ServerPopups> m_serverPopups;
    std::optional<StoreManager> m_store;
};
