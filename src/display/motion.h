#pragma once
#include "core/lifetime.h"
#include <functional>
#include <list>

enum class Ease { Linear, Out, InOut, BackIn, BackOut, BackInOut };
double ease(Ease ease, double progress); // 0 gives exactly 0 and 1 exactly 1; the "back" ones overshoot between them

struct TweenOptions {
    double seconds = 1;
    double delay = 0;
    Ease ease = Ease::Linear;
    bool yoyo = false; // there and back
    bool endless = false;
};

// Runs tweens, which change a value over time. They stand still while the stage is stopped.
class Motion {
public:
    using Step = std::function<void(float value)>;
    using End = std::function<void()>;
    // Calls `step` once a frame, the last time with exactly the end value, and then `end`. When the owner ends, nothing is
    // called any more: to cancel just some tweens, give them a Lifetime of their own.
    void tween(const Lifetime& owner, TweenOptions options, float from, float to, Step step, End end = {});
    // Calls `end` once, after so many seconds.
    void after(double seconds, const Lifetime& owner, End end)
    {
        tween(
            owner, {.seconds = 0, .delay = seconds}, 0, 1, [](float) {}, std::move(end));
    }
    void advance(double seconds);
    bool isMoving() const;

private:
    struct Tween {
        Lifetime::Watch owner;
        TweenOptions options;
        double start;
        float from, to;
        Step step;
        End end;
        bool done = false;
        double due() const { return start + options.seconds * (options.yoyo ? 2 : 1); }
    };
    void finishDue(std::size_t count);
    void step(Tween& tween) const;

    std::list<Tween> m_tweens; // they stay in place while their calls add others
    double m_now = 0;
};
