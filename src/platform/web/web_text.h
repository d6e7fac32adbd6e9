#pragma once
#include <cstdlib>
#include <string>

// Copies a text that JavaScript has made, and frees the original.
inline std::string taken(char* text)
{
    std::string copy = text;
    std::free(text);
    return copy;
}
