#pragma once
#include "display/node.h"

// Decides what the player reaches with his fingers, and with keys that do what a finger does. Stage tells what a layer is.
//
// Nobody reacts to a new picture within a moment. So no press counts in a layer that has just opened, or that lay below one which
// has closed by itself. If the player has closed that one himself, he knows what lay behind it: only the second press of a double
// press does nothing then. Pressing the same thing quickly always counts.
class Reach final {
public:
    explicit Reach(Stage& stage);
    void add(Node& layer);
    void leaving(const Node& node); // is called while the node still has its place

    Node& layer() { return *topmost().node; } // in which the player is; the stage itself if there is no other
    bool reaches(const Node& node); // see Stage
    bool takesTouch(Point place); // that begins here; if it counts, it is remembered
    void endTouch(Point place, const Node& target);
    bool takesKey(const Node& node, int key); // also remembers it
    void ignorePresses(Node& node);

    void advance(double seconds);
    bool isWaiting() { return m_press || !m_changed.empty() || !topmost().moment.isOver(); } // until a moment is over

private:
    // From a change of the picture until the player can have seen it.
    struct Moment {
        static constexpr double LENGTH = 0.3; // seconds
        double remaining = LENGTH;
        int frames = 0; // that have passed
        bool isNew() const { return frames == 0; }
        bool isOver() const { return remaining <= 0; }
        void pass(double seconds);
    };
    struct Layer {
        Node* node;
        Moment moment = {};
    };
    static constexpr int FINGER = 0, DRAG = -1; // in place of a key
    struct Press {
        const Node* node; // that has heard it, or the layer for a key
        Lifetime::Watch alive; // expired: that node has ended
        Point place; // of a finger
        int key;
        bool closesTop; // if the topmost layer closes within the moment, this press has closed it
        Moment moment = {};
    };
    Layer& topmost(const Node* below = nullptr);
    void remember(const Node& pressed, Point place, int key);
    const Node& listener(Point place) const;
    bool hasChanged(const Node& node) const;
    bool wasPressed(const Node& node) const { return m_press->node == &node && !m_press->alive.expired(); }

    Stage& m_stage;
    std::vector<Layer> m_layers; // the first is the stage, on which all others lie
    std::vector<Layer> m_changed; // what does something new since a moment; these need not be layers
    std::optional<Press> m_press; // the last one, for a moment
};
