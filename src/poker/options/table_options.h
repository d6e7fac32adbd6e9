#pragma once
#include "kit/game_module.h"
#include "kit/opened.h"
#include "poker/options/options_popup.h"
#include "poker/theme_loader.h"

class ThemeLoadingScreen;

// Opens the options and sees to it that what was chosen there counts: on the server, and on the table that is open.
class TableOptions final {
public:
    TableOptions(Resources& resources, ThemeLoader& theme, GameModule& module) // which tells the shell what loads
        : m_resources(resources)
        , m_theme(theme)
        , m_module(module)
    {
    }
    using Tab = OptionsPopup::Tab;
    // `table` is the open one, if there is any: it is hidden while another theme loads.
    void open(int gameId, Node* table, Tab tab = Tab::Themes);
    void close(); // with the table, whatever is open

private:
    int paytable() const; // the style that the table shows
    void tellServer();
    void closed();
    void changeTheme();

    Resources& m_resources;
    ThemeLoader& m_theme;
    GameModule& m_module;
    Opened<OptionsPopup> m_popup;
    Opened<Node> m_table;
    Opened<ThemeLoadingScreen> m_loading;
    int m_themeBefore = 0, m_paytableBefore = 0;
    std::optional<Lifetime> m_run;
};
