#pragma once
#include <functional>

// Asks the player to log in again after the link was lost. There is at most one.
class ReconnectPrompt {
public:
    enum class Reason {
        Unreachable, // he has not been in yet
        LinkLost,
        Idle
    };
    virtual ~ReconnectPrompt() = default;
    // Pressing its button disables the button and calls `pressed`; the prompt stays. When it is open already it only gets
    // its button back, but one for a lost link takes the place of an idle one.
    virtual void open(Reason reason, std::function<void()> pressed) = 0;
    virtual void setBusy() = 0; // somebody is trying already: its button waits until it is opened again
    virtual void close() = 0;
    virtual bool isOpen() const = 0;
};
