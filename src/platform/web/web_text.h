#pragma once
#include <cstdlib>
#include <string>

// A text that JavaScript has made, which is ours to free.
inline std::string taken(char* text)
{
    std::string copy = text;
    std::free(text);
    return copy;
}
