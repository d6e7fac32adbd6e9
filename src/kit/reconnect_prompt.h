#pragma once
#include "core/resources.h"
#include "display/stage.h"
#include <functional>

class Popup;

// The one popup that asks the player to connect again, ahead of all that wait. While it is open the stage takes touches, even
// if a screen holds them until an answer comes.
class ReconnectPrompt {
public:
    enum class Reason { Disconnected, Idle };
    explicit ReconnectPrompt(Resources& resources)
        : m_resources(resources)
    {
    }
    // One that is open already stays, and can be pressed again.
    void open(std::function<void()> reconnect, Reason reason = Reason::Disconnected);
    void close();
    void allowAnother(); // try, after one has failed

    bool isOpen() const { return !m_isAlive.expired(); }
    bool isIdle() const { return isOpen() && m_reason == Reason::Idle; }

private:
    Resources& m_resources;
    Popup* m_popup = nullptr;
    std::weak_ptr<const char> m_isAlive; // the popup
    Reason m_reason{};
    std::unique_ptr<Stage::Hold> m_touches;
};
