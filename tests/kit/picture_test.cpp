#include "gallery.h"

TEST_CASE("kit: pictures of each family with the game's art")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet})
        for (const auto& scene : gallery::SCENES) {
            GameApp game(form);
            scene.make(game);
            game.frames(2);
            CHECK(game.platform->picture().save(
                std::string("build/pictures/kit-") + scene.name + '-' + std::string(layoutName(form)) + ".png"));
        }
}
