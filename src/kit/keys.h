#pragma once
#include "core/resources.h"
#include "platform/window.h"
#include <functional>
#include <vector>

// Keys for what a click does elsewhere, in the web form alone. A press is heard once, however long it lasts, by those whom a
// finger could reach as well: no popup or window lies over them, and the stage takes touches.
class Keys final {
public:
    static constexpr int PRESS = KeyCode::SPACE; // presses what matters most on a screen

    // `layers`: of popups and windows, the uppermost first.
    Keys(Stage& stage, std::vector<const Node*> layers, const AppInfo& app);

    void on(const Node& listener, std::function<void(const KeyEvent&)> pressed);

    // No key is heard while the page asks the player something over the game. It may never tell that this has ended, so a touch
    // on the game ends it as well.
    void rest() { m_rests = true; }
    void goOn() { m_rests = false; }

private:
    bool reach(const Node& listener) const;

    static constexpr EventType<KeyEvent> PRESSED{"triggered"};
    Lifetime m_lifetime;
    EventDispatcher m_listeners;
    std::vector<const Node*> m_layers;
    // During a press: what lies over the screens. It may close by it, and they must not hear of it then.
    const Node* m_top = nullptr;
    bool m_rests = false;
};
