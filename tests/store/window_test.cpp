#include "core/numbers.h"
#include "gallery.h"
#include "kit/windows.h"
#include "shell/page_stage.h"
#include "store/text_keys.h"
#include "store/web_store.h"
#include "store/web_store_item.h"
#include "testing/logged.h"
#include "testing/started_game.h"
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
        load({.images = preStoreFiles(resources, gallery::sale())});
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
    PageStage pageStage{resources, *platform->hostPage()}; // as wide as the page
};

struct OpenStore : StorePage {
    Opened<WebStore> store = openWindow();
    std::string told;

    OpenStore()
    {
        store->on(StoreView::PACKAGE, stage.lifetime(), [this](const StoreItem& item) { told += item.uuid.value + " "; });
        store->on(StoreView::PROMO_CODE, stage.lifetime(), [this](const std::string& code) { told += "'" + code + "' "; });
    }
    std::vector<WebStoreItem*> rows() const { return allOf<WebStoreItem>(*store); }
};

// A member of the social network on its page.
struct PageBuyer : StartedGame {
    PageBuyer()
        : StartedGame({.width = 1024, .height = 830, .arguments = {"--hosted"}})
    {
        start();
        REQUIRE(shows("MARIA"));
        platform->pass(1000);
    }
    std::int64_t credits() { return services().link.model.player.credits(); }
};
}

TEST_CASE("store: pictures of the page's, and all texts fit")
{
    for (const auto& [width, scale] : {std::pair{1024.f, 1}, {760.f, 1}, {760.f, 2}, {1400.f, 1}, {1400.f, 2}}) {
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

TEST_CASE_FIXTURE(OpenStore, "store: in a page only the buttons react")
{
    for (const Point place : {Point{240, 260}, {690, 280}, {600, 360}, {512, 80}, {60, 400}}) // rows, frame, beside it
        platform->tap(place);
    CHECK(told.empty());
    for (const auto* row : rows()) {
        platform->tap(middleOf(*buttonsOf(*row)[0]));
        platform->tap(middleOf(*buttonsOf(*row)[0]));
    }
    person.press("Gift card");
    CHECK(told == "House House HighRoller HighRoller Regular Regular Starter Starter giftCard ");
    told.clear();

    person.press("Promo code");
    platform->pass(400);
    platform->type("kivo 24");
    person.press("Submit");
    CHECK(told == "'kivo 24' ");

    platform->resize(1400, 830);
    frames(2);
    CHECK(rows()[0]->toStage({0, 0}).x == (1400 - 730) / 2 + 15);
    platform->tap({335 + 710, 75}); // the cross
    CHECK_FALSE(store);
    store = openWindow();
    platform->back();
    CHECK_FALSE(store);
}

TEST_CASE("store: in a page the texts of buttons may name prices, and a long one does not stretch its button")
{
    StorePage game;
    for (const auto key : {StoreMessage::BUTTON_PROMOCODE, StoreMessage::BUTTON_GIFTCARD, StoreMessage::BUTTON_BUY})
        game.texts.set(key, "-{PERCENT_OFF0}% " + std::string(key.substr(6, 3)));
    const auto store = game.openWindow();
    for (const std::string text : {"-25% Pro", "-25% Gif", "-25% Buy"})
        CHECK(game.person.sees(text));
    game.texts.set(StoreMessage::BUTTON_GIFTCARD, "For somebody whom you would like to surprise");
    game.openWindow();
    const auto width = [&game](std::string_view text) { return game.person.find(text)->parent()->width(); };
    CHECK(width("surprise") == width("Pro"));
}

TEST_CASE_FIXTURE(OpenStore, "store: in a page few packages stand in the middle below the banner, and many can be scrolled")
{
    const auto all = gallery::catalogue().items;
    for (const auto& [size, first] : {std::pair{1, 352}, {2, 303}, {3, 254}, {4, 205}, {9, 205}}) {
        const int count = size;
        CAPTURE(count);
        std::vector<StoreItem> items;
        for (int i = 0; i < count; ++i)
            items.push_back(all[std::size_t(std::min(i, 3))]);
        items.back().price = 17;
        store->showPackages(items);
        frames(2);
        CHECK(rows()[0]->toStage({0, 0}).y == first);
        CHECK(bool(person.find("$17")) == (count < 9));
    }
    flick({600, 550}, {600, 200}, 10);
    platform->pass(3000);
    CHECK(person.find("$17"));
}

TEST_CASE_FIXTURE(OpenStore, "store: in a page a callout keeps clear of the price, and the credits of both")
{
    constexpr float Middle = 347, Gap = 10;
    const struct {
        bool countSale, priceSale;
        double price;
        std::int64_t credits;
        bool inMiddle;
    } cases[]{{false, false, 4, 8'000'000, true}, {false, true, 4, 8'000'000'000'000, true},
        {false, true, 1'234'567.5, 8'000'000, false}, {true, false, 14.99, 8'000'000, false},
        {true, true, 1'234'567.5, 8'000'000'000, false}};
    for (const auto& c : cases) {
        const auto [price, credits] = std::pair(c.price, c.credits);
        CAPTURE(c.price);
        CAPTURE(c.credits);
        auto item = gallery::catalogue().items[0];
        item.countSale = c.countSale;
        item.priceSale = c.priceSale;
        item.price = price;
        item.basePrice = 2 * price;
        item.baseCount = credits;
        item.count = 2 * credits;
        store->showPackages({item});
        frames(1);
        checkTextsFit(*store);
        const auto& row = *rows()[0];
        const auto place = [&](const std::string& text) { return person.find(text)->bounds(row); };
        const auto callout = person.find("BEST VALUE")->parent()->parent()->bounds(row);
        const float priceLeft = std::min(place(priceText(price)).x, c.priceSale ? place(priceText(2 * price) + " USD").x : 999);
        if (c.inMiddle)
            CHECK(callout.x == Middle);
        else
            CHECK(callout.right() == priceLeft - Gap);
        CHECK(callout.right() <= priceLeft - Gap);
        CHECK(place(moneyText(credits)).right() <= callout.x - Gap + 1);
        if (c.countSale)
            CHECK(place(moneyText(2 * credits)).right() < place(moneyText(credits)).x);
    }
}

TEST_CASE("store: in a page, too, credits come once, and all that is told is seen above the store")
{
    const ExpectedLog cancelled("Cancelled purchase");
    PageBuyer visitor;
    const auto before = visitor.credits();
    visitor.press("BUY");
    REQUIRE(visitor.shows("$9.99")); // as the shop says
    visitor.press("Promo code");
    visitor.platform->pass(400);
    visitor.platform->type("nonsense");
    const ExpectedLog refusal("[StoreManager] Promo code refused");
    visitor.press("Submit");
    REQUIRE(visitor.shows("you’ve used it before."));
    visitor.press("OK");
    for (const std::string answer : {"Cancel", "Buy"}) {
        const auto button = visitor.person->hold("BUY"); // the last one's
        visitor.platform->release(button);
        visitor.platform->tap(button);
        visitor.press(answer);
        visitor.platform->pass(400);
    }
    REQUIRE(visitor.shows("Thank you"));
    CHECK_FALSE(visitor.person->sees("$9.99"));
    visitor.platform->pass(2000);
    CHECK(visitor.credits() == before + 500'000);
}

TEST_CASE("store: in a page, too, it stays closed without its theme, and opens as soon as that comes")
{
    PageBuyer visitor;
    const ExpectedLog warnings("WARN ");
    const auto usual = std::exchange(AssetSource::decoder, [](std::string_view url, AssetKind kind, Bytes bytes) {
        return url.find("control_theme") == url.npos ? decode(url, kind, std::move(bytes)) : Failure{"cut off"};
    });
    visitor.press("BUY");
    CHECK(visitor.shows("The store is closed"));
    AssetSource::decoder = usual;
    visitor.press("OK");
    visitor.press("BUY");
    CHECK(visitor.shows("$14.99"));
}
