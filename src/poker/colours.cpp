#include "poker/colours.h"

Colour blend(Colour from, Colour to, float part)
{
    Colour result = 0;
    for (const int shift : {16, 8, 0}) {
        const float a = float(from >> shift & 0xFF), b = float(to >> shift & 0xFF);
        result |= Colour(a + (b - a) * part) << shift;
    }
    return result;
}
