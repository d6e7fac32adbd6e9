#include "gallery.h"
#include "kit/backdrops.h"
#include "testing/logged.h"
#include "testing/texts_fit.h"

namespace {
// Checks that pictures lie on whole pixels, unless they are drawn in another size than their own. Between pixels they are
// blurred.
void checkPicturesSharp(const Node& node)
{
    const auto* image = dynamic_cast<const Image*>(&node);
    if (const auto place = node.matrixTo(*node.stage()); image && image->texture() && place.a == 1 && place.d == 1) {
        CAPTURE(image->texture()->size.width);
        CHECK(place.x == std::round(place.x));
        CHECK(place.y == std::round(place.y));
    }
    for (const auto& child : node.children())
        checkPicturesSharp(*child);
}
}

TEST_CASE("popups: who reaches a level before its art has come can read of it")
{
    const ExpectedLog missing("WARN ");
    for (const auto form : {FormFactor::Phone, FormFactor::Web}) {
        GameApp game(form);
        for (const auto& atlas : game.resources.artFiles.packagedAtlases())
            if (atlas.name.find("_4-") != std::string::npos)
                game.assets.removeAtlas(atlas.name);
        for (const auto& kind : gallery::POPUPS)
            if (std::string_view(kind.name).find("level") != std::string_view::npos) {
                CAPTURE(kind.name);
                const auto popup = game.popups.open(kind.make(game.resources));
                game.frames(1);
                checkTextsFit(*popup);
                popup.close();
            }
    }
}

TEST_CASE("popups: all texts fit, in every language")
{
    const struct {
        FormFactor form;
        int artScale;
        std::string name;
    } devices[]{{FormFactor::Phone, 1, "phone"}, {FormFactor::Tablet, 1, "tablet"}, {FormFactor::Phone, 2, "phone-x2"},
        {FormFactor::Web, 1, "web"}};
    for (const auto& device : devices) {
        CAPTURE(device.name);
        GameApp game(device.form, "en", device.artScale);
        game.stage.insert(lobbyBackground(game.resources), 0);
        game.load({.images = {game.resources.artFiles.themePicture(2)}});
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
                if (device.artScale == 1)
                    checkPicturesSharp(*popup);
                if (hasPicture) {
                    game.platform->pass(200); // until it has appeared
                    game.platform->picture().save(
                        std::string("build/pictures/popup-") + kind.name + "-" + device.name + "-" + language + ".png");
                }
                popup.close();
            }
        }
    }
}
