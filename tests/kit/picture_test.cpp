#include "gallery.h"
#include "testing/texts_fit.h"

TEST_CASE("kit: pictures of each family with the game's art")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet, FormFactor::Web}) {
        GameApp game(form);
        for (const auto& scene : gallery::SCENES) {
            auto& place = game.windows.add<Node>();
            scene.make(game, place);
            game.frames(2);
            CHECK(game.platform->picture().save(
                std::string("build/pictures/kit-") + scene.name + '-' + std::string(layoutName(form)) + ".png"));
            place.remove();
        }
    }
}

TEST_CASE("kit: long texts stay inside their boxes in every language")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet, FormFactor::Web}) {
        GameApp game(form);
        for (const auto& language : LANGUAGES) {
            CAPTURE(language);
            game.loadTexts(language);
            for (const auto& scene : gallery::SCENES) {
                auto& place = game.windows.add<Node>();
                scene.make(game, place);
                game.stage.validate();
                checkTextsFit(place);
                place.remove();
            }
        }
    }
}
