#pragma once
#include "wire/record.h"

// A record cannot hold lists of lists, so they travel as one list of numbers. Each inner list has its length before its items:
// {{5, 6}, {9}} becomes 2 5 6 1 9. Only the outermost list has no length, since it ends with the numbers. In a list of bytes
// a length takes four bytes, and items keep only their low 8 bits.
using Jagged2D = std::vector<std::vector<int>>;
using Jagged3D = std::vector<Jagged2D>;

// Flat is std::vector<Byte> or Integers.
template <class Jagged, class Flat> bool parseJagged(const Flat& numbers, Jagged& lists); // false if the numbers end too early
template <class Flat, class Jagged> Flat toJagged(const Jagged& lists);
