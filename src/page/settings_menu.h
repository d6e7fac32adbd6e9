#pragma once
#include "controls/tab_bar.h"
#include "core/resources.h"
#include "kit/opened.h"

// What hangs under the header's button while it is open: sound, the lobby's order, languages, help, and what the page does with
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
    void toggleLanguages(float top);

    Resources& m_resources;
    Opened<Node> m_languages; // beside it
};

// A label of two words or more is easier to read in two lines: broken at the space that is nearest to its middle.
std::string inTwoLines(std::string_view text);
