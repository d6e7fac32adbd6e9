#pragma once
#include "core/text_keys.h"
#include "kit/backdrops.h"
#include "kit/band.h"
#include "kit/buttons.h"
#include "kit/option_list.h"
#include "testing/game_app.h"

// One scene for each family of the kit, as the game's screens use it.
namespace gallery {

inline void options(GameApp& game)
{
    auto& resources = game.resources;
    const auto text = [&](std::string_view key) { return resources.texts.get(key); };
    const auto [width, stageHeight] = game.stage.stageSize();
    const float height = stageHeight - 205;
    game.stage.add(lobbyBackground(resources));
    auto& band = game.stage.add<Band>(resources, height, Art::OPTIONS_BACKGROUND);
    auto& list = game.stage.add<OptionList>(resources,
        std::vector<Option>{
            {text(SettingMessage::NOTIFICATIONS_NOTIFICATIONS), resources.assets.texture(Art::SETTINGS_NOTIFICATIONS_ON)},
            {text(SettingMessage::VIBRATION_VIBRATION), resources.assets.texture(Art::SETTINGS_VIBRATION_ON)},
            {text(SettingMessage::TURN_OFF), resources.assets.texture(Art::OPTIONS_OFF)}},
        text(SettingMessage::NOTIFICATIONS_SUBTITLE));
    list.list().select(0);
    for (Node* node : {static_cast<Node*>(&band), static_cast<Node*>(&list)}) {
        node->setY(81);
        node->setSize(width, height);
    }
}
}
