#include "gallery.h"
#include "testing/texts_fit.h"

namespace {
struct StoreDevice {
    const char* name;
    Size screen;
    bool isTablet = false;
    bool isCommon = true; // else one language is enough
} const DEVICES[]{{"phone", {960, 640}}, {"tablet", {1024, 768}, true}, {"phone-x2", {1920, 1280}},
    {"long", {2340, 1080}, false, false}, {"low", {1600, 480}, false, false}, {"square", {2208, 1840}, false, false}};

struct Gallery : gallery::StoreApp {
    explicit Gallery(const StoreDevice& device)
        : StoreApp(device.screen, chooseForm(device.screen, device.isTablet ? FormFactor::Tablet : FormFactor::Phone))
        , name(device.name)
    {
    }
    void save(const std::string& what)
    {
        const auto& language = texts.language();
        if (language == "en" || language == "de" || language == "zh")
            platform->picture().save("build/pictures/store-" + what + "-" + name + "-" + language + ".png");
    }
    void press(const Label& text, const std::string& picture)
    {
        const auto bounds = text.bounds(stage);
        const auto place = inWindow(stage, {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
        platform->press(place);
        frames(1);
        save(picture);
        platform->release(place);
    }
    void showAll()
    {
        auto& store = open();
        frames(1);
        checkTextsFit(store);
        save("drawer");
        press(*person.find("$15,000"), "row-pressed");
        press(*person.find(texts.get("Store.PromoCodeButton")), "button-pressed");
        platform->pass(500);
        checkTextsFit(windows);
        save("promocode");
        store.remove();

        const auto banner = popups.open(preStorePopup(resources, gallery::sale(), gallery::contents().prices));
        platform->pass(500);
        save("banner");
        banner.close();
    }
    std::string name;
};
}

TEST_CASE("store: pictures, and all texts fit")
{
    for (const auto& device : DEVICES) {
        Gallery game(device);
        game.load({.images = preStoreFiles(game.resources, gallery::sale())});
        for (const auto& language : LANGUAGES) {
            if (!device.isCommon && language != "en")
                continue;
            INFO(device.name, " ", language);
            game.loadTexts(language);
            game.showAll();
        }
    }
}
