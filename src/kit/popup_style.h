#pragma once
#include "core/resources.h"
#include "display/texture.h"

// Measures and colours that popups have in common. Lengths are stage pixels.
struct PopupStyle {
    explicit PopupStyle(const Resources& resources);

    float titleTop, titleSize, textSize; // the latter two of the fonts
    bool boldTitle;
    float contentsTop; // below the title
    float closeInset; // of the closing button from the top and the right
    bool hasStripes; // behind titles
    float stripe; // its height
    Colour title, highlight; // the latter glows around pictures

    // A window's frame lies outside its contents. `decoration` is what titles leave free of its sides.
    float border, footer, decoration;
    float footerMiddle; // of its buttons, below the contents

    float buttonWidth, buttonHeight;
};

// Where a thing of this height begins that stands in the middle of the stage, in a page between its header and footer.
float middleTop(const Resources& resources, float height);
float screenWidth(const Resources& resources); // of a screen: the stage's, in a page that of its column
float usableWidth(const Resources& resources); // what contents may take of a wide stage, in its middle
float hairline(const Resources& resources); // the thinnest line that is not lost where the stage is shown smaller
