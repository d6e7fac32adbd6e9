#pragma once
#include "core/resources.h"
#include "platform/window.h"
#include <functional>

// Lets keys do in the web form what a click does. A press counts once, however long the key is held. A node hears it only while
// a finger could reach the node: see Stage::takesKey().
class Keys final {
public:
    static constexpr int PRESS = KeyCode::SPACE; // presses the most important button of a screen

    Keys(Stage& stage, const AppInfo& app);

    void on(const Node& listener, std::function<void(const KeyEvent&)> pressed);

    // No key is heard while the page asks the player something over the game, from rest() to goOn(). The page may forget to tell
    // that the player has answered, so the next touch on the game does what goOn() does. KEYS_LEFT does it, too: then the
    // question has the keys itself, and the game gets none until it closes.
    void rest() { m_rests = true; }
    void goOn() { m_rests = false; }

private:
    static constexpr EventType<KeyEvent> PRESSED{"triggered"};
    Stage& m_stage;
    Lifetime m_lifetime;
    EventDispatcher m_listeners;
    bool m_rests = false;
};
