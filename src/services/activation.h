#pragma once
#include "core/events.h"
#include "platform/window.h"

// Follows the app into the background and back. Whoever stands still meanwhile listens here: the connection first,
// then screens and sounds, and last of all the display, so that the others find it running.
class Activation final : public EventDispatcher {
public:
    static constexpr EventType<> STOPPED{"stopped"}, STARTED{"started"};
    // Priorities of listeners. The connection hears both events first; the display hears STOPPED last, and STARTED before
    // screens.
    static constexpr int CONNECTION_FIRST = 100, DISPLAY_LAST = -100, DISPLAY_FIRST = 50;

    explicit Activation(Window& window);
    bool isRunning() const { return m_isRunning; }

private:
    void setRunning(bool running);

    Lifetime m_lifetime;
    bool m_isRunning = true;
};
