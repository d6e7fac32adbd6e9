#pragma once
#include <cstdint>
#include <span>
#include <string>

// Makes a PNG file without transparency, for other programs to read. `rgba` has its rows from the top.
std::string encodePng(int width, int height, std::span<const std::uint8_t> rgba);
