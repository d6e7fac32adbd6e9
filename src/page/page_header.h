#pragma once
#include "kit/opened.h"
#include "menu/top_bar.h"
#include <vector>

class SettingsMenu;

// The header of the game in a page. There is no side menu there, so the header has the buttons that lead to all other screens.
class PageHeader final : public TopBar {
public:
    using TopBar::TopBar;
    void setInGame(bool inGame) override;
    void setLoading(bool isLoading) override;

private:
    void build() override;
    void addTiles();
    void placeLevel() override;
    void layOutTiles();
    void allowPresses();

    void askWhetherLiked();
    void like();
    void setLikeOffered(bool isOffered);
    void openMenu();
    void closeMenu();

    Logger m_log{"Header", "Web"};
    ClickButton* m_logo = nullptr; // leads home
    Node *m_levelPlate = nullptr, *m_row = nullptr;
    std::vector<ClickButton*> m_tiles; // all tiles, from the left
    ClickButton *m_slots = nullptr, *m_like = nullptr, *m_settings = nullptr, *m_fullScreen = nullptr, *m_home = nullptr;
    Opened<SettingsMenu> m_menu;
    bool m_isLoading = false, m_isHomeAllowed = true;
};
