#include "gallery.h"
#include "testing/logged.h"
#include "testing/texts_fit.h"

namespace {
constexpr int RETURN = 13;

std::vector<StoreItem> twice(const std::vector<StoreItem>& items)
{
    auto all = items;
    all.insert(all.end(), items.begin(), items.end());
    return all;
}

struct Drawer : gallery::StoreApp {
    MobileStore& store = open();
    std::string told;

    Drawer()
    {
        store.on(StoreView::PACKAGE, stage.lifetime(), [this](const StoreItem& item) { told += item.uuid.value + " "; });
        store.on(StoreView::PROMO_CODE, stage.lifetime(), [this](const std::string& code) { told += "'" + code + "' "; });
    }
    void openPromoPopup()
    {
        person.press("Promo code");
        REQUIRE(person.sees("Submit"));
    }
    Point field() const { return {480, 360}; }
};
}

TEST_CASE_FIXTURE(Drawer, "store: a tap anywhere on a package tells of it, and a finger that scrolls does not")
{
    person.press("Regular");
    platform->tap({100, 180}); // the picture of the first
    person.press("$1.99");
    person.press("Gift card");
    CHECK(told == "Regular House Starter giftCard ");
    told.clear();

    auto items = twice(gallery::catalogue().items);
    store.showPackages(items);
    frames(1);
    flick({300, 500}, {300, 200}, 10);
    platform->picture().save("build/pictures/store-scrolled.png");
    platform->pass(3000);
    CHECK(told.empty());
}

TEST_CASE_FIXTURE(Drawer, "store: long names and large amounts stay in their places")
{
    auto items = gallery::catalogue().items;
    for (auto& item : items) {
        item.packageName = "A package whose name nobody has ever read to its end";
        item.baseCount *= 100'000;
        item.count *= 100'000;
        item.basePrice = 1'234'567.5;
        item.price = 1'200'000.25;
        item.calloutBanner.value = &item == &items[0] ? "" : "callout";
    }
    store.showPackages(items);
    frames(1);
    checkTextsFit(store);
    platform->picture().save("build/pictures/store-long.png");
    for (const auto& price : {"$1,200,000.25", "USD"}) {
        const auto place = person.find(price)->bounds(stage);
        CHECK(place.x > 500);
        CHECK(place.right() <= 661);
    }
}

TEST_CASE_FIXTURE(Drawer, "store: renewed packages stay where they were scrolled to, at their new prices")
{
    auto items = twice(gallery::catalogue().items);
    items.back().packageName = "Last";
    store.showPackages(items);
    frames(1);
    flick({300, 500}, {300, 200}, 10);
    platform->pass(3000);
    REQUIRE(person.sees("Last"));
    const auto place = person.find("Last")->bounds(stage);

    items.back().price = 17;
    store.showPackages(items);
    CHECK(person.sees("$17"));
    CHECK(person.find("Last")->bounds(stage) == place);
    items.resize(1);
    store.showPackages(items);
    person.press("The house");
    CHECK(told == "House ");
}

TEST_CASE_FIXTURE(Drawer, "store: a promo code is told as it was typed, and none without one")
{
    openPromoPopup();
    person.press("Submit");
    CHECK(told.empty());
    platform->tap(field());
    platform->type(" kivo 24 ");
    person.press("Submit");
    CHECK(told == "' kivo 24 ' ");
    CHECK(!person.sees("Submit"));

    told.clear();
    openPromoPopup(); // where he can write at once
    platform->type("A");
    platform->key(RETURN);
    CHECK(told == "'A' ");

    told.clear();
    openPromoPopup();
    platform->back(); // closes the keyboard
    platform->pass(400);
    platform->back();
    CHECK(!person.sees("Submit"));
    openPromoPopup();
    store.remove(); // what he asked for goes with it
    CHECK(!person.sees("Submit"));
    CHECK(told.empty());
}

TEST_CASE_FIXTURE(gallery::StoreApp, "store: a drawer needs its theme and its background, and does without all else")
{
    auto contents = gallery::contents();
    auto& [theme, promo, items] = contents.catalogue;
    theme.topBanner = theme.bottomBanner = theme.overlayResource = theme.promoCodeButtonResource = {"missing"};
    promo = {};
    for (auto& item : items)
        item.backgroundResource = item.packageImage = item.calloutBanner = {"missing"};
    auto& store = open(contents);
    CHECK(person.sees("$80,000"));
    platform->picture().save("build/pictures/store-bare.png");
    person.press("Promo code");
    CHECK(person.sees("Submit"));
    platform->picture().save("build/pictures/store-bare-promocode.png");
    store.remove();

    contents = gallery::contents();
    theme.controlTheme = "missing";
    CHECK_FALSE(StoreView::hasArt(resources, contents.catalogue));
    contents = gallery::contents();
    theme.background = {"missing"};
    CHECK_FALSE(StoreView::hasArt(resources, contents.catalogue));
}

TEST_CASE_FIXTURE(gallery::StoreApp, "store: the announcement can always be closed")
{
    auto screen = gallery::sale();
    load({.images = preStoreFiles(resources, screen)});
    screen.items.resize(1); // the picture alone
    popups.open(preStorePopup(resources, screen, {}));
    person.press("OK");
    CHECK(!person.sees("OK"));
    popups.open(preStorePopup(resources, screen, {}));
    REQUIRE(person.sees("OK"));
    platform->back();
    CHECK(!person.sees("OK"));

    const ExpectedLog noPicture("Failed to load background: missing"), noTemplate("Store popup template not found: 2");
    screen.items[0].content = "missing";
    CHECK(!preStorePopup(resources, screen, {}));
    screen.templateID = 2;
    CHECK(!preStorePopup(resources, screen, {}));
}
