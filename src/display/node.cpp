#include "display/node.h"
#include "display/effect.h"
#include "display/painter.h"
#include "display/stage.h"
#include <cassert>

// The tree. Places and sizes are in node_geometry.cpp.

namespace {
std::vector<std::unique_ptr<Node>>& removed()
{
    static std::vector<std::unique_ptr<Node>> nodes;
    return nodes;
}
}

Node::Node() = default;
Node::~Node() = default;

void Node::attach(std::unique_ptr<Node> child, std::size_t index)
{
    Node& added = *child;
    assert(added.m_built && "create nodes with make or add");
    assert(!added.m_parent && "take the node out first");
    added.m_parent = this;
    m_children.insert(m_children.begin() + std::ptrdiff_t(std::min(index, m_children.size())), std::move(child));
    added.m_marks |= Moved;
    added.m_drawn = {}; // the painter kept its quads at another place, or has none yet
    childrenChanged();
    if (added.m_lifetime.hasEnded()) // it was removed while it was built
        return added.remove();
    if (added.m_invalid || added.m_invalidBelow)
        added.markLayout();
    if (m_stage) {
        added.setStage(m_stage);
        added.tellAll(ADDED_TO_STAGE);
    }
}

std::unique_ptr<Node> Node::detach()
{
    if (m_stage)
        m_stage->leaving(*this);
    auto& siblings = m_parent->m_children;
    const auto self = std::find_if(siblings.begin(), siblings.end(), [this](const auto& node) { return node.get() == this; });
    auto owned = std::move(*self);
    siblings.erase(self);
    m_parent->childrenChanged();
    setStage(nullptr);
    m_parent = nullptr;
    return owned;
}

std::unique_ptr<Node> Node::take()
{
    assert(m_parent);
    if (m_stage)
        tellAll(REMOVED_FROM_STAGE);
    return m_parent ? detach() : nullptr; // a listener may have removed the node
}

void Node::remove()
{
    if (m_parent && m_stage)
        tellAll(REMOVED_FROM_STAGE);
    endLifetimes();
    if (m_parent)
        removed().push_back(detach());
}

void Node::removeChildren()
{
    while (!m_children.empty())
        m_children.back()->remove();
}

void Node::endFrame()
{
    while (!removed().empty()) // what ends here may remove other nodes
        auto dead = std::exchange(removed(), {});
}

void Node::endLifetimes()
{
    m_lifetime.end();
    for (const auto& child : m_children)
        child->endLifetimes();
}

void Node::toFront()
{
    if (m_parent)
        place(m_parent->m_children.size() - 1);
}

void Node::toBack()
{
    if (m_parent)
        place(0);
}

void Node::place(std::size_t index)
{
    auto& siblings = m_parent->m_children;
    const auto self = std::find_if(siblings.begin(), siblings.end(), [this](const auto& node) { return node.get() == this; });
    const auto target = siblings.begin() + std::ptrdiff_t(index);
    if (self < target)
        std::rotate(self, self + 1, target + 1);
    else
        std::rotate(target, self, self + 1);
    m_parent->childrenChanged();
}

void Node::setStage(Stage* stage)
{
    m_stage = stage;
    if (stage)
        stage->joined(*this);
    for (const auto& child : m_children)
        child->setStage(stage);
}

// Listeners may change the tree, so those who want to hear are found first.
void Node::tellAll(EventType<> type)
{
    std::vector<std::pair<Lifetime::Watch, Node*>> listeners;
    collectListeners(type, listeners);
    for (const auto& [alive, node] : listeners)
        if (!alive.expired())
            node->dispatch(type);
}

void Node::collectListeners(EventType<> type, std::vector<std::pair<Lifetime::Watch, Node*>>& listeners)
{
    if (hasListener(type))
        listeners.emplace_back(m_lifetime.watch(), this);
    for (const auto& child : m_children)
        child->collectListeners(type, listeners);
}

void Node::setEffect(std::unique_ptr<Effect> effect)
{
    m_effect = std::move(effect);
    mark(OwnPicture);
    mark(Moved); // since the quads of the last frame were drawn in another way
}

void Node::takeRole(bool& role)
{
    role = true;
    if (m_stage)
        m_stage->joined(*this);
}

bool Node::contains(const Node& other) const
{
    const auto* node = &other;
    while (node && node != this)
        node = node->m_parent;
    return node;
}

void Node::invalidate()
{
    if (m_invalid)
        return;
    m_invalid = true;
    markLayout();
}

void Node::markLayout()
{
    for (auto* node = m_parent; node && !node->m_invalidBelow; node = node->m_parent)
        node->m_invalidBelow = true;
}

// Measures the children first, since the parent's size depends on theirs. The parent may then give them new sizes, so this is
// repeated until nothing changes. The limit is for nodes that never agree, which would hang the game.
void Node::validate()
{
    for (int round = 0; round < 20 && (m_invalid || m_invalidBelow); ++round) {
        if (std::exchange(m_invalidBelow, false))
            for (std::size_t i = 0; i < m_children.size(); ++i) // by index, since a listener may add or remove children
                m_children[i]->validate();
        if (std::exchange(m_invalid, false)) {
            measure();
            const Size size{width(), height()};
            if (std::exchange(m_measured, size) != size)
                dispatch(RESIZE);
        }
    }
}
