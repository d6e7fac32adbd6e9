#pragma once
#include "controls/control.h"
#include <functional>
#include <vector>

// Shows one of several screens, and gives it its own size. Use controls as screens: a plain node would be rescaled. A
// screen is made when it is shown, and discarded when another takes its place. The new one slides in from the side on which
// it stands in the order of adding, which is also that of the tabs.
class ScreenNavigator final : public Control {
public:
    using Make = std::function<std::unique_ptr<Node>()>;
    void addScreen(Make make) { m_screens.push_back(std::move(make)); }
    void show(int index); // the first one appears without sliding
    Node* screen() const { return m_screen; }
    int shown() const { return m_index; } // -1: none

private:
    void measure() override;

    std::vector<Make> m_screens;
    int m_index = -1;
    Node* m_screen = nullptr;
    Node* m_leaving = nullptr; // the screen before, while it slides out
    std::optional<Lifetime> m_slide;
};
