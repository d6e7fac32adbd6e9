#include "display/reach.h"
#include "display/stage.h"
#include <cmath>

namespace {
constexpr float NEAR = 64; // stage pixels between two presses at the same place: a finger does not come back exactly

bool isShown(const Node& node)
{
    return node.isVisible() && (!node.parent() || isShown(*node.parent()));
}

// Whether `upper` is drawn after `lower`, as is all that lies in it.
bool isAbove(const Node& upper, const Node& lower)
{
    if (lower.contains(upper) || upper.contains(lower))
        return lower.contains(upper);
    const auto* both = lower.parent();
    while (!both->contains(upper))
        both = both->parent();
    const auto first = std::find_if(both->children().begin(), both->children().end(),
        [&](const auto& child) { return child->contains(upper) || child->contains(lower); });
    return (*first)->contains(lower);
}

const Node& listenerFrom(const Node& node) // the lowest that hears a touch of this node, or else its layer
{
    return node.hasListener(TOUCH) || node.hasListener(BACK) || !node.parent() ? node : listenerFrom(*node.parent());
}
}

Reach::Reach(Stage& stage)
    : m_stage(stage)
    , m_layers{{&stage, {.remaining = 0}}}
{
}

void Reach::add(Node& layer)
{
    if (std::any_of(m_layers.begin(), m_layers.end(), [&](const Layer& known) { return known.node == &layer; }))
        return;
    m_layers.push_back({&layer});
    if (m_press)
        m_press->closesTop = false;
}

void Reach::leaving(const Node& node)
{
    const auto top = topmost();
    for (auto* nodes : {&m_changed, &m_layers})
        std::erase_if(*nodes, [&](const Layer& layer) { return node.contains(*layer.node); });
    const bool wasSeen = !top.moment.isNew(), closesByItself = !(m_press && m_press->closesTop);
    if (node.contains(*top.node) && wasSeen && closesByItself)
        for (auto& layer : m_layers)
            layer.moment = {};
}

// Returns the topmost visible layer below a node, or of all.
Reach::Layer& Reach::topmost(const Node* below)
{
    auto* top = &m_layers.front();
    for (auto& layer : m_layers)
        if (isShown(*layer.node) && (!below || isAbove(*below, *layer.node)) && isAbove(*layer.node, *top->node))
            top = &layer;
    return *top;
}

bool Reach::reaches(const Node& node)
{
    for (const auto* place = &node; place != &m_stage; place = place->parent())
        if (!place || !place->isVisible() || !place->isTouchable())
            return false;
    return node.contains(layer()) || isAbove(node, layer());
}

bool Reach::hasChanged(const Node& node) const
{
    return std::any_of(m_changed.begin(), m_changed.end(), [&](const Layer& changed) { return changed.node->contains(node); });
}

const Node& Reach::listener(Point place) const
{
    const auto* hit = m_stage.hit(place);
    return listenerFrom(hit ? *hit : m_stage);
}

bool Reach::takesTouch(Point place)
{
    const auto& now = listener(place);
    const bool isDouble
        = m_press && m_press->key == FINGER && std::hypot(place.x - m_press->place.x, place.y - m_press->place.y) < NEAR;
    // The second of two presses counts only if what the first one pressed is still there, or is pressed again.
    if (!topmost(&now).moment.isOver() || hasChanged(now)
        || (isDouble && !wasPressed(now) && !wasPressed(listener(m_press->place))))
        return false;
    remember(now, place, FINGER);
    return true;
}

void Reach::endTouch(Point place, const Node& target)
{
    const auto& now = listener(place);
    if (&now == &listenerFrom(target))
        remember(now, place, FINGER);
    else if (m_press)
        m_press->key = DRAG;
}

bool Reach::takesKey(const Node& node, int key)
{
    const bool isDouble = m_press && m_press->key == key;
    if (!topmost().moment.isOver() || hasChanged(node) || (isDouble && !wasPressed(layer())))
        return false;
    remember(layer(), {}, key);
    return true;
}

void Reach::remember(const Node& pressed, Point place, int key)
{
    m_press = {&pressed, pressed.lifetime().watch(), place, key, reaches(pressed)};
}

void Reach::ignorePresses(Node& node)
{
    std::erase_if(m_changed, [&](const Layer& known) { return known.node == &node; });
    m_changed.push_back({&node});
}

void Reach::Moment::pass(double seconds)
{
    // The frame that makes and draws a screen may be a long one. Its length is told with the frame after it, and is no time in
    // which anybody sees the screen.
    constexpr double Longest = 0.05;
    remaining -= frames++ < 2 ? std::min(seconds, Longest) : seconds;
}

void Reach::advance(double seconds)
{
    if (m_press) {
        m_press->moment.pass(seconds);
        if (m_press->moment.isOver())
            m_press.reset();
    }
    for (auto& changed : m_changed)
        changed.moment.pass(seconds);
    std::erase_if(m_changed, [](const Layer& changed) { return changed.moment.isOver(); });
    std::erase_if(m_layers, [this](const Layer& layer) { return layer.node != &m_stage && !layer.node->hasListener(BACK); });
    for (auto& layer : m_layers) {
        if (isShown(*layer.node))
            layer.moment.pass(seconds);
        else
            layer.moment = {};
    }
}
