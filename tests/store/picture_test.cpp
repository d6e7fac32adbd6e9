#include "gallery.h"
#include "testing/texts_fit.h"

TEST_CASE("store: pictures, and all texts fit")
{
    const struct {
        FormFactor form;
        int artScale;
        const char* name;
    } devices[]{{FormFactor::Phone, 1, "phone"}, {FormFactor::Tablet, 1, "tablet"}, {FormFactor::Phone, 2, "phone-x2"}};
    for (const auto& device : devices) {
        CAPTURE(device.name);
        gallery::StoreApp game(device.form, "en", device.artScale);
        gallery::load(game, preStoreFiles(game.resources, gallery::sale()));
        for (const auto& language : LANGUAGES) {
            CAPTURE(language);
            game.loadTexts(language);
            const auto save = [&](const std::string& what) {
                if (language == "en" || language == "de" || language == "zh")
                    game.platform->picture().save("build/pictures/store-" + what + "-" + device.name + "-" + language + ".png");
            };
            auto& store = game.open();
            game.frames(1);
            checkTextsFit(store);
            save("drawer");

            game.person.press(game.texts.get("Store.PromoCodeButton"));
            game.platform->pass(500);
            checkTextsFit(game.windows);
            save("promocode");
            store.remove();

            const auto banner = game.popups.open(preStorePopup(game.resources, gallery::sale(), gallery::contents().prices));
            game.platform->pass(500);
            checkTextsFit(*banner);
            save("banner");
            banner.close();
        }
    }
}
