#pragma once

class Node;
class Painter;

// Draws a node with all below it in its own way, such as a cached picture with a glow around it:
//   if (changed) painter.renderer().drawInto(*sheet, place, [&](Painter& inner) { inner.contents(node); });
//   painter.picture(...)
class Effect {
public:
    virtual ~Effect() = default;
    // Draws in the node's own coordinates. Unless `changed`, the node looks as at the last call.
    virtual void draw(Painter& painter, const Node& node, bool changed) = 0;
};
