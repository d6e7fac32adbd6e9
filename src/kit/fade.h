#pragma once
#include "display/motion.h"
#include "display/stage.h"

inline constexpr double FADE_IN = 0.15, FADE_OUT = 0.12; // seconds

// Lets a node appear gradually. It can be touched from its first frame on. (Whole screens dissolve into each other: see Stage.)
inline void fadeIn(Node& node, double delay = 0)
{
    if (!node.stage())
        return;
    node.setAlpha(0);
    node.stage()->motion().tween(node.lifetime(), {.seconds = FADE_IN, .delay = delay, .ease = Ease::Out}, 0, 1,
        [&node](float alpha) { node.setAlpha(alpha); });
}

// The same for a window that will cover all others, and is a layer (see Stage) whether it does something for the Back key or not.
// If another window goes at the same time, the stage dissolves, and the new window is opaque at once: if both were half
// transparent, the screens below would shine through.
inline void fadeInOver(Stage& stage, Node& window)
{
    window.on(BACK, window.lifetime(), [] {});
    if (stage.isDissolving())
        return stage.dissolve(FADE_IN); // anew, since the dissolving under way may be almost over
    window.setAlpha(0);
    stage.motion().tween(window.lifetime(), {.seconds = FADE_IN, .ease = Ease::Out}, 0, 1,
        [&](float alpha) { window.setAlpha(stage.isDissolving() ? 1 : alpha); });
}
