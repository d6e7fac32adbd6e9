#pragma once
#include "core/text_keys.h"
#include "kit/game_loading_screen.h"
#include "kit/notice.h"
#include "kit/question.h"
#include "testing/game_app.h"

// One scene for each family of popups, as the game's screens use it.
namespace gallery {

inline void notice(GameApp& game, Node& place)
{
    const auto& texts = game.texts;
    place.add<Notice>(game.resources,
        NoticeText{.title = texts.get(GeneralUIMessage::TITLE_ERROR), .text = texts.get(LobbyMessage::ERROR_INIT_GAME)});
}

inline void window(GameApp& game, Node& place)
{
    const auto& texts = game.texts;
    place.add<Notice>(game.resources,
        NoticeText{.title = texts.get(GeneralUIMessage::TITLE_ERROR), .text = texts.get(LobbyMessage::ERROR_INIT_GAME)},
        PopupFrame{.closing = PopupFrame::Closing::Ok, .window = {600, 400}, .isAlwaysWindow = true, .footer = true});
}

inline void question(GameApp& game, Node& place)
{
    const auto& texts = game.texts;
    place.add<Question>(game.resources,
        NoticeText{.title = texts.get(GeneralUIMessage::TITLE_ERROR), .text = texts.get(LobbyMessage::ERROR_INIT_GAME)},
        Answers{.first = texts.get(GeneralUIMessage::BUTTON_OK), .second = texts.get(GeneralUIMessage::BUTTON_CONTINUE)});
}

inline void loading(GameApp& game, Node& place)
{
    place.add<GameLoadingScreen>(game.resources, 8);
}

inline void ready(GameApp& game, Node& place)
{
    place.add<GameLoadingScreen>(game.resources, 4).showPlayButton();
}

inline void connecting(GameApp& game, Node& place)
{
    place.add<ConnectingScreen>(game.resources, game.texts.get(GeneralUIMessage::CONNECTING));
}
}
