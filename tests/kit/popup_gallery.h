#pragma once
#include "account/art_names.h"
#include "account/connecting_screen.h"
#include "account/text_keys.h"
#include "assets/art_files.h"
#include "kit/art_names.h"
#include "kit/coins.h"
#include "kit/option_list.h"
#include "kit/panel_popup.h"
#include "kit/pictures.h"
#include "kit/tabbed_popup.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "lobby/text_keys.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"
#include "popups/art_names.h"
#include "popups/idle_popup.h"
#include "popups/reconnect_popup.h"
#include "popups/text_keys.h"
#include "shell/game_loading_screen.h"
#include "sound/sounds.h"
#include "testing/game_app.h"

// One of each family of popups, as the game's screens use it.
namespace gallery {

using PopupPtr = std::unique_ptr<Popup>;

inline NoticeText errorText(GameApp& game)
{
    return {.title = game.texts.get(GeneralUIMessage::TITLE_ERROR), .text = game.texts.get(LobbyMessage::ERROR_INIT_GAME)};
}

inline PopupPtr notice(GameApp& game)
{
    return Node::make<Notice>(game.resources, errorText(game));
}

inline PopupPtr window(GameApp& game)
{
    return Node::make<Notice>(game.resources, errorText(game),
        PopupSetup{.closing = PopupSetup::Closing::Ok, .window = {600, 400}, .isAlwaysWindow = true, .footer = true});
}

inline PopupPtr question(GameApp& game)
{
    return Node::make<Question>(game.resources, errorText(game),
        Answers{
            {.text = game.texts.get(PopupMessage::CREDITS_BTN_PLAY)}, {.text = game.texts.get(PopupMessage::CREDITS_BTN_BUY)}});
}

inline PopupPtr creditsLow(GameApp& game)
{
    auto popup = Node::make<Question>(game.resources, NoticeText{.text = game.texts.get(PopupMessage::CREDITS_TEXT)},
        Answers{
            {.text = game.texts.get(PopupMessage::CREDITS_BTN_PLAY)}, {.text = game.texts.get(PopupMessage::CREDITS_BTN_BUY)}});
    popup->addPicture(coinHeap(game.resources, 5, 5, 5));
    return popup;
}

class DarkNotice final : public Notice {
public:
    using Notice::Notice;

private:
    void build() override
    {
        Notice::build();
        background().darken();
    }
};

inline PopupPtr dark(GameApp& game)
{
    return Node::make<DarkNotice>(game.resources, errorText(game));
}

class LoginChoice final : public BandPopup {
public:
    explicit LoginChoice(Resources& resources)
        : BandPopup(resources, resources.texts.get(LoginMessage::LOGIN_TITLE_FIRST), {.closing = PopupSetup::Closing::None})
    {
    }

private:
    void build() override
    {
        BandPopup::build();
        std::vector<Option> options;
        for (const auto& [text, art] : {std::pair(LoginMessage::LOGIN_FACEBOOK, Art::LOGIN_ICON_FACEBOOK),
                 std::pair(LoginMessage::LOGIN_NOLVAR, Art::LOGIN_ICON_NOLVAR),
                 std::pair(LoginMessage::LOGIN_GUEST, Art::LOGIN_ICON_GUEST)})
            options.push_back({m_resources.texts.get(text), m_resources.assets.texture(art)});
        auto& list = contents().add<OptionList>(m_resources, std::move(options));
        list.setSize(band().width(), band().height());
        list.setY(band().y());
    }
};

inline PopupPtr loginChoice(GameApp& game)
{
    return Node::make<LoginChoice>(game.resources);
}

inline PopupPtr tabs(GameApp& game)
{
    auto& resources = game.resources;
    const auto& texts = game.texts;
    const auto page = [&](std::string_view subtitle, std::string_view choice, std::string_view art) {
        const std::vector<Option> options{{texts.get(choice), resources.assets.texture(art)},
            {texts.get(SettingMessage::TURN_OFF), resources.assets.texture(Art::OPTIONS_OFF)}};
        return [&resources, options, text = texts.get(subtitle)] { return Node::make<OptionList>(resources, options, text); };
    };
    return Node::make<TabbedPopup>(resources,
        std::vector<PopupTab>{{texts.get(SettingMessage::NOTIFICATIONS_TITLE), Art::SETTINGS_TAB_NOTIFICATIONS,
                                  page(SettingMessage::NOTIFICATIONS_SUBTITLE, SettingMessage::NOTIFICATIONS_NOTIFICATIONS,
                                      Art::SETTINGS_NOTIFICATIONS_ON)},
            {texts.get(SettingMessage::VIBRATION_TITLE), Art::SETTINGS_TAB_VIBRATION,
                page(SettingMessage::VIBRATION_SUBTITLE, SettingMessage::VIBRATION_VIBRATION, Art::SETTINGS_VIBRATION_ON)}});
}

class LevelPanel final : public PanelPopup {
public:
    using PanelPopup::PanelPopup;

private:
    void build() override
    {
        PanelPopup::build();
        const auto place = titlePlace();
        if (place.height > 0)
            contents()
                .add<TextBox>(m_resources, Size{place.width, place.height}, boldText(34, 0xF2DA94),
                    m_resources.texts.get(PopupMessage::LEVELUP_PLAYER_TITLE))
                .setPosition(place.x, place.y);
        else
            addBehindFrame(picture(m_resources, m_resources.artFiles.levelUpPicture(8)));
    }
};

inline PopupPtr playerLevel(GameApp& game)
{
    return Node::make<LevelPanel>(game.resources,
        PanelLook{.size = byForm(game.resources.app.form, Size{620, 406}, Size{732, 478}, Size{440, 426}),
            .frame = Art::POPUP_LEVEL_BORDER_PLAYER,
            .fill = Art::POPUP_LEVEL_BG_PLAYER,
            .hasTitle = true,
            .sound = AppSound::PLAYER_LEVEL_UP,
            .hasClose = false,
            .closesByTouch = true,
            .closesAfter = PanelPopup::LEVEL_UP_MILLISECONDS});
}

inline PopupPtr gameLevel(GameApp& game)
{
    return Node::make<LevelPanel>(game.resources,
        PanelLook{.size = byForm(game.resources.app.form, Size{802, 309}, Size{964, 371}, Size{602, 203}),
            .frame = Art::POPUP_LEVEL_BORDER_GAME_NORMAL,
            .fill = Art::POPUP_LEVEL_BG_GAME});
}

inline PopupPtr loading(GameApp& game)
{
    return Node::make<GameLoadingScreen>(game.resources, 8);
}

inline PopupPtr ready(GameApp& game)
{
    auto screen = Node::make<GameLoadingScreen>(game.resources, 4);
    screen->showPlayButton();
    return screen;
}

inline PopupPtr connecting(GameApp& game)
{
    return Node::make<ConnectingScreen>(game.resources, game.texts.get(GeneralUIMessage::CONNECTING));
}

inline PopupPtr reconnect(GameApp& game)
{
    return Node::make<ReconnectPopup>(game.resources, PopupMessage::DISCONNECT_TEXT, [] {});
}

inline PopupPtr reconnecting(GameApp& game)
{
    auto popup = Node::make<ReconnectPopup>(game.resources, PopupMessage::WEAK_CONNECTION, [] {});
    popup->setBusy(true);
    return popup;
}

inline PopupPtr idle(GameApp& game)
{
    return Node::make<IdlePopup>(game.resources, [] {});
}

struct PopupKind {
    std::string name;
    PopupPtr (*make)(GameApp&);
};
inline const PopupKind POPUPS[]{{"notice", notice}, {"window", window}, {"question", question}, {"credits", creditsLow},
    {"dark", dark}, {"login", loginChoice}, {"tabs", tabs}, {"playerlevel", playerLevel}, {"gamelevel", gameLevel},
    {"loading", loading}, {"ready", ready}, {"connecting", connecting}, {"reconnect", reconnect}, {"reconnecting", reconnecting},
    {"idle", idle}};
}
