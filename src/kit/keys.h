#pragma once
#include "core/resources.h"
#include "platform/window.h"
#include <functional>
#include <vector>

// Lets keys do in the web form what a click does. A press counts once, however long the key is held. A node hears it only while
// a finger could reach the node: no popup or window lies over it, and the stage takes touches.
class Keys final {
public:
    static constexpr int PRESS = KeyCode::SPACE; // presses the most important button of a screen

    // `layers` are those of popups and windows, the uppermost first.
    Keys(Stage& stage, std::vector<const Node*> layers, const AppInfo& app);

    void on(const Node& listener, std::function<void(const KeyEvent&)> pressed);

    // No key is heard while the page asks the player something over the game, from rest() to goOn(). The page may forget to tell
    // that the player has answered, so the next touch on the game does what goOn() does.
    void rest() { m_rests = true; }
    void goOn() { m_rests = false; }

private:
    bool reach(const Node& listener) const;

    static constexpr EventType<KeyEvent> PRESSED{"triggered"};
    Lifetime m_lifetime;
    EventDispatcher m_listeners;
    std::vector<const Node*> m_layers;
    // The popup or window that was uppermost when the key was pressed. The press may close it, and the screens below it must
    // not hear the same press.
    const Node* m_top = nullptr;
    bool m_rests = false;
};
