#pragma once
#include "core/loop.h"
#include "core/resources.h"
#include "platform/platform.h"
#include "services/activation.h"

// How long a player waits before he is told why. The wait begins anew when the player comes back to the game, since whatever he
// waits for may have stood still as well.
class Patience {
public:
    Patience(Resources& resources, std::int64_t milliseconds, std::function<void()> end)
        : m_timer(resources.platform.loop())
    {
        const auto begin = [this, milliseconds, end = std::move(end)] {
            m_timer.once(milliseconds, [this, end] {
                m_lifetime.end(); // the wait does not begin again when the player comes back
                end();
            });
        };
        resources.activation.on(Activation::STOPPED, m_lifetime, [this] { m_timer.stop(); });
        resources.activation.on(Activation::STARTED, m_lifetime, begin);
        if (resources.activation.isRunning())
            begin();
    }
    bool isOver() const { return m_lifetime.hasEnded(); }

private:
    Lifetime m_lifetime;
    Timer m_timer;
};
