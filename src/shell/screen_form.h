#pragma once
#include "core/app.h"
#include "core/geometry.h"

// The form that the client has on this device. If the window changes later, `artScale` may grow. The stage stays the same,
// scaled, unless the game runs inside a page.
struct ScreenForm {
    FormFactor form;
    Size stage;
    int artScale; // art pixels for one stage pixel
};
// `screen` is the size of the device in pixels, however it is held, or in a page that of the canvas.
ScreenForm chooseForm(Size screen, FormFactor form);
// Returns a stage that is as wide as the page allows. A page that is too narrow shows the whole column, smaller.
Size pageStage(Size canvas);
