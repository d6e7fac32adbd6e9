#pragma once
#include "controls/drawers.h"
#include "platform/back_keys.h"

// While drawers are open, the device's Back key closes them, one after the other.
void closeByBackKey(Drawers& drawers, BackKeys& keys);
