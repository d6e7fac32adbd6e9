#include "poker/level_following.h"
#include "model/levels.h"
#include "model/model.h"

void followLevels(Resources& resources, int gameId, LevelMeter& player, LevelMeter& game)
{
    auto& model = resources.model;
    const auto show = [&model, gameId, &player, &game] {
        const auto* played = model.catalogue.byId(gameId);
        player.setLevel(levelOf(model.player));
        game.setLevel(played && played->playerContext ? levelOf(*played->playerContext) : 0);
    };
    // Every hand changes both. This comes once all that the server has said at a time is known.
    model.player.on(AppEvent::PLAYER_CHANGE_LEVEL, game.lifetime(), show);
    show();
}
