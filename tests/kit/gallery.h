#pragma once
#include "account/text_keys.h"
#include "assets/skin.h"
#include "kit/art_names.h"
#include "kit/backdrops.h"
#include "kit/band.h"
#include "kit/buttons.h"
#include "kit/coins.h"
#include "kit/level_meter.h"
#include "kit/option_list.h"
#include "lobby/lobby_arrow.h"
#include "menu/art_names.h"
#include "menu/buy_button.h"
#include "menu/menu_buttons.h"
#include "menu/text_keys.h"
#include "popup_gallery.h"
#include "popups/text_keys.h"
#include "testing/game_app.h"

// One scene for each family of the kit, as the game's screens use it.
namespace gallery {

inline void options(GameApp& game, Node& place)
{
    auto& resources = game.resources;
    const auto text = [&](std::string_view key) { return resources.texts.get(key); };
    const auto [width, stageHeight] = game.stage.stageSize();
    const float height = stageHeight - 205;
    place.add(lobbyBackground(resources));
    auto& band = place.add<Band>(resources, height, Art::OPTIONS_BACKGROUND);
    auto& list = place.add<OptionList>(resources,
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

// The header of a game, its level meters, and buttons of all kinds: the upper ones as they are, the lower ones pressed.
inline void buttons(GameApp& game, Node& place)
{
    auto& resources = game.resources;
    const auto text = [&](std::string_view key) { return resources.texts.get(key); };
    game.model.player.setCredits(128'450'000);
    place.add(lobbyBackground(resources));
    for (const bool pressed : {false, true}) {
        const float top = pressed ? 320 : 0;
        const auto put = [&](auto button, float x, float y) -> decltype(*button)& {
            auto& added = place.add(std::move(button));
            added.setPosition(x, y + top);
            return added;
        };
        put(Node::make<BuyButton>(resources), 25, 8);
        put(headerButton(resources, text(HeaderMessage::PAYTABLE)), 580, 8).setWidth(200);
        put(headerIconButton(resources, Art::HEADER_HOME_ICON), 800, 8);
        put(menuButton(resources), 880, 8);

        put(textButton(resources, text(PopupMessage::CREDITS_BTN_BUY), buttonFontSize(resources)), 25, 180).setSize(310, 40);
        put(okButton(resources), 360, 180);
        put(closeButton(resources), 600, 180);
        put(Node::make<LobbyArrow>(resources), 700, 180);
        put(logOutButton(resources, {335, 30}, 22), 25, 250);
        put(linkButton(resources, text(LoginMessage::NOLVAR_LOGIN_FORGOT), plainText(22), 350), 400, 250);
        if (!pressed) {
            auto& disabled = put(textButton(resources, text(PopupMessage::CREDITS_BTN_BUY), buttonFontSize(resources)), 780, 180);
            disabled.setWidth(150);
            disabled.setEnabled(false);
            put(headerIconButton(resources, Art::HEADER_HOME_ICON), 800, 250).setEnabled(false);
            put(Node::make<LevelMeter>(resources, LevelMeter::Of::Player), 5, 90).setLevel(27.6);
            put(Node::make<LevelMeter>(resources, LevelMeter::Of::Game), 700, 90).setLevel(1234.5);
        }
    }
    game.frames(1);
    int finger = 0;
    for (const auto& child : place.children())
        if (child->y() >= 320)
            game.platform->press({child->x() + 30, child->y() + 15}, ++finger);
}

inline void coins(GameApp& game, Node& place)
{
    auto& resources = game.resources;
    place.add(lobbyBackground(resources));
    auto& heap = place.add(coinHeap(resources, 5, 5, 5));
    heap.setPosition(60, 100);
    heap.setEffect(glow(resources.skin.colour("PopupHighlight"), 1, 10));
    place.add(coinHeap(resources, 3, 4)).setPosition(60, 420);
    place.add(coinStack(resources, 4, coinAmount(1'500'000))).setPosition(700, 100);
    float x = 500;
    for (const std::int64_t amount : {99ll, 7'500ll, 123'456ll, 1'234'567ll, 8'000'000'000'000ll}) {
        auto& coin = place.add<AmountCoin>(resources, Size{68, 0});
        coin.setPosition(x, 450);
        coin.setAmount(amount);
        x += 80;
    }
}

struct Scene {
    std::string name;
    std::function<void(GameApp&, Node& place)> make;
};
inline const auto SCENES = [] {
    std::vector<Scene> scenes{{"options", options}, {"buttons", buttons}, {"coins", coins}};
    for (const auto& popup : POPUPS)
        scenes.push_back({popup.name, [&popup](GameApp& game, Node& place) {
                              place.add(lobbyBackground(game.resources));
                              place.add(popup.make(game));
                          }});
    return scenes;
}();
}
