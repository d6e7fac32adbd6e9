#pragma once
#include "shell/open_game.h"

// Adds console commands that set levels and credits, show the popups of new levels, and tell where the player is.
void addGameCommands(Resources& resources, const OpenGame& game, const Lifetime& owner);
