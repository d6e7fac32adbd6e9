#pragma once
#include "kit/windows.h"
#include "lobby/lobby.h"
#include "menu/top_bar.h"
#include "page/page_footer.h"
#include "shell/flying_coins.h"
#include "shell/game_area.h"
#include "shell/game_loading_screen.h"
#include "shell/open_game.h"

// The header and, below it, the lobby or the open game. In a page there is also a footer.
class Centre final : public Node {
public:
    Centre(Resources& resources, OpenGame& game)
        : m_resources(resources)
        , m_game(game)
    {
    }

private:
    void build() override;
    void listenTo(GameModule& module);
    void listenToCoins(Node& source); // lets the coins of `source` fly to the balance
    void show(OpenGame::State state);
    void setInGame(bool inGame); // closes the lobby, and brings the header that belongs to what follows
    void showLoading();
    void showRules();
    void tellOfFailure();
    void setLoadingArt(bool loading); // with the music, header and footer for it
    void explainLater(); // why it takes so long
    void showFooter();

    Resources& m_resources;
    OpenGame& m_game;
    FlyingCoins m_coins{m_resources.assets, m_resources.effects};
    TopBar* m_header = nullptr;
    GameArea* m_area = nullptr;
    PageFooter* m_footer = nullptr; // only in a page
    Opened<Lobby> m_lobby;
    Opened<GameLoadingScreen> m_loading;
    bool m_loadsArt = false;
    std::optional<Lifetime> m_patience; // while art loads; if that takes long, the player is told why
    Opened<Popup> m_explanation;
    std::shared_ptr<SoundController> m_music; // plays while art loads
};
