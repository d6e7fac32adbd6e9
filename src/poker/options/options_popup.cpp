#include "poker/options/options_popup.h"
#include "kit/setting_page.h"
#include "model/model.h"
#include "poker/options/rules_page.h"
#include "poker/options/theme_page.h"
#include "poker/paytable/paytable.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"
#include "sound/sounds.h"

namespace {
constexpr float PAGE_WIDTH = 615; // of the popup in a web page

std::vector<PopupTab> tabs(Resources& resources, const TableFiles& files, int gameId, std::function<void()> leave)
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
    // A SettingPage takes the field that it changes, and after that the value that it shows at first.
    return {
        tab(Tab::Themes, SKIN_TITLE, OPTIONS_TAB_SKIN,
            [&resources, &files, leave = std::move(leave)] {
                return Node::make<ThemePage>(resources, files, [&resources, leave](int theme) {
                    resources.settings.set(Setting::POKER_SKIN_ID, theme);
                    leave();
                });
            }),
        tab(Tab::AutoHold, AUTOHOLD_TITLE, OPTIONS_TAB_AUTOHOLD,
            [&resources, &choices] {
                return Node::make<SettingPage<VPAutoHoldBehavior>>(resources, AUTOHOLD_SUBTITLE,
                    std::vector<SettingPage<VPAutoHoldBehavior>::Choice>{
                        {OPTIONS_AUTOHOLD_STRATEGY, AUTOHOLD_STRATEGY, OptimalStrategy},
                        {OPTIONS_AUTOHOLD_AGGRESSIVE, AUTOHOLD_AGGRESSIVE, AggressiveStrategy},
                        {Art::OPTIONS_OFF, TURN_OFF, None}},
                    choices.autoHoldBehavior, choices.autoHoldBehavior);
            }),
        tab(Tab::DoubleUp, DOUBLEUP_TITLE, OPTIONS_TAB_DOUBLEUP,
            [&resources, &choices] {
                return Node::make<SettingPage<bool>>(resources, DOUBLEUP_SUBTITLE,
                    std::vector<SettingPage<bool>::Choice>{
                        {OPTIONS_DOUBLEUP_ON, DOUBLEUP_ON, true}, {Art::OPTIONS_OFF, TURN_OFF, false}},
                    choices.doubleUpEnabled, choices.doubleUpEnabled);
            }),
        tab(Tab::Paytable, PAYTABLE_TITLE, OPTIONS_TAB_PAYTABLE,
            [&resources, &choices, &files] {
                return Node::make<SettingPage<int>>(resources, PAYTABLE_SUBTITLE,
                    std::vector<SettingPage<int>::Choice>{{OPTIONS_PAYTABLE_DEFAULT, PAYTABLE_DEFAULT, PaytableChoice::HANDS},
                        {OPTIONS_PAYTABLE_CLASSIC, PAYTABLE_CLASSIC, PaytableChoice::CLASSIC}},
                    choices.paytableType, PaytableChoice::due(choices.paytableType, files.theme()));
            }),
        tab(Tab::Flip, GAMEPLAY_TITLE, OPTIONS_TAB_FLIP,
            [&resources, &choices] {
                return Node::make<SettingPage<bool>>(resources, GAMEPLAY_SUBTITLE,
                    std::vector<SettingPage<bool>::Choice>{
                        {OPTIONS_FLIP_ON, GAMEPLAY_FLIP, true}, {Art::OPTIONS_OFF, TURN_OFF, false}},
                    choices.cardFlipAfterLose, choices.cardFlipAfterLose);
            }),
        tab(Tab::Rules, TUTORIAL_TITLE, OPTIONS_TAB_TUTORIAL,
            [&resources, gameId] { return Node::make<RulesPage>(resources, gameId); }),
    };
}
}

OptionsPopup::OptionsPopup(Resources& resources, const TableFiles& files, int gameId, Tab first)
    : TabbedPopup(resources, tabs(resources, files, gameId, [this] { leave(); }), AppSound::TO_MENU, PAGE_WIDTH)
    , m_first(first)
{
}

void OptionsPopup::build()
{
    TabbedPopup::build();
    if (m_resources.app.form == FormFactor::Web)
        title().setText(m_resources.texts.get(GameOptionMessage::WEB_POPUP_TITLE));
    if (m_first != Tab::Themes)
        select(int(m_first));
}
