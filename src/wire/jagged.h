#pragma once
#include "wire/record.h"

// A record holds no lists of lists: they travel flattened in one list of numbers. Each inner list is its length and its items,
// and one level higher its number of lists comes first. In a list of bytes lengths take four of them, and items keep their
// low 8 bits.
using Jagged2D = std::vector<std::vector<int>>;
using Jagged3D = std::vector<Jagged2D>;

// Flat is std::vector<Byte> or Integers.
template <class Jagged, class Flat> bool parseJagged(const Flat& numbers, Jagged& lists); // false: they end too early
template <class Flat, class Jagged> Flat toJagged(const Jagged& lists);
