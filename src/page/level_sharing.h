#pragma once
#include "core/resources.h"

// Tells the player's friends which level he has reached: in the open game, or else in all of them.
void shareLevel(const Resources& resources);
