#include "poker/options/options_popup.h"
#include "kit/setting_page.h"
#include "link/transaction_handler.h"
#include "messages/casino/requests.h"
#include "model/model.h"
#include "poker/options/rules_page.h"
#include "poker/options/theme_page.h"
#include "poker/paytable/paytable.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"
#include "sound/sounds.h"

namespace {
constexpr float PAGE_WIDTH = 615; // of the popup in a web page

// Makes a page for one choice, which counts at once, here and at the server. While the game reconnects, the request waits for the
// next login, which would otherwise undo the choice.
template <class Value>
std::unique_ptr<Node> choicePage(Resources& resources, std::string_view subtitle,
    std::vector<typename SettingPage<Value>::Choice> values, Value shown, Value VPConfig::*choice,
    std::optional<Value> UpdateConfigurationRequest::*sent)
{
    const auto choose = [&resources, choice, sent](const Value& value) {
        resources.model.player.vpConfig.*choice = value;
        UpdateConfigurationRequest request;
        request.*sent = value;
        resources.server.send(std::move(request));
    };
    return Node::make<SettingPage<Value>>(resources, subtitle, std::move(values), choose, shown);
}

std::vector<PopupTab> tabs(Resources& resources, const TableFiles& files, int gameId, std::function<void()> themeChosen)
{
    using namespace TableArt;
    using namespace GameOptionMessage;
    auto& choices = resources.model.player.vpConfig;
    const auto title = [&](std::string_view key) { return resources.texts.get(key); };
    using enum VPAutoHoldBehavior;
    using Sent = UpdateConfigurationRequest;
    return {
        {title(SKIN_TITLE), OPTIONS_TAB_SKIN,
            [&resources, &files, themeChosen = std::move(themeChosen)] {
                return Node::make<ThemePage>(resources, files, themeChosen);
            }},
        {title(AUTOHOLD_TITLE), OPTIONS_TAB_AUTOHOLD,
            [&resources, &choices] {
                return choicePage(resources, AUTOHOLD_SUBTITLE,
                    {{OPTIONS_AUTOHOLD_STRATEGY, AUTOHOLD_STRATEGY, OptimalStrategy},
                        {OPTIONS_AUTOHOLD_AGGRESSIVE, AUTOHOLD_AGGRESSIVE, AggressiveStrategy},
                        {Art::OPTIONS_OFF, TURN_OFF, None}},
                    choices.autoHoldBehavior, &VPConfig::autoHoldBehavior, &Sent::autoHoldBehavior);
            }},
        {title(DOUBLEUP_TITLE), OPTIONS_TAB_DOUBLEUP,
            [&resources, &choices] {
                return choicePage(resources, DOUBLEUP_SUBTITLE,
                    {{OPTIONS_DOUBLEUP_ON, DOUBLEUP_ON, true}, {Art::OPTIONS_OFF, TURN_OFF, false}}, choices.doubleUpEnabled,
                    &VPConfig::doubleUpEnabled, &Sent::doubleUpEnabled);
            }},
        {title(PAYTABLE_TITLE), OPTIONS_TAB_PAYTABLE,
            [&resources, &choices, &files] {
                return choicePage(resources, PAYTABLE_SUBTITLE,
                    {{OPTIONS_PAYTABLE_DEFAULT, PAYTABLE_DEFAULT, PaytableChoice::HANDS},
                        {OPTIONS_PAYTABLE_CLASSIC, PAYTABLE_CLASSIC, PaytableChoice::CLASSIC}},
                    PaytableChoice::due(choices.paytableType, files.theme()), &VPConfig::paytableType, &Sent::paytableType);
            }},
        {title(GAMEPLAY_TITLE), OPTIONS_TAB_FLIP,
            [&resources, &choices] {
                return choicePage(resources, GAMEPLAY_SUBTITLE,
                    {{OPTIONS_FLIP_ON, GAMEPLAY_FLIP, true}, {Art::OPTIONS_OFF, TURN_OFF, false}}, choices.cardFlipAfterLose,
                    &VPConfig::cardFlipAfterLose, &Sent::cardFlipAfterLose);
            }},
        {title(TUTORIAL_TITLE), OPTIONS_TAB_TUTORIAL, [&resources, gameId] { return Node::make<RulesPage>(resources, gameId); }},
    };
}
}

OptionsPopup::OptionsPopup(Resources& resources, const TableFiles& files, int gameId, Tab first)
    : TabbedPopup(resources, tabs(resources, files, gameId, [this] { dispatch(THEME_CHOSEN); }), AppSound::TO_MENU, PAGE_WIDTH)
    , m_first(first)
{
}

void OptionsPopup::build()
{
    TabbedPopup::build();
    on(THEME_CHOSEN, lifetime(), [this] { closeUnlessBusy(); });
    if (m_resources.app.form == FormFactor::Web)
        title().setText(m_resources.texts.get(GameOptionMessage::WEB_POPUP_TITLE));
    if (m_first != Tab::Themes)
        select(int(m_first));
}
