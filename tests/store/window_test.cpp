#include "gallery.h"
#include "kit/windows.h"
#include "store/web_store.h"
#include "testing/texts_fit.h"

namespace {
// The store of a page.
struct StorePage : gallery::StoreApp {
    explicit StorePage(float width = 1024, int scale = 1)
        : StoreApp(Size{width * float(scale), 830 * float(scale)}, ScreenForm{FormFactor::Web, {width, 830}, scale})
        , name(std::to_string(int(width)) + "-x" + std::to_string(scale))
    {
        model.player.begin(AccountTypeId::FACEBOOK);
        model.player.setPlayerLevel(47);
        gallery::load(*this, preStoreFiles(resources, gallery::sale()));
    }
    Opened<WebStore> openWindow(const StoreContents& contents = gallery::contents())
    {
        const auto store = windows.open(Node::make<WebStore>(resources, contents));
        platform->pass(500);
        return store;
    }
    void save(const std::string& what)
    {
        const auto& language = texts.language();
        if (language == "en" || language == "de" || language == "zh")
            platform->picture().save("build/pictures/store-" + what + "-web-" + name + "-" + language + ".png");
    }
    void showAll()
    {
        auto store = openWindow();
        checkTextsFit(*store);
        save("window");
        person.press(texts.get("Store.PromoCodeButton"));
        platform->pass(500);
        checkTextsFit(windows);
        save("promocode");
        platform->back();
        store.close();
        const auto banner = popups.open(preStorePopup(resources, gallery::sale(), gallery::contents().prices));
        platform->pass(500);
        checkTextsFit(popups);
        save("banner");
        banner.close();
    }
    std::string name;
};
}

TEST_CASE("store: pictures of the page's, and all texts fit")
{
    for (const auto& [width, scale] : {std::pair{760.f, 1}, {1024.f, 1}, {1400.f, 2}}) {
        StorePage game(width, scale);
        for (const auto& language : LANGUAGES) {
            if (width != 1024 && language != "en")
                continue;
            INFO(game.name, " ", language);
            game.loadTexts(language);
            game.showAll();
        }
    }
}

TEST_CASE("store: tmp")
{
    StorePage game;
    for (int n : {0, 1, 2, 3, 5, 9}) {
        auto contents = gallery::contents();
        auto& items = contents.catalogue.items;
        const auto all = items;
        while (items.size() < 9)
            items.push_back(all[items.size() % 4]);
        items.resize(std::size_t(n));
        auto store = game.openWindow(contents);
        if (n == 9)
            game.drag({400, 550}, {400, 350}, 10);
        game.save("n" + std::to_string(n));
        if (n == 9)
            game.platform->release({400, 350});
        if (n == 5) {
            game.platform->moveTo({790, 260});
            game.platform->pass(200);
            game.save("hover");
            game.platform->press({790, 260});
            game.platform->pass(200);
            game.save("pressed");
            game.platform->release({790, 260});
        }
        store.close();
    }
}
