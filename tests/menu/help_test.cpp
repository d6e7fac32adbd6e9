#include "menu/help_popup.h"
#include "menu/text_keys.h"
#include "model/model.h"
#include "testing/game_app.h"
#include "testing/logged.h"

TEST_CASE("menu: help writes to the support of this edition, with the player's id, which no log tells, as often as it is asked")
{
    GameApp game;
    game.model.player.userId = 5'000'000'000;
    game.windows.open(Node::make<HelpPopup>(game.resources));
    const LoggedLines log;
    const std::string mail = "mailto:support@kvb.example?subject=User%20ID%3A%205000000000";
    for (const auto key : {ContactUsMessage::EMAIL_TITLE, ContactUsMessage::EMAIL_TITLE, ContactUsMessage::ASK_TITLE}) {
        const auto tile = game.person.hold(game.texts.get(key));
        game.platform->release(tile);
        game.platform->tap(tile); // the second tap of two asks for nothing
    }
    CHECK(game.platform->device().opened == std::vector<std::string>{mail, mail, "http://friends.example/100000000000002"});
    CHECK(log.contain("Opening page: mailto:support@kvb.example"));
    CHECK_FALSE(log.contain("5000000000"));
    CHECK(game.person.sees("Version " + game.resources.app.version));
}
