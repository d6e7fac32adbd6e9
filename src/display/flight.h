#pragma once
#include "display/motion.h"
#include "display/node.h"

struct Waypoint {
    Point at;
    float scaleX = 1, scaleY = 1;
};

// Moves a node from where it is along a curve that passes `through` halfway and ends at `to`. Its scale changes in the same
// way. If the node is removed before that, `end` is not called.
void fly(
    Motion& motion, Node& node, const TweenOptions& options, const Waypoint& through, const Waypoint& to, Motion::End end = {});
