#pragma once
#include "menu/top_bar.h"

// Beside balance and level there are the side menu, and in a game the ways home and to the paytable. In the lobby the bar itself
// cannot be seen.
class Header final : public TopBar {
public:
    using TopBar::TopBar;
    void setInGame(bool inGame) override;

private:
    void build() override;
    void placeLevel() override;

    float m_right = 0; // where level and home button end
    Button *m_home = nullptr, *m_paytable = nullptr; // the latter on phones only
};
