#include "menu/card/player_card.h"
#include "services/identity.h"
#include "testing/game_app.h"
#include "testing/texts_fit.h"
#include <fstream>
#include <sstream>

namespace {
// Somebody who has played most games, and looks at his card.
struct CardApp : GameApp {
    explicit CardApp(FormFactor form = FormFactor::Phone, const std::string& language = "en", int artScale = 1)
        : GameApp(form, language, artScale)
    {
        const int levels[]{0, 4, 0, 14, 31, 9, 4, 12, 45};
        for (int id = 1; id <= 8; ++id)
            add(id, GameType::VideoPoker, levels[id]);
        add(101, GameType::Slots, 3);
        add(102, GameType::Slots, 0);
        model.player.begin(AccountTypeId::NOLVAR);
        model.player.userId = 7;
        model.player.setPlayerLevel(28);
        model.player.setPlayerExperience(60);
        model.player.playerLevelThresholds = {0, 100};
        resources.identity.email = "ann@example.com";
        resources.identity.firstName = "Ann";
        resources.config.current().baseUrl = "build/remote/";
        const auto& files = resources.artFiles;
        for (int id = 1; id <= 8; ++id)
            addPicture(files.tableIcon(id), files.remoteFolder() + files.tableIcon(id) + ".png");
        for (const int id : {101, 102})
            addPicture(files.slotsLogo(id).name, files.slotsLogo(id).url);
        reply.isSuccess = true;
        reply.playerLevel = 12;
    }
    void add(int id, GameType type, int level)
    {
        GamePlayerData data;
        data.gameLevel = level;
        data.gameExperience = 10 * id % 100;
        data.gameLevelThresholds = {0, 100};
        data.isNew = level == 0;
        model.catalogue.add({.id = id, .type = type, .playerContext = data});
        if (level > 0)
            reply.games.push_back({.gameId = id, .gameLevel = level, .credits = 84'210'55 / id, .biggestWin = 12'500'00 / id, .games = 3418, .doubleUpWins = 127});
    }
    void addPicture(const std::string& name, const std::string& file)
    {
        std::stringstream bytes;
        bytes << std::ifstream(file, std::ios::binary).rdbuf();
        assets.add(name, AssetSource::decoder(file, AssetKind::ByName, bytes.str()).value());
    }
    PlayerCard& open(const Screens::CardOwner& owner = {})
    {
        auto& card = *windows.open(Node::make<PlayerCard>(resources, owner));
        card.show(reply);
        frames(2);
        return card;
    }
    PlayerCardResponse reply;
};
}

TEST_CASE("menu: pictures of the player card, and all its texts fit")
{
    const struct {
        FormFactor form;
        std::string language;
        int scale;
    } cases[]{{FormFactor::Phone, "en", 1}, {FormFactor::Tablet, "en", 1}, {FormFactor::Phone, "en", 2},
        {FormFactor::Phone, "de", 1}, {FormFactor::Tablet, "tr", 1}, {FormFactor::Phone, "zh", 1}};
    for (const auto& [form, language, scale] : cases) {
        CardApp app(form, language, scale);
        auto& card = app.open();
        app.person.press("45");
        app.platform->pass(300);
        checkTextsFit(card);
        const auto name = "build/pictures/card-" + std::string(layoutName(form)) + "-x" + std::to_string(scale) + "-" + language;
        app.platform->picture().save(name + ".png");
    }
}
