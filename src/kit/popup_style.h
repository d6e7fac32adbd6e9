#pragma once
#include "core/resources.h"
#include "display/texture.h"

// Measures and colours that popups have in common. Lengths are stage pixels.
struct PopupStyle {
    explicit PopupStyle(const Resources& resources);
    static constexpr float FOOTER_LINE = 8; // the height of the line above the footer in a frame's picture

    float titleTop, titleSize, textSize; // `titleSize` and `textSize` are font sizes
    bool boldTitle;
    float contentsTop; // where the contents below the title begin
    float closeInset; // the closing button's distance from the top and the right
    bool hasStripes; // whether titles have a stripe behind them
    float stripe; // the stripe's height
    Colour titleColour, highlight; // `highlight` glows around pictures, and is the colour of stressed texts

    // A window's frame lies outside its contents and is as wide as `border`. If it has a footer for buttons, its lower edge is as
    // high as `footer`. Titles leave `decoration` free at both sides.
    float border, footer, decoration;
    bool hasFooter; // false: the art's windows have no footer, and only the panels of a page have one
    float footerMiddle; // how far below the contents the middle of the buttons lies

    float buttonWidth, buttonHeight;
};

// Returns the y at which a thing of this height stands in the middle of the stage or, in a page, between header and footer.
float middleTop(const Resources& resources, float height);
float screenWidth(const Resources& resources); // the stage's width or, in a page, the column's
float usableWidth(const Resources& resources); // the width that contents may take in the middle of a wide stage
float hairline(const Resources& resources); // the thinnest line that is not lost where the stage is shown smaller
