#pragma once
#include "display/motion.h"
#include "display/stage.h"

inline constexpr double FADE_IN = 0.15; // seconds

// Nothing snaps into view. What is opened can be touched from its first frame, while it still appears.
inline void fadeIn(Node& node, double delay = 0)
{
    if (!node.stage())
        return;
    node.setAlpha(0);
    node.stage()->motion().tween(node.lifetime(), {.seconds = FADE_IN, .delay = delay, .ease = Ease::Out}, 0, 1,
        [&node](float alpha) { node.setAlpha(alpha); });
}

// Gives way to what lies below it, which takes the touches at once.
inline void dissolve(Node& node)
{
    node.setTouchable(false);
    node.stage()->motion().tween(
        node.lifetime(), {.seconds = 0.3}, 1, 0, [&node](float alpha) { node.setAlpha(alpha); }, [&node] { node.remove(); });
}
