#include "core/lifetime.h"

Lifetime::Watch Lifetime::watch() const
{
    if (!m_alive && !m_ended)
        m_alive = std::make_shared<const char>();
    return m_alive;
}
