#pragma once
#include "display/motion.h"
#include "display/stage.h"

inline constexpr double FADE_IN = 0.15, FADE_OUT = 0.12; // seconds

// A part of a screen, so that it does not snap into view. It can be touched from its first frame, while it still appears. Whole
// screens dissolve into each other: see Stage.
inline void fadeIn(Node& node, double delay = 0)
{
    if (!node.stage())
        return;
    node.setAlpha(0);
    node.stage()->motion().tween(node.lifetime(), {.seconds = FADE_IN, .delay = delay, .ease = Ease::Out}, 0, 1,
        [&node](float alpha) { node.setAlpha(alpha); });
}
