#include "display/node.h"
#include "display/stage.h"
#include <cmath>

void Node::setX(float x)
{
    setPosition(x, m_y);
}
void Node::setY(float y)
{
    setPosition(m_x, y);
}

void Node::setPosition(float x, float y)
{
    if (m_x == x && m_y == y)
        return;
    m_x = x;
    m_y = y;
    mark(Moved);
}

void Node::setScale(float x, float y)
{
    if (m_scaleX == x && m_scaleY == y)
        return;
    m_scaleX = x;
    m_scaleY = y;
    mark(Moved);
}

void Node::setRotation(float radians)
{
    if (m_rotation == radians)
        return;
    m_rotation = radians;
    sincosf(radians, &m_sine, &m_cosine);
    mark(Moved);
}

void Node::setPivot(Point pivot)
{
    if (m_pivot == pivot)
        return;
    m_pivot = pivot;
    mark(Moved);
}

void Node::setAlpha(float alpha)
{
    alpha = std::clamp(alpha, 0.f, 1.f);
    if (m_alpha == alpha)
        return;
    const bool wasShown = isShown();
    m_alpha = alpha;
    markShown(wasShown);
}

void Node::setVisible(bool visible)
{
    const bool wasShown = isShown();
    if (std::exchange(m_visible, visible) != visible)
        markShown(wasShown);
}

// Marks the node. If it has appeared or disappeared, its parent must know, too.
void Node::markShown(bool wasShown)
{
    if (wasShown == isShown())
        return mark(Moved);
    m_marks |= Moved;
    if (m_parent)
        m_parent->childrenChanged();
}

void Node::setTouchable(bool touchable)
{
    m_touchable = touchable;
}

void Node::setClip(std::optional<Rectangle> clip)
{
    if (m_clip == clip)
        return;
    m_clip = clip;
    mark(OwnPicture); // an effect draws no more than the clip shows
    mark(Moved);
}

Matrix Node::matrixTo(const Node& space) const
{
    Matrix own;
    const Node* node = this;
    for (; node && node != &space; node = node->m_parent)
        own = node->matrix() * own;
    if (node) // `space` is above this node
        return own;
    Matrix other; // from `space` to the root of the tree, where `own` has come to
    for (node = &space; node; node = node->m_parent)
        other = node->matrix() * other;
    return other.inverse() * own;
}

Point Node::toStage(Point own) const
{
    for (const Node* node = this; node->m_parent; node = node->m_parent)
        own = node->matrix() * own;
    return own;
}

Point Node::fromStage(Point stage) const
{
    return m_parent ? matrix().inverse() * m_parent->fromStage(stage) : stage;
}

void Node::addBounds(const Matrix& place, std::optional<Rectangle>& all, bool onlyShown) const
{
    std::optional<Rectangle> found;
    const auto add = [](std::optional<Rectangle>& sum, const Rectangle& part) {
        if (!sum) {
            sum = part;
            return;
        }
        const float x = std::min(sum->x, part.x), y = std::min(sum->y, part.y);
        sum = {x, y, std::max(sum->right(), part.right()) - x, std::max(sum->bottom(), part.bottom()) - y};
    };
    if (const auto own = ownBounds(); own.width > 0 || own.height > 0)
        found = place.around(own);
    for (const auto& child : m_children)
        if (!onlyShown || child->isShown())
            child->addBounds(place * child->matrix(), found, onlyShown);
    if (found && m_clip)
        found = intersection(*found, place.around(*m_clip));
    if (found)
        add(all, *found);
}

Rectangle Node::contentBounds() const
{
    std::optional<Rectangle> all;
    addBounds({}, all);
    return all.value_or(Rectangle{});
}

Rectangle Node::shownBounds() const
{
    std::optional<Rectangle> all;
    addBounds({}, all, true);
    return all.value_or(Rectangle{});
}

Rectangle Node::bounds(const Node& space) const
{
    const auto place = matrixTo(space);
    std::optional<Rectangle> all;
    addBounds(place, all);
    return all.value_or(Rectangle{place.x, place.y, 0, 0});
}

bool Node::contains(Point stage) const
{
    return contentBounds().contains(fromStage(stage));
}

float Node::width() const
{
    return contentBounds().width * std::abs(m_scaleX);
}
float Node::height() const
{
    return contentBounds().height * std::abs(m_scaleY);
}

void Node::setWidth(float width)
{
    if (const float own = contentBounds().width; own > 0)
        setScale(std::copysign(width / own, m_scaleX), m_scaleY);
}

void Node::setHeight(float height)
{
    if (const float own = contentBounds().height; own > 0)
        setScale(m_scaleX, std::copysign(height / own, m_scaleY));
}

// A visible node is hit whatever its alpha, so that a button which fades in can be pressed at once.
Node* Node::hitBelow(Point own)
{
    if (m_clip && !m_clip->contains(own))
        return nullptr;
    for (auto child = m_children.rbegin(); child != m_children.rend(); ++child) {
        auto& node = **child;
        if (node.m_visible && node.m_touchable && node.m_scaleX != 0 && node.m_scaleY != 0)
            if (auto* found = node.hitBelow(node.fromParent(own)))
                return found;
    }
    return hits(own) ? this : nullptr;
}

bool Node::hits(Point own) const
{
    return ownBounds().contains(own);
}
