#pragma once
#include "link/reconnect_prompt.h"
#include <utility>

class FakePrompt final : public ReconnectPrompt {
public:
    void open(Reason, std::function<void()> pressed) override
    {
        if (!m_pressed)
            m_pressed = std::move(pressed);
        m_isEnabled = true;
    }
    void setBusy() override { m_isEnabled = false; }
    void close() override { m_pressed = nullptr; }
    bool isOpen() const override { return m_pressed != nullptr; }
    bool press() // false: there is no button to press
    {
        const bool canPress = isOpen() && std::exchange(m_isEnabled, false);
        if (canPress)
            m_pressed();
        return canPress;
    }

private:
    std::function<void()> m_pressed;
    bool m_isEnabled = false;
};
