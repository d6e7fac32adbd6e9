#pragma once
#include "core/result.h"
#include "display/node.h"
#include "display/texture.h"

// For code that changes the children of other nodes. Most of these only call what a node does itself.
namespace DisplayUtils {
inline void removeAllChildren(Node& target)
{
    target.removeChildren();
}
void removeChildren(Node& target, std::initializer_list<Node*> children); // leaves children of other nodes alone
template <class... Nodes> void addChildren(Node& target, std::unique_ptr<Nodes>... children)
{
    (target.add(std::move(children)), ...);
}
inline void removeSelf(Node& child)
{
    child.remove();
}

template <class... Nodes> void hideAll(Nodes&... nodes)
{
    (nodes.setVisible(false), ...);
}
template <class... Nodes> void showAll(Nodes&... nodes)
{
    (nodes.setVisible(true), ...);
}

inline bool isChildOf(const Node& child, const Node& parent)
{
    return &child != &parent && parent.contains(child);
}
inline void bringToFront(Node& child)
{
    child.toFront();
}
inline void sendToBack(Node& child)
{
    child.toBack();
}
// Puts the new child directly below the existing one, or with an offset of 1 directly above. The existing child must have a
// parent.
Node& addSibling(std::unique_ptr<Node> newChild, Node& existingChild, int indexOffset = 0);

// Makes one picture of several, side by side. Null pointers are left out.
Result<Bitmap> joinBitmapData(const std::vector<const Bitmap*>& bitmaps);
// The second lies over the first. What would lie left of or above the picture is cut off.
Bitmap joinBitmapDataUsingOffset(const Bitmap& first, Point firstOffset, const Bitmap& second, Point secondOffset);
}
