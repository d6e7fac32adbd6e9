#pragma once

// Between neighbours, and between a thing and its edge, wherever a screen asks for nothing else. Stage pixels.
inline constexpr float PADDING = 10;

inline constexpr double FRAMES_PER_SECOND = 24; // of the animations in the game's art
