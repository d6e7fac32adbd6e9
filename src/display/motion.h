#pragma once
#include "core/lifetime.h"
#include <functional>
#include <memory>

enum class Ease { Linear, Out, InOut, BackIn, BackOut, BackInOut };

struct TweenOptions {
    double seconds = 1;
    double delay = 0;
    Ease ease = Ease::Linear;
    bool yoyo = false; // there and back
    bool endless = false;
};

// The one clock of everything that moves. It stands while the stage is stopped.
class Motion {
public:
    using Step = std::function<void(float value)>;
    using End = std::function<void()>;
    Motion();
    ~Motion();
    // Ends silently with its owner: to cancel just some, give them a Lifetime of their own.
    void tween(const Lifetime& owner, TweenOptions options, float from, float to, Step step, End end = {});
    void advance(double seconds);
    bool isMoving() const;

private:
    struct State;
    std::unique_ptr<State> m_state;
};
