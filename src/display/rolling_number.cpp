#include "display/rolling_number.h"
#include <cmath>

std::int64_t RollingNumber::value() const
{
    constexpr double Most = 0x1.fffffffffffffp62; // the largest `double` that fits into std::int64_t
    return m_run ? std::int64_t(std::min(std::ceil(m_shown), Most)) : m_target;
}

void RollingNumber::rollTo(std::int64_t target, RollListener listener, double seconds)
{
    const double from = m_run ? m_shown : double(m_target);
    m_target = target;
    m_shown = from;
    m_frames = 0;
    m_listener = std::make_shared<const RollListener>(std::move(listener));
    m_run.emplace();
    const double way = double(target) - from;
    m_motion.tween(
        *m_run, {.seconds = seconds}, 0, 1,
        [this, from, way](float progress) {
            m_shown = from + way * progress;
            const bool isStep = progress < 1 && ++m_frames % 3 == 0;
            if (const auto called = m_listener; isStep && called->onStep)
                called->onStep();
        },
        [this] { end(); });
}

bool RollingNumber::finish(Calls calls)
{
    if (!m_run)
        return false;
    if (calls == Calls::Make)
        end();
    else
        m_run.reset();
    return true;
}

void RollingNumber::jumpTo(std::int64_t target)
{
    m_run.reset();
    m_target = target;
}

void RollingNumber::end()
{
    m_run.reset();
    const auto listener = m_listener;
    if (listener->onStep)
        listener->onStep();
    if (listener->onEnd)
        listener->onEnd();
}
