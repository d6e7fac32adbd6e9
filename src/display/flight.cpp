#include "display/flight.h"

void fly(Motion& motion, Node& node, const TweenOptions& options, const Waypoint& through, const Waypoint& to, Motion::End end)
{
    const Waypoint from{{node.x(), node.y()}, node.scaleX(), node.scaleY()};
    const auto step = [&node, from, through, to](float t) {
        // A quadratic Bezier curve from `a` to `b`, which bends so much towards `pull` that it passes through `middle` halfway.
        const auto along = [t](float a, float middle, float b) {
            const float pull = 2 * middle - (a + b) / 2;
            return (1 - t) * (1 - t) * a + 2 * t * (1 - t) * pull + t * t * b;
        };
        node.setPosition(along(from.at.x, through.at.x, to.at.x), along(from.at.y, through.at.y, to.at.y));
        node.setScale(along(from.scaleX, through.scaleX, to.scaleX), along(from.scaleY, through.scaleY, to.scaleY));
    };
    motion.tween(node.lifetime(), options, 0, 1, step, std::move(end));
}
