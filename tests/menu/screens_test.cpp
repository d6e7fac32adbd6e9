#include "kit/backdrops.h"
#include "menu/help_popup.h"
#include "menu/settings_popup.h"
#include "menu/side_menu.h"
#include "model/model.h"
#include "services/identity.h"
#include "testing/game_app.h"
#include "testing/texts_fit.h"

namespace {
std::unique_ptr<Node> settings(GameApp& game, int tab)
{
    auto popup = settingsPopup(game.resources);
    popup->select(tab);
    return popup;
}

std::unique_ptr<Node> menu(GameApp& game, bool inGame)
{
    auto& identity = game.resources.identity;
    identity.email = "ann@home.example";
    identity.firstName = "Annabella-Sue";
    game.model.player.accountTypeId = AccountTypeId::NOLVAR;
    auto place = lobbyBackground(game.resources);
    auto& drawer = place->add<SideMenu>(game.resources);
    drawer.setInGame(inGame);
    drawer.setX(game.stage.stageSize().width - drawer.width());
    return place;
}

const struct {
    std::string name;
    std::unique_ptr<Node> (*make)(GameApp& game);
} SCENES[]{
    {"notifications", [](GameApp& game) { return settings(game, 0); }},
    {"sound", [](GameApp& game) { return settings(game, 1); }},
    {"vibration", [](GameApp& game) { return settings(game, 2); }},
    {"help", [](GameApp& game) -> std::unique_ptr<Node> { return Node::make<HelpPopup>(game.resources); }},
    {"lobby", [](GameApp& game) { return menu(game, false); }},
    {"game", [](GameApp& game) { return menu(game, true); }},
};
}

TEST_CASE("menu: each screen as it looks, with texts that fit in every language")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet}) {
        GameApp game(form);
        for (const auto& language : LANGUAGES) {
            CAPTURE(language);
            game.loadTexts(language);
            for (const auto& scene : SCENES) {
                CAPTURE(scene.name);
                auto& node = game.windows.add(scene.make(game));
                game.platform->pass(500);
                checkTextsFit(node);
                if (language == "en")
                    game.platform->picture().save("build/pictures/menu-" + std::string(scene.name)
                        + (form == FormFactor::Phone ? "-phone.png" : "-tablet.png"));
                node.remove();
            }
        }
    }
}
