#pragma once
#include "core/text_keys.h"
#include "kit/backdrops.h"
#include "kit/game_loading_screen.h"
#include "kit/idle_popup.h"
#include "kit/option_list.h"
#include "kit/panel_popup.h"
#include "kit/reconnect_popup.h"
#include "kit/tabbed_popup.h"
#include "kit/text_formats.h"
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
    place.add(lobbyBackground(game.resources));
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

inline void reconnect(GameApp& game, Node& place)
{
    place.add<ReconnectPopup>(game.resources, [] {});
}

inline void reconnecting(GameApp& game, Node& place)
{
    place.add<ReconnectPopup>(game.resources, [] {}).setBusy(true);
}

inline void idle(GameApp& game, Node& place)
{
    place.add<IdlePopup>(game.resources, [] {});
}

inline void tabs(GameApp& game, Node& place)
{
    auto& resources = game.resources;
    const auto page = [&](std::string_view text, std::string_view on, std::string_view art) {
        return [&resources,
                   options = std::vector<Option>{{resources.texts.get(on), resources.assets.texture(art)},
                       {resources.texts.get(SettingMessage::TURN_OFF), resources.assets.texture(Art::OPTIONS_OFF)}},
                   text] { return Node::make<OptionList>(resources, options, resources.texts.get(text)); };
    };
    place.add<TabbedPopup>(resources,
        std::vector<PopupTab>{{game.texts.get(SettingMessage::NOTIFICATIONS_TITLE), Art::SETTINGS_TAB_NOTIFICATIONS,
                                  page(SettingMessage::NOTIFICATIONS_SUBTITLE, SettingMessage::NOTIFICATIONS_NOTIFICATIONS,
                                      Art::SETTINGS_NOTIFICATIONS_ON)},
            {game.texts.get(SettingMessage::VIBRATION_TITLE), Art::SETTINGS_TAB_VIBRATION,
                page(SettingMessage::VIBRATION_SUBTITLE, SettingMessage::VIBRATION_VIBRATION, Art::SETTINGS_VIBRATION_ON)}});
}

// As the popups for a new level of the player and of a game.
class LevelPanel final : public PanelPopup {
public:
    LevelPanel(Resources& resources, const PanelLook& look)
        : PanelPopup(resources, look)
    {
    }

private:
    void build() override
    {
        PanelPopup::build();
        const auto place = titlePlace();
        if (place.height > 0) {
            auto& title = contents().add<TextBox>(m_resources, Size{place.width, place.height}, boldText(34, 0xF2DA94),
                m_resources.texts.get("Popups.Congratulations"));
            title.setPosition(place.x, place.y);
        } else {
            addBehindFrame(picture(m_resources, m_resources.artFiles.levelUpPicture(8)));
        }
    }
};

inline void playerLevel(GameApp& game, Node& place)
{
    place.add(lobbyBackground(game.resources));
    const Size size = byForm(game.app.form, Size{620, 406}, Size{732, 478}, Size{});
    place.add<LevelPanel>(game.resources,
        PanelLook{.size = size,
            .frame = Art::POPUP_LEVEL_BORDER_PLAYER,
            .fill = Art::POPUP_LEVEL_BG_PLAYER,
            .stripe = true,
            .hasClose = false,
            .closesByTouch = true});
}

inline void gameLevel(GameApp& game, Node& place)
{
    place.add(lobbyBackground(game.resources));
    const Size size = byForm(game.app.form, Size{802, 309}, Size{964, 371}, Size{});
    place.add<LevelPanel>(
        game.resources, PanelLook{.size = size, .frame = Art::POPUP_LEVEL_BORDER_GAME_NORMAL, .fill = Art::POPUP_LEVEL_BG_GAME});
}
}
