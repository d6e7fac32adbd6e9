#pragma once
#include "display/motion.h"
#include <cstdint>
#include <optional>

struct RollListener {
    std::function<void()> onStep = {}; // at every third frame, since nobody reads faster, and with the last number
    std::function<void()> onEnd = {};
};

// A number that counts up or down to its target at an even pace, such as a balance after a win.
class RollingNumber {
public:
    enum class Calls { Make, Drop };
    RollingNumber(Motion& motion, std::int64_t value)
        : m_motion(motion)
        , m_shown(double(value))
        , m_target(value)
    {
    }

    std::int64_t value() const; // what is shown now, rounded up
    std::int64_t target() const { return m_target; }
    bool isRolling() const { return m_run.has_value(); }

    // Rolls from the value that is shown now. A roll that still runs is dropped, and its listener is not called any more.
    void rollTo(std::int64_t target, RollListener listener = {}, double seconds = 1);
    // Shows the target at once. Returns false if nothing was rolling.
    bool finish(Calls calls = Calls::Make);
    void jumpTo(std::int64_t target); // without calls

private:
    void end();

    Motion& m_motion;
    double m_shown;
    std::int64_t m_target;
    int m_frames = 0; // of this roll
    std::shared_ptr<const RollListener> m_listener; // held while it is called: it may start the next roll, or destroy this number
    std::optional<Lifetime> m_run;
};
