#pragma once
#include <functional>

// Asks the player to log in again after the link was lost. There is at most one.
class ReconnectPrompt {
public:
    enum class Reason {
        Unreachable, // the player has not been logged in yet
        LinkLost,
        Idle // the player did nothing for so long that the server closed the link
    };
    virtual ~ReconnectPrompt() = default;
    // A press on the prompt's button disables the button and calls `pressed`; the prompt stays open. If one is open already,
    // only its button is enabled again. But a prompt for an idle player speaks of his long pause, so one for another reason
    // takes its place.
    virtual void open(Reason reason, std::function<void()> pressed) = 0;
    virtual void setBusy() = 0; // disables the button until the next open(), since a login is under way already
    virtual void close() = 0;
    virtual bool isOpen() const = 0;
};
