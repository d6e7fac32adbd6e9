#pragma once
#include "core/resources.h"
#include "display/node.h"
#include "kit/page_frame.h"

class FriendsBar;
class LegalLinks;
class Ticker;

// The footer of the web form, with news, friends and legal links. It stands below the lobby and the game. Players who are not
// in the social network see only the legal links.
class PageFooter final : public Node {
public:
    explicit PageFooter(Resources& resources)
        : m_resources(resources)
    {
    }

    enum class Screen { Lobby, Loading, Game }; // what the footer stands below; Loading: a game loads
    void show(Screen screen, int gameId = Resources::NOT_IN_GAME);

private:
    void build() override;
    void place();

    Resources& m_resources;
    const PageFrame m_frame{m_resources};
    Screen m_screen = Screen::Lobby;
    Ticker* m_ticker = nullptr;
    FriendsBar* m_friendsBar = nullptr;
    LegalLinks* m_legal = nullptr;
};
