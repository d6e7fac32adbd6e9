#include "kit/backdrops.h"
#include "store/store_notices.h"
#include "store/text_keys.h"
#include "testing/game_app.h"
#include "testing/texts_fit.h"

TEST_CASE("store: all that a player reads about his purchase fits, in every language")
{
    using enum PurchaseStatus;
    const struct {
        std::string name;
        std::unique_ptr<Notice> (*make)(Resources&);
    } notices[]{
        {"thanks", [](Resources& resources) { return thanksNotice(resources, 12'000'000); }},
        {"thanks-unknown", [](Resources& resources) { return thanksNotice(resources, 0); }},
        {"refused", [](Resources& resources) { return refusedNotice(resources, "3f9a2c81d0b4"); }},
        {"failed", [](Resources& resources) { return purchaseNotice(resources, Failed, ""); }},
        {"unsettled", [](Resources& resources) { return purchaseNotice(resources, Unsettled, ""); }},
        {"unsettled-other", [](Resources& resources) { return purchaseNotice(resources, UnsettledOther, ""); }},
        {"unsettled-refused", [](Resources& resources) { return purchaseNotice(resources, UnsettledRefused, "3f9a2c81d0b4"); }},
        {"preparing", [](Resources& resources) { return waitNotice(resources, StoreMessage::PREPARING_TEXT); }},
        {"checking", [](Resources& resources) { return waitNotice(resources, StoreMessage::CHECKING_TEXT); }},
        {"unknown", [](Resources& resources) { return purchaseNotice(resources, Unknown, ""); }},
        {"earlier-failed", [](Resources& resources) { return purchaseNotice(resources, EarlierFailed, ""); }},
        {"unkept", [](Resources& resources) { return purchaseNotice(resources, Unkept, ""); }},
        {"initiated", [](Resources& resources) { return purchaseNotice(resources, Initiated, ""); }},
        {"promo-check", [](Resources& resources) { return waitNotice(resources, StoreMessage::PROMO_CHECK_TEXT); }},
        {"promo-unknown",
            [](Resources& resources) { return storeNotice(resources, StoreMessage::PROMO_TITLE, StoreMessage::PROMO_UNKNOWN); }},
    };
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet, FormFactor::Web}) {
        GameApp game(form);
        game.stage.insert(lobbyBackground(game.resources), 0);
        for (const auto& language : LANGUAGES) {
            game.loadTexts(language);
            for (const auto& kind : notices) {
                CAPTURE(language);
                CAPTURE(kind.name);
                const auto notice = game.popups.open(kind.make(game.resources));
                game.frames(1);
                checkTextsFit(*notice);
                if (language == "en" || language == "de" || language == "zh") {
                    game.platform->pass(200);
                    game.platform->picture().save("build/pictures/purchase-" + std::string(kind.name) + "-"
                        + std::string(layoutName(form)) + "-" + std::string(language) + ".png");
                }
                notice.close();
            }
        }
    }
}
