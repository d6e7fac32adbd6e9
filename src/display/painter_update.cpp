#include "display/effect.h"
#include "display/node.h"
#include "display/painter.h"

// Collects the next frame of a tree. The marks of a node tell what has changed in it, or below it, since the last frame: see
// Node::Mark. The quads of a subtree without marks are copied from the last frame. The quads of a subtree that has moved are all
// made anew. Elsewhere the marks lead to the nodes that have changed.

namespace {
constexpr int NOWHERE = -1; // nothing of the last frame can be used
}

void Painter::update(const Node& root, const Matrix& place)
{
    const bool same = m_root == &root && m_rootPlace == place;
    m_root = &root;
    m_rootPlace = place;
    std::swap(m_quads, m_last);
    start(place);
    if (root.isShown())
        update(root, same ? 0 : NOWHERE, {place, 1, {}});
}

// `parentFirst`: where the parent's quads began in the last frame.
void Painter::update(const Node& node, int parentFirst, const Place& outer)
{
    const bool isAllNew = parentFirst == NOWHERE || (node.m_marks & Node::Moved);
    const int start = m_quads.size();
    if (enter(node, outer)) {
        if (node.m_effect)
            drawEffect(node);
        else
            updateContents(node, isAllNew ? NOWHERE : parentFirst + node.m_drawn.first);
    }
    node.m_drawn.all = m_quads.size() - start;
    node.m_marks = 0;
}

// `first`: where the node's own quads began in the last frame.
void Painter::updateContents(const Node& node, int first)
{
    const int start = m_quads.size();
    if (first == NOWHERE || (node.m_marks & Node::OwnPicture))
        node.draw(*this);
    else
        m_quads.copy(m_last, first, node.m_drawn.own);
    node.m_drawn.own = m_quads.size() - start;
    if (node.m_children.empty())
        return;
    const Place place = m_place;
    for (const auto& child : node.m_children) {
        if (!child->isShown())
            continue;
        const int at = m_quads.size();
        if (first == NOWHERE || child->m_marks)
            update(*child, first, place);
        else
            m_quads.copy(m_last, first + child->m_drawn.first, child->m_drawn.all);
        child->m_drawn.first = at - start;
    }
}

void Painter::drawEffect(const Node& node)
{
    // A node without quads in the last frame counts as changed: settle() may have cleared its marks.
    const bool changed = node.m_drawn.all == 0 || (node.m_marks & (Node::OwnPicture | Node::Below));
    node.m_effect->draw(*this, node, changed);
    if (changed)
        settle(node);
}

// Clears the marks below the node, since the effect has drawn all that. The next change there must be marked again. Looks below
// nodes without marks, too: one that was clipped away has none itself, but may have some below it.
void Painter::settle(const Node& node)
{
    for (const auto& child : node.m_children)
        if (child->isShown()) {
            child->m_marks = 0;
            child->m_drawn = {}; // its quads are in no frame
            settle(*child);
        }
}
