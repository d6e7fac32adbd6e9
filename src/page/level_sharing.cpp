#include "page/level_sharing.h"
#include "assets/art_files.h"
#include "core/texts.h"
#include "kit/text_keys.h"
#include "model/model.h"
#include "page/text_keys.h"
#include "services/config.h"
#include "services/social_extension.h"

void shareLevel(const Resources& resources)
{
    const auto& texts = resources.texts;
    const auto& player = resources.model.player;
    const auto& edition = resources.config.current();
    const auto link = edition.appPages + edition.socialAppId + "/?gameFormat=vtcPoker";
    const int game = resources.gameId;
    if (game <= 0)
        return resources.social.postToFeed({texts.get(LevelMessage::PLAYER_TITLE,
                                                {{std::string(Placeholder::PLAYER_LEVEL), std::to_string(player.playerLevel())}}),
            texts.get(LevelMessage::PLAYER_CAPTION), texts.get(LevelMessage::PLAYER_DESCRIPTION), link});
    resources.social.postToFeed({texts.get(LevelMessage::GAME_TITLE,
                                     {{std::string(Placeholder::GAME_LEVEL), std::to_string(player.levelForGame(game))},
                                         {std::string(Placeholder::GAME_NAME), texts.get(LobbyMessage::gameName(game))}}),
        texts.get(LevelMessage::GAME_CAPTION), texts.get(LevelMessage::GAME_DESCRIPTION),
        link + "&gameId=" + std::to_string(game),
        resources.artFiles.remoteFolder() + resources.artFiles.tableIcon(game) + ".png"});
}
