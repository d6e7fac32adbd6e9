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

// Takes what the player chooses, here and at the server. While the game reconnects, the request waits for the next login, which
// would otherwise undo the choice.
template <class Value>
std::function<void(const Value&)> taker(
    Resources& resources, Value VPConfig::*choice, std::optional<Value> UpdateConfigurationRequest::*sent)
{
    return [&resources, choice, sent](const Value& value) {
        resources.model.player.vpConfig.*choice = value;
        UpdateConfigurationRequest request;
        request.*sent = value;
        resources.server.send(std::move(request));
    };
}

std::vector<PopupTab> tabs(Resources& resources, const TableFiles& files, int gameId, std::function<void()> themeChosen)
{
    using namespace TableArt;
    using namespace GameOptionMessage;
    auto& choices = resources.model.player.vpConfig;
    using Tab = OptionsPopup::Tab;
    [[maybe_unused]] int count = 0;
    const auto tab = [&]([[maybe_unused]] Tab place, std::string_view title, std::string_view icon, ScreenNavigator::Make page) {
        assert(int(place) == count++); // whoever opens a tab counts on this order
        return PopupTab{resources.texts.get(title), icon, std::move(page)};
    };
    using enum VPAutoHoldBehavior;
    using Sent = UpdateConfigurationRequest;
    return {
        tab(Tab::Themes, SKIN_TITLE, OPTIONS_TAB_SKIN,
            [&resources, &files, themeChosen = std::move(themeChosen)] {
                return Node::make<ThemePage>(resources, files, themeChosen);
            }),
        tab(Tab::AutoHold, AUTOHOLD_TITLE, OPTIONS_TAB_AUTOHOLD,
            [&resources, &choices] {
                return Node::make<SettingPage<VPAutoHoldBehavior>>(resources, AUTOHOLD_SUBTITLE,
                    std::vector<SettingPage<VPAutoHoldBehavior>::Choice>{
                        {OPTIONS_AUTOHOLD_STRATEGY, AUTOHOLD_STRATEGY, OptimalStrategy},
                        {OPTIONS_AUTOHOLD_AGGRESSIVE, AUTOHOLD_AGGRESSIVE, AggressiveStrategy},
                        {Art::OPTIONS_OFF, TURN_OFF, None}},
                    taker(resources, &VPConfig::autoHoldBehavior, &Sent::autoHoldBehavior), choices.autoHoldBehavior);
            }),
        tab(Tab::DoubleUp, DOUBLEUP_TITLE, OPTIONS_TAB_DOUBLEUP,
            [&resources, &choices] {
                return Node::make<SettingPage<bool>>(resources, DOUBLEUP_SUBTITLE,
                    std::vector<SettingPage<bool>::Choice>{
                        {OPTIONS_DOUBLEUP_ON, DOUBLEUP_ON, true}, {Art::OPTIONS_OFF, TURN_OFF, false}},
                    taker(resources, &VPConfig::doubleUpEnabled, &Sent::doubleUpEnabled), choices.doubleUpEnabled);
            }),
        tab(Tab::Paytable, PAYTABLE_TITLE, OPTIONS_TAB_PAYTABLE,
            [&resources, &choices, &files] {
                return Node::make<SettingPage<int>>(resources, PAYTABLE_SUBTITLE,
                    std::vector<SettingPage<int>::Choice>{{OPTIONS_PAYTABLE_DEFAULT, PAYTABLE_DEFAULT, PaytableChoice::HANDS},
                        {OPTIONS_PAYTABLE_CLASSIC, PAYTABLE_CLASSIC, PaytableChoice::CLASSIC}},
                    taker(resources, &VPConfig::paytableType, &Sent::paytableType),
                    PaytableChoice::due(choices.paytableType, files.wanted().theme));
            }),
        tab(Tab::Flip, GAMEPLAY_TITLE, OPTIONS_TAB_FLIP,
            [&resources, &choices] {
                return Node::make<SettingPage<bool>>(resources, GAMEPLAY_SUBTITLE,
                    std::vector<SettingPage<bool>::Choice>{
                        {OPTIONS_FLIP_ON, GAMEPLAY_FLIP, true}, {Art::OPTIONS_OFF, TURN_OFF, false}},
                    taker(resources, &VPConfig::cardFlipAfterLose, &Sent::cardFlipAfterLose), choices.cardFlipAfterLose);
            }),
        tab(Tab::Rules, TUTORIAL_TITLE, OPTIONS_TAB_TUTORIAL,
            [&resources, gameId] { return Node::make<RulesPage>(resources, gameId); }),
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
