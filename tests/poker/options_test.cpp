#include "kit/measures.h"
#include "kit/option_list.h"
#include "kit/text_keys.h"
#include "link/transaction_handler.h"
#include "messages/engine/notification.h"
#include "poker/options/options_popup.h"
#include "poker/options/theme_choices.h"
#include "poker/options/theme_loading_screen.h"
#include "poker/options/theme_tile.h"
#include "poker/paytable/paytable.h"
#include "poker/shortcuts.h"
#include "poker/text_keys.h"
#include "practice/rules/variant.h"
#include "shell/game_loading_screen.h"
#include "testing/logged.h"
#include "testing/table_app.h"
#include "testing/texts_fit.h"

namespace {
struct Options : TableApp {
    explicit Options(FormFactor form = FormFactor::Phone, int artScale = 1)
        : TableApp(form, artScale)
    {
        auto& player = model.player;
        player.vpSkinsList = {{2, "Reward.Own.PeacockTitle", "Reward.Own.PeacockMessage", "0E9A90"}};
        player.setVpSkins({0, 1});
        player.vpConfig = {.autoHoldBehavior = VPAutoHoldBehavior::OptimalStrategy, .doubleUpEnabled = true};
    }
    void open(OptionsPopup::Tab tab = OptionsPopup::Tab::Themes)
    {
        popup = windows.open(Node::make<OptionsPopup>(resources, files, 8, tab));
        platform->pass(500);
    }
    Opened<OptionsPopup> popup;
};
}

TEST_CASE("poker: pictures of the options")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet, FormFactor::Web}) {
        Options app(form);
        const std::string name(layoutName(form));
        for (int tab = 0; tab < 6; ++tab) {
            app.open(OptionsPopup::Tab(tab));
            app.platform->picture().save("build/pictures/options-" + std::to_string(tab) + "-" + name + ".png");
            app.popup.close();
        }
        app.open();
        app.person.press("Classic Poker");
        app.platform->pass(300);
        app.platform->picture().save("build/pictures/options-apply-" + name + ".png");
        app.windows.removeChildren();
        app.windows.open(Node::make<ThemeLoadingScreen>(app.resources, app.files));
        app.platform->pass(300);
        app.platform->picture().save("build/pictures/options-loading-" + name + ".png");
    }
}

TEST_CASE("poker: in a page, options and rules with their keys are sharp and have room in every language")
{
    Options app(FormFactor::Web);
    const auto checkKeys = [](const Node& screen) {
        for (const auto* shortcuts : allOf<Shortcuts>(screen))
            for (const auto& keys : shortcuts->children())
                CHECK(keys->toStage({}).y == roundHalfUp(keys->toStage({}).y));
    };
    for (const auto& language : LANGUAGES) {
        CAPTURE(language);
        app.loadTexts(language);
        for (int tab = 0; tab < 6; ++tab) {
            const auto popup = app.windows.open(Node::make<OptionsPopup>(app.resources, app.files, 4, OptionsPopup::Tab(tab)));
            app.stage.validate();
            checkTextsFit(*popup);
            checkKeys(*popup);
            popup.close();
        }
        for (int game = 1; game <= practice::VARIANTS; ++game) {
            const auto screen = app.windows.open(
                Node::make<GameLoadingScreen>(app.resources, game, Node::make<Shortcuts>(app.resources, Shortcuts::Shape::Row)));
            app.stage.validate();
            checkTextsFit(*screen);
            checkKeys(*screen);
            if (language == "de" && game == 4) {
                app.platform->pass(200);
                app.platform->picture().save("build/pictures/page-loading-de.png");
            }
            screen.close();
        }
        app.platform->pass(3000); // until the sounds of all these popups have ended: no more than 32 can play at once
    }
}

TEST_CASE_FIXTURE(Options, "poker: whoever asks for a tab of the options gets that one")
{
    using enum OptionsPopup::Tab;
    using namespace GameOptionMessage;
    for (const auto& [tab, title] : {std::pair{Themes, SKIN_TITLE}, {AutoHold, AUTOHOLD_TITLE}, {DoubleUp, DOUBLEUP_TITLE},
             {Paytable, PAYTABLE_TITLE}, {Flip, GAMEPLAY_TITLE}, {Rules, TUTORIAL_TITLE}}) {
        open(tab);
        CHECK(person.find(texts.get(title)));
        popup.close();
    }
}

TEST_CASE_FIXTURE(Options, "poker: a choice counts at once, a theme only after a yes")
{
    const auto& choices = model.player.vpConfig;
    open(OptionsPopup::Tab::AutoHold);
    person.press("Off");
    CHECK(choices.autoHoldBehavior == VPAutoHoldBehavior::None);
    popup.close();
    open(OptionsPopup::Tab::Paytable);
    CHECK(choices.paytableType == 0);
    person.press(texts.get(GameOptionMessage::PAYTABLE_CLASSIC));
    CHECK(choices.paytableType == 2);
    popup.close();

    open();
    for (const bool leavesByKey : {true, false}) {
        person.press("Classic Poker");
        REQUIRE(person.sees("Change theme"));
        leavesByKey ? platform->back() : person.press("Cancel");
        CHECK_FALSE(person.sees("Change theme"));
        CHECK(files.wanted().theme == TableTheme::CASINO);
        CHECK(popup);
    }
    person.press("Classic Poker");
    person.press("Yes");
    CHECK(files.wanted().theme == TableTheme::CLASSIC);
    CHECK_FALSE(popup);

    model.player.vpConfig.paytableType = PaytableChoice::THEME;
    open(OptionsPopup::Tab::Paytable);
    CHECK(firstOf<OptionList>(*popup)->list().selected() == 0); // the table has the other theme still, and its paytable
}

TEST_CASE_FIXTURE(Options, "poker: more themes than there is room for begin beside the edge, not on it")
{
    model.player.vpSkinsList.push_back({3, "Reward.Own.MoonlightTitle", "Reward.Own.MoonlightMessage", "2A1A5E"});
    open();
    const auto* first = firstOf<ThemeTile>(*popup);
    REQUIRE(first);
    CHECK(first->toStage({}).x == PADDING);
    auto& tabs = *firstOf<TabBar>(*popup);
    tabs.select(1);
    tabs.select(0);
    platform->pass(300);
    CHECK(firstOf<ThemeTile>(*popup)->toStage({}).x == PADDING);
}

TEST_CASE("poker: in a page, the locks of the last themes are whole")
{
    Options app(FormFactor::Web);
    app.model.player.vpSkinsList.resize(8, {3, "Reward.Own.MoonlightTitle", "Reward.Own.MoonlightMessage", "2A1A5E"});
    app.open();
    const auto& list = firstOf<OptionList>(*app.popup)->list();
    list.scroller().setPosition(list.scroller().end());
    app.frames(1);
    CHECK(list.tile(list.count() - 1)->bounds(list).bottom() <= list.height());
}

TEST_CASE_FIXTURE(Options, "poker: each theme that the player can have as a gift glows, also those that he must scroll to")
{
    model.player.vpSkinsList.resize(8, {3, "Reward.Own.MoonlightTitle", "Reward.Own.MoonlightMessage", "2A1A5E"});
    model.notifications.add({.id = "gift", .details = RewardNotification{.vpSkinUnlockAnyCount = 2}});
    open();
    auto& scroller = firstOf<OptionList>(*popup)->list().scroller();
    scroller.setPosition(scroller.end());
    frames(1);
    for (const auto* tile : allOf<ThemeTile>(*popup))
        CHECK(tile->children()[1]->isVisible()); // its glowing frame
}

TEST_CASE_FIXTURE(Options, "poker: in place of a theme that is no longer offered the player gets the first one")
{
    resources.settings.set(Setting::POKER_SKIN_ID, 7);
    open();
    CHECK(files.wanted().theme == TableTheme::CASINO);
    person.press(texts.get(CasinoMessage::name(resources.app.edition))); // it is the chosen one already
    CHECK_FALSE(person.sees("Change theme"));
}

TEST_CASE_FIXTURE(Options, "poker: a locked theme opens for a gift")
{
    open();
    CHECK(person.sees("Reach level 10 in any game to unlock the next theme."));
    const auto before = platform->picture();
    const auto place = person.hold("Peacock");
    platform->pass(100);
    CHECK(platform->picture().rgba == before.rgba); // it can't be pressed
    platform->release(place);
    CHECK_FALSE(person.sees("Change theme"));
    model.notifications.add({.id = "gift", .details = RewardNotification{.vpSkinUnlockAnyCount = 2}});
    model.player.dispatch(AppEvent::PLAYER_RECONNECT);
    const ThemeChoices themes(resources, files);
    CHECK(themes.unlocks() == 2);
    const auto gifts = texts.get(GameOptionMessage::SKIN_UNLOCKS_SUBTITLE, {{"THEMES", "2"}});
    CHECK(person.sees(gifts));

    const ExpectedLog lost("RedeemReward failed! ");
    person.press("Peacock");
    CHECK_FALSE(stage.takesTouches()); // until the server has answered
    services.healthMonitor.reset();
    CHECK_FALSE(person.sees(texts.get(LobbyMessage::ERROR_COLLECT_CREDITS))); // the server may have opened the theme
    CHECK(stage.takesTouches());

    person.press("Peacock");
    model.notifications.replace({}); // the server closes the gift right before it answers
    resources.server.dispatch(RECEIVED<NotificationEvent>, {});
    CHECK(person.find(gifts)); // the theme does not look locked for a moment
    model.player.setVpSkins({0, 1, 2}); // it was opened, but the first reply was lost
    services.healthMonitor.reset();
    frames(2);
    CHECK(std::ranges::any_of(allOf<Image>(stage), // the open theme's picture comes slowly
        [&](const Image* image) { return image->texture() == themes.picture(2) && image->alpha() == 0; }));
    CHECK_FALSE(person.sees(texts.get(LobbyMessage::ERROR_COLLECT_CREDITS)));
    model.player.dispatch(AppEvent::PLAYER_RECONNECT);
    frames(20);
    platform->picture().save("build/pictures/options-opening.png");
    person.press("Peacock");
    CHECK(person.sees("Change theme"));
    platform->picture().save("build/pictures/options-apply-server.png");
}
