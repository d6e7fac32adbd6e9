#pragma once
#include "display/motion.h"
#include "display/node.h"

struct Waypoint {
    Point at;
    float scaleX = 1, scaleY = 1;
};

// Moves a node from where it is along a curve that leads halfway through one point and ends at another; its scale follows
// the same curve. Ends silently when the node is removed.
void fly(
    Motion& motion, Node& node, const TweenOptions& options, const Waypoint& through, const Waypoint& to, Motion::End end = {});
