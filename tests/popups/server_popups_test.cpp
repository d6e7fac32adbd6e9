#include "popups/server_popups.h"
#include "testing/game_app.h"
#include "testing/logged.h"
#include "testing/texts_fit.h"

namespace {
Notification credits(std::string id)
{
    return {.id = std::move(id),
        .title = "Reward.Own.GameGiftTitle",
        .message = "Reward.Own.GameGiftMessage",
        .details = RewardNotification{.credits = 5'000'000, .gameId = 3}};
}
}

TEST_CASE("popups: promised credits are told of, since the login or as they come, and redeemed as the popup closes")
{
    GameApp game;
    auto& popups = game.popups;
    auto& notifications = game.model.notifications;
    notifications.add(credits("from the login"));
    {
        const ServerPopups stay(game.resources);
        notifications.add(credits("live"));
        notifications.replace({credits("from the login"), credits("live")}); // a reconnect: nothing is told of twice
    }
    notifications.add(credits("nobody is there"));
    game.frames(1);
    const auto* first = popups.shown();
    REQUIRE(first);
    CHECK(popups.waiting().size() == 1);

    game.platform->back();
    game.platform->back();
    game.frames(1);
    CHECK(popups.shown() == first); // until the server has answered
    const ExpectedLog lost("RedeemReward failed! ");
    game.services.healthMonitor.reset();
    game.frames(1);
    CHECK(popups.shown() != first);
    CHECK(popups.waiting().empty());
}

TEST_CASE("popups: all texts fit, in every language")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet, FormFactor::Web}) {
        GameApp game(form);
        for (const auto& language : LANGUAGES) {
            CAPTURE(language);
            game.loadTexts(language);
            const ServerPopups stay(game.resources);
            game.model.notifications.add(credits(language));
            game.frames(1);
            checkTextsFit(*game.popups.shown());
            if (language == "en")
                game.platform->picture().save("build/pictures/promo-credits-" + std::to_string(int(form)) + ".png");
            game.popups.shown()->remove();
            game.model.notifications.replace({});
        }
    }
}
