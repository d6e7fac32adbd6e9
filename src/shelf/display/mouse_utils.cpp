#include "shelf/display/mouse_utils.h"

namespace MouseUtils {
void enable(std::initializer_list<Node*> targets)
{
    for (auto* target : targets)
        if (target) {
            target->setTouchable(true);
            target->setHandCursor(true);
        }
}

void disable(std::initializer_list<Node*> targets)
{
    for (auto* target : targets)
        if (target)
            target->setTouchable(false);
}

void addMouseHandlers(Node& target, const Lifetime& owner, Handlers handlers)
{
    // If the first of two handlers ends the owner, the second must not be called.
    for (auto* handler : {&handlers.click, &handlers.over, &handlers.out})
        *handler = *handler ? owner.bind(std::move(*handler)) : std::function<void()>([] {});
    target.on(TOUCH, owner, [&target, handlers = std::move(handlers), isOver = false](const TouchEvent& event) mutable {
        const auto* ended = event.find(TouchPhase::Ended); // after a release, only the next move tells where the mouse is
        // A press leaves the mouse where it was, and an event without touches says that it has left the node.
        const bool wasOver
            = std::exchange(isOver, !ended && (event.find(TouchPhase::Hover) || (isOver && !event.touches.empty())));
        const bool isClick = ended && target.contains(ended->position);
        const auto [click, over, out] = handlers; // copies, since a handler may remove this listener
        if (wasOver != isOver)
            (wasOver ? out : over)();
        if (isClick)
            click();
    });
}
}
