#pragma once
#include "display/node.h"

// Decides what the player reaches with his fingers, and with keys that do what a finger does.
//
// Every popup, window, open drawer and game listens to BACK, and so is a layer. The player is in the topmost layer that is
// visible, and no key reaches what lies below that.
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
    bool takesTouch(Point place); // that begins here
    void endTouch(Point place, const Node& target);
    bool takesKey(const Node& node, int key);
    void ignorePresses(Node& node);

    void advance(double seconds);
    bool isWaiting() { return m_left > 0 || !m_changed.empty() || topmost().left > 0; } // until a moment is over

private:
    static constexpr double MOMENT = 0.3; // seconds
    struct Layer {
        Node* node;
        double left = MOMENT; // until the player can have seen it
    };
    Layer& topmost(const Node* below = nullptr);
    void remember(const Node& pressed, Point place, int key);
    const Node& listener(Point place) const;
    bool hasChanged(const Node& node) const;
    bool wasPressed(const Node& node) const { return m_pressed == &node && !m_alive.expired(); }

    Stage& m_stage;
    std::vector<Layer> m_layers; // the first is the stage, on which all others lie
    std::vector<Layer> m_changed; // what does something new since a moment; these need not be layers
    double m_left = 0; // of the moment after the last press

    // The last press.
    static constexpr int NONE = -1, FINGER = 0; // in place of a key
    int m_key = NONE;
    bool m_mayClose = false; // the topmost layer, if that closes within the moment
    Point m_place; // of a finger
    const Node* m_pressed = nullptr; // who has heard it, or the layer for a key
    std::weak_ptr<const char> m_alive; // expired: that node has ended
};
