#pragma once
#include "shell/centre.h"

// Console commands that set levels and credits, and tell where the player is.
void addGameCommands(Resources& resources, const Centre& centre);
