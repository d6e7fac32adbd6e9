#pragma once
#include "menu/top_bar.h"

// The app's own bar. Beside balance and level it has the button of the side menu, and in a game those that lead home and to the
// paytable. In the lobby the background of the bar is hidden.
class Header final : public TopBar {
public:
    using TopBar::TopBar;
    void setInGame(bool inGame) override;

private:
    void build() override;
    void placeLevel() override;

    float m_right = 0; // where the level ends, or in a game the home button, which takes its place
    Button *m_home = nullptr, *m_paytable = nullptr; // only phones have `m_paytable`
};
