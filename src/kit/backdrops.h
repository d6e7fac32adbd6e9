#pragma once
#include "core/resources.h"
#include "display/images.h"

// Makes a black shade that is clear in the middle and grows darker evenly, up to `edgeAlpha` at half the longer side.
TexturePtr radialShade(Size size, float edgeAlpha = 0.5f);

// Makes the background of the lobby and the games. It fills the stage, also when a page becomes wider.
std::unique_ptr<Node> lobbyBackground(Resources& resources);

// Makes the dark background of a loading screen, with ornaments at both sides where there is room.
std::unique_ptr<Node> loadingBackground(Resources& resources, Size size);
// Adds the background of a loading screen to `screen`, so call this before the contents are added. The background fills the
// stage, also when a page becomes wider.
void coverStage(Resources& resources, Node& screen);
float loadingColumn(const Resources& resources); // the width that texts may take in the middle of a loading screen
