#pragma once
#include "kit/tabbed_popup.h"
#include "poker/table_files.h"

// How the player wants to play: the table's theme, which cards are held for him, double-ups, the paytable, and turned cards.
// What he chooses counts at once, but for a new theme: with that the popup closes.
class OptionsPopup final : public TabbedPopup {
public:
    enum class Tab { Themes, AutoHold, DoubleUp, Paytable, Flip, Rules };
    OptionsPopup(Resources& resources, const TableFiles& files, int gameId, Tab first = Tab::Themes);

private:
    void build() override;

    Tab m_first;
};
