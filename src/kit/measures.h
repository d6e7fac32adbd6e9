#pragma once

// The usual gap between neighbours, and between a thing and its edge, in stage pixels.
inline constexpr float PADDING = 10;

inline constexpr double FRAMES_PER_SECOND = 24; // of the animations in the game's art
