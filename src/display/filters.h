#pragma once
#include "display/effect.h"
#include "display/texture.h"
#include <memory>

// Effects for Node::setEffect. Lengths are stage pixels. What an effect draws is kept until the node's picture changes, and made
// anew after a lost graphics context. A glow or shadow around texts is drawn like texts, and costs no more.

// A blur of 0.5 or 1 is a thin outline, 5 to 20 a halo; a strength of 12 makes it solid.
std::unique_ptr<Effect> glow(Colour colour, float alpha = 1, float blur = 1, float strength = 1);
// `angle`: where the shadow falls, in radians clockwise from the right.
inline constexpr float STRAIGHT_DOWN = 1.5707964f, DOWN_RIGHT = 0.7853982f;
std::unique_ptr<Effect> dropShadow(
    float distance = 4, float angle = DOWN_RIGHT, Colour colour = 0, float alpha = 0.5f, float blur = 1);
// 0 changes nothing; -0.3 for both is the look of something disabled.
std::unique_ptr<Effect> recolour(float brightness, float saturation);
