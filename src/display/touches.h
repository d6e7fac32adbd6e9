#pragma once
#include "display/node.h"
#include "platform/window.h"
#include <array>
#include <optional>

// Turns pointers into touches: finds the node below a new one, remembers it to the touch's end, and tells the node and
// all above it.
class Touches {
public:
    explicit Touches(Stage& stage)
        : m_stage(stage)
    {
    }
    void handle(const PointerEvent& event, Point position, bool allowed);
    void cancelAll();
    // A mouse that rests may have something else below it now. To find it takes long in a large tree, so not every frame does.
    void lookBelowMouse(double seconds, bool hasChanged, bool allowed);
    bool isLookDue() const { return m_isLookDue; }
    void claim(int id, Node& node);
    void leaving(Node& node); // the touches of what is taken away go on with its parent

private:
    void set(int id, TouchPhase phase, Point position);
    void cancel(int id);
    Touch* find(int id);
    void finish(int id, Point position);
    void tell(Node* node, Node* other);
    void showCursor(const Node* below);

    Stage& m_stage;
    std::vector<Touch> m_touches;
    std::optional<Point> m_mouse; // its last place
    bool m_isHand = false; // its cursor
    bool m_isLookDue = false;
    double m_nextLook = 0; // at the earliest in so many seconds
    Point m_gonePlace; // what was tapped there has just gone, and the other half of a double tap with it
    std::optional<Lifetime> m_gone;
    std::vector<std::pair<std::weak_ptr<const char>, Node*>> m_chain; // who is being told, kept for its memory
};
