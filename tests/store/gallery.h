#pragma once
#include "assets/asset_loader.h"
#include "store/mobile_store.h"
#include "store/pre_store_popup.h"
#include "store/store_art.h"
#include "testing/game_app.h"

// The store of the practice server, with a package of each kind, and its art.
namespace gallery {

inline StoreItem package(std::string name, int picture, double price, std::int64_t credits)
{
    StoreItem item;
    item.uuid.value = name;
    item.packageName = "Store.Own.Package" + std::move(name);
    item.platformProductID = "credits_" + item.uuid.value;
    item.currencyCode = "USD";
    item.basePrice = item.price = price;
    item.baseCount = item.count = credits;
    item.packageImage.value = "package_" + std::to_string(picture);
    item.backgroundResource.value = picture == 4 ? "package_lead" : "package_row";
    item.buyButtonResource.value = "button_buy";
    return item;
}

inline Catalogue catalogue()
{
    Catalogue catalogue;
    catalogue.theme = {.controlTheme = "control_theme",
        .hasGiftCardButton = true,
        .hasPromoCodeButton = true,
        .overlayResource = {"overlay"},
        .topBanner = {"top_banner"},
        .background = {"background"},
        .bottomBanner = {"bottom_banner"},
        .giftCardButtonResource = {"button_giftcard"},
        .promoCodeButtonResource = {"button_promocode"}};
    catalogue.promoCodePopUp = {"control_theme", {"promocode_window"}, {"button_submit"}};

    const auto starter = package("Starter", 1, 1.99, 500'000);
    auto regular = package("Regular", 2, 3.99, 1'500'000);
    regular.basePrice = 4.99;
    regular.priceSale = true;
    auto highRoller = package("HighRoller", 3, 9.99, 3'500'000);
    highRoller.count = 5'000'000;
    highRoller.countSale = true;
    auto house = package("House", 4, 14.99, 8'000'000);
    house.basePrice = 19.99;
    house.count = 12'000'000;
    house.priceSale = house.countSale = true;
    house.calloutBanner.value = "callout";
    catalogue.items = {house, highRoller, regular, starter};
    return catalogue;
}

inline StoreContents contents()
{
    return {catalogue(), {{"BASE_PRICE0", "$19.99"}, {"ACTUAL_PRICE0", "$14.99"}, {"PERCENT_OFF0", "25"}}};
}

struct StoreApp : GameApp {
    template <class... Args>
    explicit StoreApp(const Args&... args) // as for GameApp
        : GameApp(args...)
    {
        const auto all = catalogue();
        load({.images = StoreArt::files(resources, all)});
        load({.images = StoreArt::archivedFiles(resources, all)});
        texts.setFormat("VTCPromoBase", resources.skin.colour("PopupHighlight"));
        texts.setFormat("DefaultFormat", std::nullopt);
        model.player.begin(AccountTypeId::NOLVAR);
        model.player.setPlayerLevel(47);
    }
    MobileStore& open(const StoreContents& contents = gallery::contents())
    {
        return stage.insert(Node::make<MobileStore>(resources, contents), 0);
    }
};

inline Banner::Screen sale()
{
    Banner::Screen screen{.templateID = 1};
    for (const auto& [position, content] :
        {std::pair{"background", "prestore_banner"}, {"field1", "Store.Own.SaleTitle"}, {"field2", "Store.Own.SaleText"},
            {"field3", "Store.Own.SaleNote"}, {"field4", "Store.Own.SaleTag"}, {"ok-button", "Buttons.OK"}})
        screen.items.push_back({position, {}, content});
    return screen;
}
}
