#pragma once
#include "core/events.h"
#include "platform/window.h"

// Follows the app into the background and back. Whatever must stand still in the background listens here.
class Activation final : public EventDispatcher {
public:
    static constexpr EventType<> STOPPED{"stopped"}, STARTED{"started"};
    // Priorities of listeners. The connection hears both events first. The display stops after the screens and starts before
    // them, so that they always find it running.
    static constexpr int CONNECTION_FIRST = 100, DISPLAY_LAST = -100, DISPLAY_FIRST = 50;

    explicit Activation(Window& window);
    bool isRunning() const { return m_isRunning; }

private:
    void setRunning(bool running);

    Lifetime m_lifetime;
    bool m_isRunning = true;
};
