#include "menu/card/player_card.h"
#include "menu/text_keys.h"
#include "services/identity.h"
#include "testing/game_app.h"
#include "testing/logged.h"
#include "testing/started_game.h"
#include "testing/texts_fit.h"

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
            reply.games.push_back({.gameId = id,
                .gameLevel = level,
                .credits = 84'210'55 / id,
                .biggestWin = 12'500'00 / id,
                .games = 3418,
                .doubleUpWins = 127});
    }
    GamePlayerData& game(int id) { return *model.catalogue.byId(id)->playerContext; }
    PlayerCard& open(const Screens::CardOwner& owner = {})
    {
        auto& card = *windows.open(Node::make<PlayerCard>(resources, owner));
        card.show(reply);
        CHECK(platform->waitFor([this] {
            return std::ranges::all_of(model.catalogue.games(), [this](const auto& game) {
                return game->type != GameType::VideoPoker || assets.findTexture(resources.artFiles.tableIcon(game->id).name);
            });
        }));
        frames(2);
        return card;
    }
    PlayerCardResponse reply;
};
}

TEST_CASE("menu: pictures of the player card, and all its texts fit")
{
    for (const auto& viewer : VIEWERS) {
        CardApp app(viewer.form, viewer.language, viewer.artScale);
        auto& card = app.open();
        app.person.press("45");
        app.platform->pass(300);
        checkTextsFit(card);
        viewer.save(app.platform->picture(), "card");
    }
}

TEST_CASE("menu: games stand on the card by their levels, then by what was won in them, and those never played come last")
{
    CardApp app;
    for (const int id : {1, 2, 3, 4, 5})
        app.game(id) = {.gameLevel = 5, .gameLevelThresholds = {0, 100}};
    app.model.catalogue.byId(7)->enabled = false;
    app.model.catalogue.byId(6)->casinoContext = GameCasinoData{.comingSoon = true};
    app.model.catalogue.byId(8)->casinoContext = GameCasinoData{.comingSoon = true};
    const std::vector<PlayerCardGame> records{{.gameId = 3, .gameLevel = 5, .credits = 900},
        {.gameId = 1, .gameLevel = 5, .credits = 100}, {.gameId = 2, .gameLevel = 7, .credits = 0},
        {.gameId = 7, .gameLevel = 9, .credits = 5}, {.gameId = 8, .gameLevel = std::numeric_limits<int>::min(), .credits = 5},
        {.gameId = 55, .gameLevel = 5, .credits = 5}};
    const auto order = [&](bool isOwn) {
        std::string ids;
        for (const auto& game : statisticsOf(app.model, records, isOwn).poker)
            ids += std::to_string(game.gameId);
        return ids;
    };
    CHECK(order(false) == "231845");
    CHECK(order(true) == "231845");
    app.game(3).isNew = true;
    CHECK(order(true) == "213845");
    CHECK(order(false) == "231845");
    app.game(3).isNew = false;
    app.game(1).gameExperience = 50; // further on the way to the next level
    CHECK(order(true) == "213845");
}

TEST_CASE("menu: a game's row opens in 200 ms, turns back from where it is, and shows nothing where the server said nothing")
{
    CardApp app;
    app.reply.games = {{.gameId = 8, .gameLevel = 45, .credits = 99}, {.gameId = 4, .gameLevel = 31, .credits = -12'30}};
    app.model.catalogue.byId(4)->playerContext.reset();
    app.open();
    CHECK(app.person.find("-$12.30"));
    CHECK_FALSE(firstOf<SlicedImage>(*app.person.find("31")->parent()->parent())); // how far the next level is, nobody knows
    const auto opened = [&, closed = app.person.find("31")->toStage({}).y] { // as the next row shows it
        return app.person.find("31")->toStage({}).y - closed;
    };
    const auto place = app.person.hold("45");
    app.platform->release(place);
    app.frames(6);
    const float half = opened();
    CHECK(half > 30);
    CHECK(half < 55);
    app.frames(8);
    CHECK(opened() == 85);
    CHECK(app.person.find("Double-up wins"));
    CHECK_FALSE(app.person.find("-1"));
    CHECK_FALSE(app.person.find("-$0.01"));

    app.platform->tap(place);
    app.frames(6);
    const float closing = opened();
    app.platform->tap(place);
    app.frames(1);
    CHECK(opened() > closing);
    CHECK(opened() < closing + 15);
    app.frames(7);
    CHECK(opened() == 85);
    app.platform->tap(place);
    app.frames(14);
    CHECK(opened() == 0);
    CHECK_FALSE(app.person.find("Double-up wins"));
}

TEST_CASE("menu: what is not known of a player is left out, and a guest's id goes nowhere")
{
    CardApp app;
    const auto level = app.texts.get(PlayerCardMessage::PLAYER_LEVEL);
    app.resources.identity.email.clear();
    app.model.player.externalId = "secret-device";
    const LoggedLines log;
    const PlayerCardResponse failed;
    const auto known = std::exchange(app.reply, failed);
    CHECK(allOf<GameRow>(app.open()).empty()); // or he would seem to have played none of the games
    CHECK(app.person.sees(level));
    CHECK(app.person.find("28"));
    CHECK_FALSE(app.person.find("ANN"));
    CHECK_FALSE(log.contain("secret-device"));
    CHECK(app.assets.textures("portrait_").empty());
    app.platform->back();

    app.reply = known;
    auto& card = app.open({.userId = std::int64_t{7} + (std::int64_t{1} << 32), .displayName = "Bob Lee"}); // not he himself
    CHECK(app.person.sees("BOB"));
    CHECK(app.person.find("12"));
    card.show(failed);
    CHECK_FALSE(app.person.sees(level));
}

TEST_CASE("menu: the side menu leads to the player's card, with both tabs; a friend's has his portrait")
{
    StartedGame game;
    game.comeIn();
    auto& services = game.services();
    game.platform->window().dispatch(MENU);
    game.press("PLAYER CARD");
    CHECK(game.until([&] { // the logos load when their rows are there already
        const auto logo = services.assets.findTexture(services.artFiles.tableIcon(1).name);
        return logo && std::ranges::any_of(allOf<Image>(services.stage), [&](Image* image) {
            return image->texture() && image->texture()->size == logo->size;
        });
    }));
    CHECK_FALSE(services.assets.findTexture("loadedGameIcon_102"));
    game.press("SLOTS");
    CHECK(game.until([&] { return services.assets.findTexture("loadedGameIcon_102") != nullptr; }));
    game.platform->pass(400); // the tab slides in
    game.platform->picture().save("build/pictures/card-slots.png");
    game.platform->back();
    game.platform->pass(400);
    CHECK_FALSE(game.person->find("SLOTS"));

    const ExpectedLog unknown("PlayerCard failed!");
    const LoggedLines log;
    services.screens.dispatch(Screens::PLAYER_CARD, {.userId = 55, .externalId = "bob/../1", .displayName = "Bob"});
    CHECK(game.until([&] { return services.assets.findTexture("portrait_bob/../1") && log.contain("PlayerCard failed!"); }));
    game.platform->pass(400);
    game.platform->picture().save("build/pictures/card-friend.png");
}
