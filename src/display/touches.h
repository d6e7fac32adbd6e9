#pragma once
#include "display/reach.h"
#include "platform/window.h"
#include <array>

// Turns pointers into touches: finds the node below a new touch, remembers it to the touch's end, and tells the node and
// all above it.
class Touches {
public:
    Touches(Stage& stage, Reach& reach)
        : m_stage(stage)
        , m_reach(reach)
    {
    }
    void handle(const PointerEvent& event, Point position, bool allowed);
    void cancelAll();
    // Looks again for the node below a mouse that rests, since another node may lie there now. Not every frame looks, since the
    // search takes long in a large tree.
    void lookBelowMouse(double seconds, bool hasChanged, bool allowed);
    bool isLookDue() const { return m_isLookDue; }
    void claim(int id, Node& node);
    void cancel(const Node& node); // those that lie on this node
    void leaving(Node& node); // gives the touches of a node that is taken away to its parent

private:
    void setAndTell(int id, TouchPhase phase, Point position);
    void cancel(int id);
    Touch* find(int id);
    void finish(int id, Point position);
    void tell(Node* node, Node* other);
    void showCursor(const Node* below);

    Stage& m_stage;
    Reach& m_reach;
    std::vector<Touch> m_touches;
    std::optional<Point> m_mouse; // its last place
    bool m_isHand = false; // true if the mouse shows the hand cursor
    bool m_isLookDue = false;
    double m_nextLook = 0; // seconds until the next look may come
    // The nodes that are being told. The list is kept to use its memory again.
    std::vector<std::pair<Lifetime::Watch, Node*>> m_chain;
};
