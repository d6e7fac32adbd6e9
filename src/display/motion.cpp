#include "display/motion.h"
#include <algorithm>
#include <cmath>

namespace {
// Starts backwards, by a tenth of the whole way.
double backIn(double p)
{
    return p * p * (2.70158 * p - 1.70158);
}

// Sums of frame times fall short of whole seconds by less than this.
constexpr double ROUNDING = 1e-6;
}

double ease(Ease ease, double p)
{
    if (p <= 0 || p >= 1)
        return p <= 0 ? 0 : 1;
    switch (ease) {
    case Ease::Linear:
        break;
    case Ease::Out:
        return 1 - std::pow(1 - p, 3);
    case Ease::InOut:
        return p < 0.5 ? 2 * p * p : 1 - 2 * (1 - p) * (1 - p);
    case Ease::BackIn:
        return backIn(p);
    case Ease::BackOut:
        return 1 - backIn(1 - p);
    case Ease::BackInOut:
        return p < 0.5 ? backIn(2 * p) / 2 : 1 - backIn(2 - 2 * p) / 2;
    }
    return p;
}

void Motion::tween(const Lifetime& owner, TweenOptions options, float from, float to, Step step, End end)
{
    m_tweens.push_back({owner.watch(), options, m_now + options.delay, from, to, std::move(step), std::move(end)});
}

void Motion::advance(double seconds)
{
    m_now += seconds;
    const auto count = m_tweens.size(); // what the calls below add begins with the next frame
    finishDue(count);
    auto tween = m_tweens.begin();
    for (std::size_t i = 0; i < count; ++i, ++tween)
        if (!tween->done && !tween->owner.expired() && tween->start <= m_now)
            step(*tween);
    m_tweens.remove_if([](const Tween& t) { return t.done || t.owner.expired(); });
}

// Finishes the tweens in the order of their ends, so that one long frame does the same as many short ones.
void Motion::finishDue(std::size_t count)
{
    for (;;) {
        Tween* first = nullptr;
        auto tween = m_tweens.begin();
        for (std::size_t i = 0; i < count; ++i, ++tween)
            if (!tween->done && !tween->options.endless && tween->due() <= m_now + ROUNDING && !tween->owner.expired()
                && (!first || tween->due() < first->due()))
                first = &*tween;
        if (!first)
            return;
        first->done = true;
        first->step(first->options.yoyo ? first->from : first->to);
        if (first->end && !first->owner.expired())
            first->end();
    }
}

void Motion::step(Tween& tween) const
{
    const auto& options = tween.options;
    double turns = options.seconds > 0 ? (m_now - tween.start) / options.seconds : 1;
    const double done = std::floor(turns);
    const bool back = options.yoyo && std::fmod(done, 2) == 1;
    if (options.endless || options.yoyo)
        turns -= done;
    const double progress = ease(options.ease, back ? 1 - turns : turns);
    tween.step(float(tween.from + (double(tween.to) - tween.from) * progress));
}

bool Motion::isMoving() const
{
    return std::any_of(m_tweens.begin(), m_tweens.end(), [](const Tween& t) { return !t.owner.expired(); });
}
