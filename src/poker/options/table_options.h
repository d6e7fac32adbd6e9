#pragma once
#include "kit/game_module.h"
#include "kit/opened.h"
#include "poker/options/options_popup.h"
#include "poker/theme_loader.h"

class ThemeLoadingScreen;

// Opens the options, and applies what was chosen there on the open table.
class TableOptions final {
public:
    TableOptions(Resources& resources, ThemeLoader& theme, GameModule& module) // `module` tells the shell when a theme loads
        : m_resources(resources)
        , m_theme(theme)
        , m_module(module)
    {
    }
    using Tab = OptionsPopup::Tab;
    // `table` is the open table, or null. It is hidden while another theme loads.
    void open(int gameId, Node* table, Tab tab = Tab::Themes);
    void close(); // called when the table closes

private:
    int paytable() const; // the style that the table shows
    void changeTheme();

    Logger m_log{"PokerController"};
    Resources& m_resources;
    ThemeLoader& m_theme;
    GameModule& m_module;
    Opened<OptionsPopup> m_popup;
    Opened<Node> m_table;
    Opened<ThemeLoadingScreen> m_loading;
    int m_paytableBefore = 0; // when the options were opened
    std::optional<Lifetime> m_opening; // of what open() has begun; it ends when the table closes
};
