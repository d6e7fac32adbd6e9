#include "display/touches.h"
#include "display/stage.h"

namespace {
constexpr int MOUSE = 0; // its PointerEvent::id
}

void Touches::handle(const PointerEvent& event, Point position, bool allowed)
{
    if (event.id == MOUSE)
        m_mouse = position;
    if (!allowed || event.phase == PointerPhase::Cancelled) {
        showCursor(nullptr);
        return cancel(event.id);
    }
    const auto* known = find(event.id);
    const bool down = known && known->phase != TouchPhase::Hover;
    switch (event.phase) {
    case PointerPhase::Hover:
        return setAndTell(event.id, TouchPhase::Hover, position);
    case PointerPhase::Began:
        if (m_reach.takesTouch(position))
            setAndTell(event.id, TouchPhase::Began, position);
        return;
    case PointerPhase::Moved:
        if (down && known->position != position)
            setAndTell(event.id, TouchPhase::Moved, position);
        return;
    case PointerPhase::Ended:
        if (down)
            finish(event.id, position);
        return;
    case PointerPhase::Cancelled:
        return;
    }
}

void Touches::setAndTell(int id, TouchPhase phase, Point position)
{
    for (auto& touch : m_touches)
        if (touch.phase != TouchPhase::Hover)
            touch.phase = TouchPhase::Stationary;
    auto* known = find(id);
    Node* formerTarget = nullptr;
    if (phase == TouchPhase::Hover || phase == TouchPhase::Began) {
        auto* target = m_stage.hit(position);
        if (!target)
            target = &m_stage;
        if (phase == TouchPhase::Hover)
            showCursor(target);
        if (!known)
            known = &m_touches.emplace_back(Touch{id, phase, position, target});
        else if (known->target != target)
            formerTarget = std::exchange(known->target, target);
    }
    known->phase = phase;
    known->position = position;
    if (formerTarget)
        tell(formerTarget, known->target);
    if (const auto* touch = find(id)) // unless a listener has ended it
        tell(touch->target, nullptr);
}

void Touches::finish(int id, Point position)
{
    m_reach.endTouch(position, *find(id)->target);
    setAndTell(id, TouchPhase::Ended, position);
    if (auto* mouse = id == MOUSE ? find(id) : nullptr)
        mouse->phase = TouchPhase::Hover; // a mouse is still there, and the node hears when it leaves
    else
        std::erase_if(m_touches, [id](const Touch& touch) { return touch.id == id; });
}

void Touches::lookBelowMouse(double seconds, bool hasChanged, bool allowed)
{
    constexpr double Pause = 0.1;
    m_nextLook -= seconds;
    m_isLookDue |= hasChanged && m_mouse;
    if (!m_isLookDue || m_nextLook > 0)
        return;
    m_isLookDue = false;
    m_nextLook = Pause;
    if (const auto* touch = find(MOUSE); !touch || touch->phase == TouchPhase::Hover)
        showCursor(allowed ? m_stage.hit(*m_mouse) : nullptr);
}

void Touches::showCursor(const Node* below)
{
    while (below && !below->hasHandCursor())
        below = below->parent();
    const bool isHand = below != nullptr;
    if (std::exchange(m_isHand, isHand) != isHand)
        m_stage.window().setHandCursor(isHand);
}

Touch* Touches::find(int id)
{
    const auto known = std::find_if(m_touches.begin(), m_touches.end(), [id](const Touch& touch) { return touch.id == id; });
    return known == m_touches.end() ? nullptr : &*known;
}

void Touches::cancel(int id)
{
    const auto* known = find(id);
    if (!known)
        return;
    auto* const target = known->target;
    m_touches.erase(m_touches.begin() + (known - m_touches.data()));
    tell(target, nullptr);
}

void Touches::cancel(const Node& node)
{
    for (const auto& touch : m_touches)
        if (touch.phase != TouchPhase::Hover && touch.phase != TouchPhase::Ended && node.contains(*touch.target)) {
            cancel(touch.id);
            return cancel(node); // begins anew, since the list has changed
        }
}

void Touches::cancelAll()
{
    while (!m_touches.empty())
        cancel(m_touches.back().id);
}

void Touches::claim(int id, Node& node)
{
    if (auto* known = find(id))
        tell(std::exchange(known->target, &node), &node);
}

void Touches::leaving(Node& node)
{
    for (auto& touch : m_touches)
        if (node.contains(*touch.target))
            touch.target = node.parent();
}

// Tells the node and all above it, up to those that also contain `other`. A listener may cause another call while this one
// runs, so each call uses its own end of the list.
void Touches::tell(Node* node, Node* other)
{
    const auto first = m_chain.size();
    for (; node && !(other && node->contains(*other)); node = node->parent())
        if (node->hasListener(TOUCH))
            m_chain.emplace_back(node->lifetime().watch(), node);
    for (auto i = first, end = m_chain.size(); i < end; ++i) {
        if (m_chain[i].first.expired())
            continue;
        auto* const listener = m_chain[i].second;
        std::array<Touch, 10> own; // one for each finger
        std::size_t count = 0;
        for (const auto& touch : m_touches)
            if (count < own.size() && listener->contains(*touch.target))
                own[count++] = touch;
        listener->dispatch(TOUCH, {{own.data(), count}});
    }
    m_chain.resize(first);
}
