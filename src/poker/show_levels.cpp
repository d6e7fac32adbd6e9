#include "poker/show_levels.h"
#include "model/levels.h"
#include "model/model.h"

void showLevels(Resources& resources, int gameId, LevelMeter& player, LevelMeter& game)
{
    const auto& model = resources.model;
    const auto* played = model.catalogue.byId(gameId);
    player.setLevel(levelOf(model.player));
    game.setLevel(played && played->playerContext ? levelOf(*played->playerContext) : 0);
}
