#include "gallery.h"
#include "kit/backdrops.h"
#include "kit/screens.h"
#include "testing/texts_fit.h"

TEST_CASE("popups: all texts fit, in every language")
{
    const struct {
        FormFactor form;
        int artScale;
        const char* name;
    } devices[]{{FormFactor::Phone, 1, "phone"}, {FormFactor::Tablet, 1, "tablet"}, {FormFactor::Phone, 2, "phone-x2"},
        {FormFactor::Web, 1, "web"}};
    for (const auto& device : devices) {
        CAPTURE(device.name);
        GameApp game(device.form, "en", device.artScale);
        game.stage.insert(lobbyBackground(game.resources), 0);
        game.resources.screens.on(Screens::STORE, game.stage.lifetime(), [] {});
        game.loadImages({game.resources.artFiles.themePicture(2)});
        for (const auto& language : LANGUAGES) {
            const bool hasPicture = language == "en" || language == "de" || language == "zh";
            if (!hasPicture && device.artScale > 1) // larger art changes no text
                continue;
            CAPTURE(language);
            game.loadTexts(language);
            for (const auto& kind : gallery::POPUPS) {
                CAPTURE(kind.name);
                const auto popup = game.popups.open(kind.make(game.resources));
                game.frames(1);
                checkTextsFit(*popup);
                if (hasPicture)
                    game.platform->picture().save(
                        std::string("build/pictures/popup-") + kind.name + "-" + device.name + "-" + language + ".png");
                popup.close();
            }
        }
    }
}
