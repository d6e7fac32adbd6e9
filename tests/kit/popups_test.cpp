#include "controls/text_input.h"
#include "kit/buttons.h"
#include "menu/text_keys.h"
#include "popup_gallery.h"
#include "popups/reconnect_dialog.h"
#include "testing/logged.h"

namespace {
struct Hasty final : Notice {
    using Notice::Notice;
    void build() override
    {
        Notice::build();
        close();
        remove();
    }
};
}

TEST_CASE("kit: any popup can be closed at any moment")
{
    GameApp game;
    auto& popups = game.popups;
    const auto closeAll = [&](auto close) {
        for (const auto& kind : gallery::POPUPS) {
            CAPTURE(kind.name);
            game.platform->pass(400); // since the last tap
            auto& popup = *popups.open(kind.make(game));
            const auto& next = *popups.open(gallery::notice(game));
            close(popup);
            game.frames(1);
            CHECK(popups.shown() == &next);
            game.back();
            CHECK(popups.isEmpty());
        }
    };
    closeAll([&](Popup& popup) { popup.remove(); });
    closeAll([&](Popup& popup) {
        popup.on(CLOSE, popups.lifetime(), [&] { popup.remove(); });
        popup.dispatch(CLOSE);
        popup.dispatch(CLOSE);
    });
    // Before a button's own listeners hear of the press, and after them.
    for (const int priority : {1, -1})
        closeAll([&](Popup& popup) {
            game.platform->pass(400);
            if (const auto buttons = buttonsOf(popup); !buttons.empty()) {
                buttons.back()->on(
                    TRIGGERED, popups.lifetime(), [&] { popup.remove(); }, priority);
                game.platform->tap(middleOf(*buttons.back()));
            } else {
                popup.remove();
            }
        });
    // While it waits, as it comes into sight, and while it is built.
    auto hold = popups.hold();
    for (const auto& kind : gallery::POPUPS)
        popups.open(kind.make(game)).close();
    CHECK(popups.isEmpty());
    for (const auto& kind : gallery::POPUPS) {
        auto& popup = *popups.open(kind.make(game));
        popup.on(ADDED_TO_STAGE, popups.lifetime(), [&] { popup.remove(); });
    }
    popups.open(Node::make<Hasty>(game.resources, NoticeText{}));
    hold.reset();
    CHECK(popups.isEmpty());
}

TEST_CASE("kit: the app can sleep behind a popup, unless something turns in it")
{
    GameApp game;
    for (const auto make : {gallery::notice, gallery::question, gallery::tabs, gallery::playerLevel, gallery::reconnect}) {
        auto& popup = game.windows.add(make(game));
        game.platform->pass(400);
        CHECK_FALSE(game.stage.isMoving());
        popup.remove();
    }
}

TEST_CASE("kit: the Back key reaches what lies on top, never a popup that waits, and stops at one that stays")
{
    GameApp game;
    int closed = 0;
    const auto back = [&] {
        game.platform->pass(400); // he looks at it first
        game.platform->back();
    };
    game.windows.add(gallery::connecting(game)).on(CLOSE, game.stage.lifetime(), [&] { ++closed; });
    const auto& first = *game.popups.open(gallery::notice(game));
    game.popups.open(gallery::notice(game));
    auto& reconnect = game.windows.add(gallery::reconnect(game)); // the newest, but below
    CHECK(game.popups.shown() == &first);
    back();
    CHECK(game.popups.shown() != &first);
    back();
    CHECK(game.popups.isEmpty());
    back();
    CHECK(closed == 0);
    reconnect.remove();
    back();
    CHECK(closed == 1);
}

TEST_CASE("kit: what is typed does not reach a field behind a popup or window that has opened meanwhile")
{
    GameApp game;
    auto& field = game.stage.insert(Node::make<TextInput>(game.resources.fonts, TextFormat{}), 0);
    for (const bool isWindow : {false, true}) {
        field.focus();
        const auto opened = isWindow ? game.windows.open(gallery::notice(game)) : game.popups.open(gallery::notice(game));
        game.frames(1);
        game.platform->type("lost");
        CHECK(field.text().empty());
        opened.close();
    }
}

TEST_CASE("kit: a question closes with its answer, which may open the next popup, or waits until it is let go")
{
    GameApp game;
    std::string given;
    const auto ask = [&](bool staysOpen) {
        game.popups.open(gallery::notice(game));
        return game.popups.openNext(Node::make<Question>(game.resources, NoticeText{.text = "Leave?"},
            Answers{{.text = "Yes",
                        .act =
                            [&] {
                                given += 'Y';
                                game.popups.openNext(gallery::dark(game));
                            },
                        .staysOpen = staysOpen},
                {.text = "No", .act = [&] { given += 'N'; }, .isBack = true}}));
    };
    game.popups.open(gallery::notice(game));
    const auto first = ask(false);
    game.back();
    game.person.press("Yes");
    CHECK(given == "Y");
    CHECK_FALSE(first);
    CHECK(dynamic_cast<gallery::DarkNotice*>(game.popups.shown()));

    game.popups.closeAll();
    const auto second = ask(true);
    game.back();
    game.person.press("Yes");
    game.person.press("Yes");
    game.platform->back();
    CHECK(given == "YY");
    second->setBusy(false);
    game.platform->back();
    CHECK(given == "YYN");
    CHECK_FALSE(second);
}

TEST_CASE("kit: the low buttons of a small question are touched where a finger may miss them")
{
    GameApp game;
    for (const float beside : {-30.f, 30.f}) {
        const auto question = game.popups.open(
            Node::make<Question>(game.resources, NoticeText{.text = "Leave?"}, Answers{.first = {.text = "Yes"}, .scale = 0.7f}));
        game.platform->pass(400);
        const auto middle = middleOf(*buttonsOf(*question).front());
        game.platform->tap({middle.x, middle.y + beside});
        CHECK_FALSE(question);
    }
}

TEST_CASE("kit: a panel closes after its time in sight, or by a touch on it")
{
    GameApp game;
    LoggedLines log;
    game.popups.open(gallery::notice(game));
    const auto& second = *game.popups.open(gallery::playerLevel(game));
    auto& third = *game.popups.open(gallery::playerLevel(game));
    game.platform->pass(5000);
    CHECK_FALSE(log.contain("PlayerLevelUp.mp3"));
    game.platform->back();
    CHECK(log.contain("PlayerLevelUp.mp3"));
    game.platform->pass(3000);
    game.platform->setActive(false);
    game.platform->pass(60'000);
    game.platform->setActive(true);
    game.platform->pass(900);
    CHECK(game.popups.shown() == &second);
    game.platform->pass(200);
    CHECK(game.popups.shown() == &third);

    // A popup that comes in the middle of a game does not take the tap that was meant for the game.
    const auto title = game.texts.get(PopupMessage::LEVELUP_PLAYER_TITLE);
    auto& panel = *game.person.find(title)->parent()->parent();
    game.platform->tap(middleOf(panel));
    CHECK(game.popups.shown() == &third);
    int shared = 0;
    auto& share = panel.add(textButton(game.resources, "Share", 20));
    share.setPosition(200, 200);
    share.on(TRIGGERED, share.lifetime(), [&] { ++shared; });
    const auto frame = panel.parent()->bounds(game.stage);
    game.platform->tap({frame.x - 10, frame.y + frame.height / 2});
    game.person.press("Share");
    CHECK(shared == 1);
    CHECK(game.popups.shown() == &third);
    game.person.press(title);
    CHECK(game.popups.isEmpty());
}

TEST_CASE("kit: tabs change the page and the title")
{
    GameApp game;
    const auto& popup = game.windows.add(gallery::tabs(game));
    const auto shows = [&](std::string_view key) { return game.person.sees(game.texts.get(key)); };
    game.frames(1);
    CHECK(shows(SettingMessage::NOTIFICATIONS_SUBTITLE));
    const auto buttons = buttonsOf(popup); // two tabs, and the closing one above all
    game.platform->tap(middleOf(*buttons[buttons.size() - 2]));
    game.frames(20);
    CHECK(shows(SettingMessage::VIBRATION_TITLE));
    CHECK(shows(SettingMessage::VIBRATION_SUBTITLE));
    CHECK_FALSE(shows(SettingMessage::NOTIFICATIONS_SUBTITLE));
}

TEST_CASE("kit: one prompt to reconnect goes ahead of all others, and can be pressed while a screen holds touches")
{
    GameApp game;
    ReconnectDialog prompt(game.resources);
    int tries = 0;
    const auto open = [&] { prompt.open(ReconnectPrompt::Reason::LinkLost, [&] { ++tries; }); };
    const auto& first = *game.popups.open(gallery::notice(game));
    const auto& second = *game.popups.open(gallery::notice(game));
    const auto hold = game.stage.holdTouches();
    game.platform->pass(400);
    const auto cross = middleOf(*buttonsOf(first).back());
    const auto tryAgain = [&] { game.person.press(game.texts.get(PopupMessage::DISCONNECT_BUTTON)); };
    game.platform->tap(cross);
    CHECK(game.popups.shown() == &first);
    open();
    game.platform->tap(cross);
    CHECK(prompt.isOpen());
    CHECK(game.popups.shown() != &second);
    game.frames(1);
    tryAgain();
    tryAgain();
    game.platform->back();
    CHECK(tries == 1);
    open();
    CHECK(game.popups.waiting().size() == 1);
    tryAgain();
    CHECK(tries == 2);
    prompt.close();
    CHECK_FALSE(prompt.isOpen());
    game.frames(1);
    game.platform->tap(cross); // held again
    CHECK(game.popups.shown() == &second);

    open();
    prompt.close(); // before it was shown
    CHECK(game.popups.waiting().empty());
    game.popups.shown()->remove();
    prompt.open(ReconnectPrompt::Reason::LinkLost, [&] { prompt.close(); }); // connected at once
    game.frames(1);
    tryAgain();
    CHECK(game.popups.isEmpty());

    prompt.open(ReconnectPrompt::Reason::Idle, [&] { ++tries; });
    for (int i = 0; i < 2; ++i)
        game.person.press(game.texts.get(GeneralUIMessage::BUTTON_OK));
    CHECK(tries == 3);
    open(); // the link is lost, too
    const auto text = game.texts.get(PopupMessage::DISCONNECT_TEXT);
    REQUIRE(game.person.sees(text));
    CHECK(game.person.find(text)->scaleX() == 1); // as large as in any question
}

TEST_CASE("kit: a title begins at the same height, whether it may take several lines or not")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet}) {
        GameApp game(form);
        const auto top = [&game](bool wraps) {
            const auto notice
                = game.popups.open(Node::make<Notice>(game.resources, NoticeText{.title = "Title", .titleWraps = wraps}));
            game.frames(1);
            const float y = game.person.find("Title")->bounds(game.stage).y;
            notice.close();
            return y;
        };
        CHECK(top(true) == top(false));
    }
}

TEST_CASE("kit: a game that is ready waits for the player")
{
    GameApp game;
    auto& screen = game.windows.add<GameLoadingScreen>(game.resources, 8);
    int closed = 0;
    screen.on(CLOSE, screen.lifetime(), [&] { ++closed; });
    CHECK(game.stage.isMoving());
    screen.showPlayButton();
    game.platform->pass(400);
    CHECK_FALSE(game.stage.isMoving());
    game.person.press(game.texts.get(GameRulesMessage::PLAY_BUTTON));
    CHECK(closed == 1);
    game.platform->back();
    CHECK(closed == 2);
}
