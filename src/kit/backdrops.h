#pragma once
#include "core/resources.h"
#include "display/images.h"

// Clear in the middle, darker towards the edge: black whose alpha grows evenly up to `edgeAlpha` at half the longer side.
TexturePtr radialShade(Size size, float edgeAlpha = 0.5f);

// What stands behind the lobby and the games, as large as the stage.
std::unique_ptr<Node> lobbyBackground(Resources& resources);

// What loading screens stand on: dark, with a band of ornaments at the left edge. Its origin is the band's.
std::unique_ptr<Node> loadingBackground(Resources& resources, Size size);
void coverStage(Resources& resources, Node& screen); // with it, also when a page becomes wider
float loadingColumn(const Resources& resources); // the width in its middle that texts may take
