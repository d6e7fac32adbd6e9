#include "page/level_sharing.h"
#include "assets/art_files.h"
#include "core/texts.h"
#include "kit/text_keys.h"
#include "model/model.h"
#include "page/text_keys.h"
#include "services/browser/social_extension.h"
#include "services/config.h"

void shareLevel(const Resources& resources, int gameId)
{
    const auto& texts = resources.texts;
    const auto& player = resources.model.player;
    const auto& edition = resources.config.current();
    const auto& files = resources.artFiles;
    FeedPost post;
    post.link = edition.appPages + edition.socialAppId + "/?gameFormat=vtcPoker"; // this app's name on the pages of all editions
    if (gameId > 0) {
        post.name = texts.get(LevelMessage::GAME_TITLE,
            {{std::string(Placeholder::GAME_LEVEL), std::to_string(player.levelForGame(gameId))},
                {std::string(Placeholder::GAME_NAME), texts.get(LobbyMessage::gameName(gameId))}});
        post.caption = texts.get(LevelMessage::GAME_CAPTION);
        post.description = texts.get(LevelMessage::GAME_DESCRIPTION);
        *post.link += "&gameId=" + std::to_string(gameId);
        post.picture = files.tableIcon(gameId).url;
    } else {
        post.name = texts.get(
            LevelMessage::PLAYER_TITLE, {{std::string(Placeholder::PLAYER_LEVEL), std::to_string(player.playerLevel())}});
        post.caption = texts.get(LevelMessage::PLAYER_CAPTION);
        post.description = texts.get(LevelMessage::PLAYER_DESCRIPTION);
    }
    resources.social.postToFeed(post);
}
