#include "page/settings_menu.h"
#include "core/text.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/keys.h"
#include "kit/screens.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include "menu/sound_page.h"
#include "menu/text_keys.h"
#include "model/model.h"
#include "page/language_list.h"
#include "page/page_buttons.h"
#include "services/browser/page_functions.h"
#include "services/settings.h"
#include "sound/audio_manager.h"

namespace {
constexpr float WIDTH = 210, INSET = 8, TABS_X = 70;
}

void SettingsMenu::build()
{
    auto& back = add(panel(m_resources, Art::SETTINGS_WEB_BACKGROUND, 5));
    m_size = {WIDTH, INSET}; // the height grows with each part that is added
    addSwitches();
    m_size.height += INSET;
    back.setSize(WIDTH, m_size.height);

    auto& languages = addEntry(SettingMessage::LANGUAGES_LABEL);
    auto& arrow = languages.add(picture(m_resources, Art::HEADER_LANGUAGES_ARROW));
    arrow.setPosition(INSET, roundHalfUp((languages.height() - arrow.height()) / 2));
    languages.on(TRIGGERED, lifetime(), [this, &languages] { toggleLanguages(languages); });
    addEntry(SettingMessage::HELP_LABEL).on(TRIGGERED, lifetime(), [this] { m_resources.screens.dispatch(Screens::HELP); });

    const auto addPageEntry = [this](std::string_view text, const PageFunction<>& function) {
        addEntry(text).on(TRIGGERED, lifetime(), [this, function] {
            m_resources.keys.rest();
            m_resources.bridge.tell(function);
        });
    };
    const bool isOfPortal = m_resources.model.player.accountTypeId == AccountTypeId::NOLVAR;
    if (isOfPortal)
        addPageEntry(SettingMessage::CHANGE_PASSWORD_LABEL, PageCall::CHANGE_PASSWORD);
    // In the page of the social network, its members are always logged in.
    if (isOfPortal || m_resources.app.originId != OriginId::FACEBOOK)
        addPageEntry(SettingMessage::LOG_OUT_LABEL, PageCall::LOG_OUT);
}

void SettingsMenu::addSwitches()
{
    auto& settings = m_resources.settings;
    const bool isSilent = std::all_of(
        std::begin(VOLUMES), std::end(VOLUMES), [&](const Volume& volume) { return settings.number(volume.key) == 0; });
    auto& sound
        = addSwitch(SettingMessage::SOUND_LABEL, {SettingMessage::SOUND_LABEL_ON, SettingMessage::SOUND_LABEL_OFF}, isSilent);
    sound.on(CHANGE, lifetime(), [this, &sound] {
        const int volume = sound.selected() == 0 ? 100 : 0;
        Logger("Header").info("set isMuted: {val}", {{"val", volume == 0}});
        for (const auto& [label, group, key] : VOLUMES) {
            m_resources.audio.setVolume(group, volume);
            m_resources.settings.set(key, volume);
        }
    });
    m_size.height += 2 * INSET;
    constexpr int Orders = 2; // an older version may have kept a higher number
    auto& order = addSwitch(SettingMessage::SORT_LABEL, {SettingMessage::SORT_LEVEL, SettingMessage::SORT_ALPHABETIC},
        settings.number(Setting::SORTING_METHOD) % Orders != 0);
    order.on(CHANGE, lifetime(), [this, &order] {
        m_resources.settings.set(Setting::SORTING_METHOD, order.selected());
        m_resources.screens.dispatch(Screens::SORT_CHANGE);
    });
}

TabBar& SettingsMenu::addSwitch(std::string_view text, const std::array<std::string_view, 2>& choices, int chosen)
{
    auto& tabs = add<TabBar>(-SHARED_EDGE);
    for (const auto choice : choices)
        tabs.addTab(menuTile(m_resources, m_resources.texts.get(choice)));
    tabs.select(chosen);
    tabs.setWidth(WIDTH - TABS_X - INSET);
    tabs.validate();
    tabs.setPosition(TABS_X, m_size.height);
    auto& label = add<TextBox>(m_resources, Size{TABS_X - 2 * INSET, tabs.height() + 2 * INSET},
        plainText(9, 0xFFFFFF, Align::Right), inTwoLines(m_resources.texts.get(text)));
    label.setPosition(INSET, m_size.height - INSET);
    label.setTouchable(false);
    m_size.height += tabs.height();
    return tabs;
}

Button& SettingsMenu::addEntry(std::string_view text)
{
    auto& entry = add(menuTile(m_resources, m_resources.texts.get(text)));
    entry.setSize(WIDTH, MENU_ENTRY);
    entry.setY(m_size.height - SHARED_EDGE);
    m_size.height = entry.y() + MENU_ENTRY;
    return entry;
}

void SettingsMenu::toggleLanguages(Node& entry)
{
    m_resources.stage.ignorePresses(entry); // the second half of a double tap would undo what the first has done
    if (m_languages)
        return m_languages.close();
    auto& list = add<LanguageList>(m_resources);
    list.setPosition(SHARED_EDGE - list.width(), entry.y());
    m_languages = Opened<Node>(list);
}

std::string inTwoLines(std::string_view text)
{
    constexpr int Short = 8;
    std::vector<std::size_t> starts; // where each character begins
    for (auto rest = text; !rest.empty(); takeCharacter(rest))
        starts.push_back(text.size() - rest.size());
    const int count = int(starts.size()), middle = (count + 1) / 2;
    std::string lines(text);
    for (int distance = 0; count > Short && distance < middle; ++distance)
        for (const int place : {middle + distance, middle - distance})
            if (place < count && text[starts[std::size_t(place)]] == ' ') {
                lines[starts[std::size_t(place)]] = '\n';
                return lines;
            }
    return lines;
}
