#include "core/text_keys.h"
#include "shell/main_screen.h"
#include "testing/game_app.h"

namespace {
const Label* findLabel(const Node& node, const std::string& text)
{
    if (!node.isVisible())
        return nullptr;
    const auto* label = dynamic_cast<const Label*>(&node);
    if (label && label->text() == text)
        return label;
    for (const auto& child : node.children())
        if (const auto* found = findLabel(*child, text))
            return found;
    return nullptr;
}

// The main screen, without a server behind it.
struct Main {
    explicit Main(FormFactor form = FormFactor::Phone)
        : game(form)
    {
        game.model.player.begin(AccountTypeId::NOLVAR);
        game.model.player.setCredits(128'450'000);
        game.stage.insert(Node::make<MainScreen>(game.services, login), 0);
        game.frames(1);
    }
    bool sees(const std::string& text) const { return findLabel(game.stage, text); }
    void tap(const Node& node)
    {
        const auto bounds = node.bounds(game.stage);
        game.platform->tap({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
    }
    void pass() { game.platform->pass(400); } // longer than a drawer moves

    GameApp game;
    Login login{game.services};
};
}

TEST_CASE("shell: the side menu opens by its button and key, and closes by them, by Back and by a tap beside it")
{
    Main main;
    auto& platform = *main.game.platform;
    const auto isOpen = [&] {
        main.pass();
        return main.sees("PLAYING AS GUEST");
    };
    const Point button{930, 30}, beside{100, 300};
    CHECK_FALSE(isOpen());
    platform.tap(button);
    CHECK(isOpen());
    platform.back();
    CHECK_FALSE(isOpen());
    for (const bool open : {true, false}) {
        platform.window().dispatch(MENU);
        CHECK(isOpen() == open);
    }
    platform.tap(button);
    REQUIRE(isOpen());
    platform.tap(beside);
    CHECK_FALSE(isOpen());

    main.game.windows.add<Node>(); // such as a login
    platform.window().dispatch(MENU);
    CHECK_FALSE(isOpen());
}

TEST_CASE("shell: who logs out from the side menu may choose another account")
{
    Main main;
    main.game.platform->window().dispatch(MENU);
    main.pass();
    main.tap(*findLabel(main.game.stage, main.game.texts.get(MenuMessage::LOG_OUT)));
    main.pass();
    CHECK_FALSE(main.sees("PLAYING AS GUEST"));
    CHECK_FALSE(main.game.windows.children().empty());
}

TEST_CASE("shell: Back in the lobby asks first, and ends the app only after a yes")
{
    Main main;
    auto& platform = *main.game.platform;
    const auto& texts = main.game.texts;
    platform.back();
    main.pass();
    REQUIRE(main.sees(texts.get(LobbyMessage::CLOSE_CONFIRM_TITLE)));
    platform.back(); // means no
    main.pass();
    CHECK(main.game.popups.isEmpty());
    {
        const auto counting = main.game.popups.hold();
        platform.back();
        platform.back();
    }
    main.pass();
    CHECK(main.game.popups.isEmpty());
    CHECK_FALSE(platform.hasEnded());
    platform.back();
    main.pass();
    main.tap(*findLabel(main.game.stage, texts.get(LobbyMessage::CLOSE_CONFIRM_BTN_YES)));
    CHECK(platform.hasEnded());
}

TEST_CASE("shell: pictures of the side menu")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet}) {
        Main main(form);
        main.game.platform->window().dispatch(MENU);
        main.pass();
        CHECK(main.sees("KIVOBAY SLOTS"));
        main.game.platform->picture().save(
            form == FormFactor::Phone ? "build/pictures/menu-phone.png" : "build/pictures/menu-tablet.png");
    }
}
