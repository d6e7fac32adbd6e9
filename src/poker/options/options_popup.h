#pragma once
#include "kit/tabbed_popup.h"
#include "poker/table_files.h"

// Lets the player choose how he wants to play: the table's theme, which cards are held for him, double-ups, the paytable, and
// whether the cards of a lost hand turn back. Each choice counts at once. After the choice of a new theme the popup closes.
class OptionsPopup final : public TabbedPopup {
public:
    enum class Tab { Themes, AutoHold, DoubleUp, Paytable, Flip, Rules }; // in the order of the tabs
    static constexpr EventType<> THEME_CHOSEN{"themeChosen"}; // closes the popup
    OptionsPopup(Resources& resources, const TableFiles& files, int gameId, Tab first = Tab::Themes);

private:
    void build() override;

    Tab m_first;
};
