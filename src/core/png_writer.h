#pragma once
#include <cstdint>
#include <span>
#include <string>

// A picture as a PNG file, for others to read, and without transparency. `rgba`: rows from the top.
std::string encodePng(int width, int height, std::span<const std::uint8_t> rgba);
