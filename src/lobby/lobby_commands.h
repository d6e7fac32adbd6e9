#pragma once
#include "lobby/lobby_games.h"

// The lobby's console commands for developers.
void addLobbyCommands(Resources& resources, const LobbyGames& games, const Lifetime& owner);
