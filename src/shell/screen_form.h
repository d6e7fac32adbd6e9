#pragma once
#include "core/app.h"
#include "core/geometry.h"

// What the client looks like on this device. It is chosen once: a window that changes later shows the same stage, scaled.
struct ScreenForm {
    FormFactor form;
    Size stage;
    int artScale; // art pixels for one stage pixel
};
// `screen` in pixels, however the device is held.
ScreenForm chooseForm(Size screen, bool isTablet);
