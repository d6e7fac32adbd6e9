#pragma once
#include "controls/tab_bar.h"
#include "core/resources.h"
#include "kit/opened.h"

// The menu under the header's button for settings: sound, the order of the lobby, languages, help, and what the page does with
// the player's account.
class SettingsMenu final : public Control {
public:
    explicit SettingsMenu(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    void build() override;
    void addSwitches();
    TabBar& addSwitch(std::string_view text, const std::array<std::string_view, 2>& choices, int chosen);
    Button& addEntry(std::string_view text);
    void toggleLanguages(Node& entry);

    Resources& m_resources;
    Opened<Node> m_languages; // the list of languages, beside the menu
};

// Breaks a label at the space that is nearest to its middle, since two lines are easier to read. A short label stays as it is.
std::string inTwoLines(std::string_view text);
