#pragma once
#include "core/app.h"
#include "core/geometry.h"

// What the client looks like on this device. It is chosen once: a window that changes later shows the same stage, scaled, unless
// the game is a page's guest.
struct ScreenForm {
    FormFactor form;
    Size stage;
    int artScale; // art pixels for one stage pixel
};
// `screen` in pixels, however the device is held; in a page the canvas.
ScreenForm chooseForm(Size screen, FormFactor form);
// As wide as the page allows. One that is too narrow shows the whole column, smaller.
Size pageStage(Size canvas);
