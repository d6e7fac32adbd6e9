#pragma once
#include "kit/opened.h"
#include "poker/options/options_popup.h"
#include "poker/theme_loader.h"

class ThemeLoadingScreen;

// Opens the options and sees to it that what was chosen there counts: on the server, and on the table that is open.
class TableOptions final {
public:
    TableOptions(Resources& resources, ThemeLoader& theme)
        : m_resources(resources)
        , m_theme(theme)
    {
    }
    using Tab = OptionsPopup::Tab;
    // `table` is the open one, if there is any: it is hidden while another theme loads.
    void open(int gameId, Node* table, Tab tab = Tab::Themes);
    // The art of the table's theme is there no more, and no other either.
    void setFailed(std::function<void()> failed) { m_failed = std::move(failed); }
    void close(); // with the table, whatever is open

private:
    void closed();
    void changeTheme();

    Resources& m_resources;
    ThemeLoader& m_theme;
    std::function<void()> m_failed;
    Opened<OptionsPopup> m_popup;
    Opened<Node> m_table;
    Opened<ThemeLoadingScreen> m_loading;
    int m_before = 0; // the theme
    std::optional<Lifetime> m_run;
};
