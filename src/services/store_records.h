#pragma once
#include "core/addresses.h"
#include "services/account_records.h"
#include "services/rest_client.h"

// Records of the store, of its banner and of promo codes. Their members are named as they are sent.

// For whom the store is asked.
struct StoreCustomer {
    std::int64_t userId = 0;
    std::string platform, country, language, currency;
    int paymentProvider = 0;
    QueryValues query() const
    {
        return {{"userId", std::to_string(userId)}, {"platform", platform}, {"country", country}, {"language", language},
            {"currency", currency}, {"paymentProvider", std::to_string(paymentProvider)},
            {"clientAppId", std::to_string(AppInfo::CLIENT_ID)}};
    }
};

// What can be bought, and how the store looks. An art resource is named by its id.
struct CatalogueQuestion {
    int applicationId = 0;
    StoreCustomer customer;
    std::string casinoSessionId; // of the game server
    std::string path() const { return "/storeService/v1/store/" + std::to_string(applicationId); }
    QueryValues query() const
    {
        auto values = customer.query();
        values.emplace_back("casinoSessionId", casinoSessionId);
        return values;
    }
};
struct StoreTheme {
    std::string controlTheme;
    bool hasGiftCardButton = false, hasPromoCodeButton = false;
    WrappedId overlayResource, topBanner, background, bottomBanner, giftCardButtonResource, promoCodeButtonResource;
    static constexpr auto fields()
    {
        using T = StoreTheme;
        return std::tuple{field("controlTheme", &T::controlTheme), field("hasGiftCardButton", &T::hasGiftCardButton),
            field("hasPromoCodeButton", &T::hasPromoCodeButton), field("overlayResource", &T::overlayResource),
            field("topBanner", &T::topBanner), field("background", &T::background), field("bottomBanner", &T::bottomBanner),
            field("giftCardButtonResource", &T::giftCardButtonResource),
            field("promoCodeButtonResource", &T::promoCodeButtonResource)};
    }
};
struct PromoCodeTheme {
    std::string controlTheme;
    WrappedId backgroundResource, submitButtonResource;
    static constexpr auto fields()
    {
        using P = PromoCodeTheme;
        return std::tuple{field("controlTheme", &P::controlTheme), field("backgroundResource", &P::backgroundResource),
            field("submitButtonResource", &P::submitButtonResource)};
    }
};
struct StoreItem {
    WrappedId uuid;
    std::string packageName, purchaseToken, platformProductID, itemType, currencyCode;
    bool priceSale = false, countSale = false; // the base figure is shown struck through
    std::int64_t baseCount = 0, count = 0; // credits in hundredths
    double basePrice = 0, price = 0; // in units of the currency
    WrappedId packageImage, backgroundResource, calloutBanner, buyButtonResource;
    static constexpr auto fields()
    {
        using I = StoreItem;
        return std::tuple{field("uuid", &I::uuid), field("packageName", &I::packageName),
            field("purchaseToken", &I::purchaseToken), field("platformProductID", &I::platformProductID),
            field("itemType", &I::itemType), field("currencyCode", &I::currencyCode), field("priceSale", &I::priceSale),
            field("countSale", &I::countSale), field("baseCount", &I::baseCount), field("count", &I::count),
            field("basePrice", &I::basePrice), field("price", &I::price), field("packageImage", &I::packageImage),
            field("backgroundResource", &I::backgroundResource), field("calloutBanner", &I::calloutBanner),
            field("buyButtonResource", &I::buyButtonResource)};
    }
};
struct Catalogue {
    StoreTheme theme;
    PromoCodeTheme promoCodePopUp;
    std::vector<StoreItem> items;
    static constexpr auto fields()
    {
        using C = Catalogue;
        return std::tuple{field("theme", &C::theme), field("promoCodePopUp", &C::promoCodePopUp), field("items", &C::items)};
    }
};

struct SaleQuestion {
    int applicationId = 0;
    StoreCustomer customer;
    std::string path() const { return "/storeService/v1/store/" + std::to_string(applicationId) + "/saleStatus"; }
    QueryValues query() const { return customer.query(); }
};
struct SaleReply {
    bool sale = false;
    static constexpr auto fields() { return std::tuple{field("sale", &SaleReply::sale)}; }
};

// Asks for a token with which one gift card can be bought.
struct GiftCardRequest {
    int applicationId = 0;
    std::int64_t userId = 0;
    std::string country, language;
    WrappedId casinoSessionId;
    std::string path() const
    {
        return "/storeService/v1/store/" + std::to_string(applicationId) + "/giftcard/" + std::to_string(userId);
    }
    QueryValues query() const { return {{"clientAppId", std::to_string(AppInfo::CLIENT_ID)}}; }
    static constexpr auto fields()
    {
        using G = GiftCardRequest;
        return std::tuple{
            field("country", &G::country), field("language", &G::language), field("casinoSessionId", &G::casinoSessionId)};
    }
};
struct GiftCardReply {
    std::string purchaseToken;
    static constexpr auto fields() { return std::tuple{field("purchaseToken", &GiftCardReply::purchaseToken)}; }
};

// Tells of a purchase in the device's store. The credits come by the game server.
struct OrderReport {
    std::int64_t userId = 0;
    int paymentProvider = 0;
    std::string receipt, packageToken;
    int accountTypeId = 0;
    int casinoId = 0; // the application
    std::optional<std::string> receiptSignature;
    std::string path() const
    {
        return "/storeService/v1/orders/" + std::to_string(userId) + "/" + std::to_string(paymentProvider);
    }
    static constexpr auto fields()
    {
        using O = OrderReport;
        return std::tuple{field("receipt", &O::receipt), field("packageToken", &O::packageToken),
            field("accountTypeId", &O::accountTypeId), field("casinoId", &O::casinoId),
            field("receiptSignature", &O::receiptSignature)};
    }
};
struct OrderReply {
    std::int64_t paymentId = 0;
    std::string paymentStatus; // "APPROVED" when all is well
    static constexpr auto fields()
    {
        return std::tuple{field("paymentId", &OrderReply::paymentId), field("paymentStatus", &OrderReply::paymentStatus)};
    }
};

// The offer that opens before the store. Without items there is none.
struct BannerQuestion {
    std::string event; // "OnStoreOpen"
    int applicationId = 0;
    StoreCustomer customer;
    std::string casinoSessionId;
    std::string path() const
    {
        return "/contentService/v1/events/" + percentEncoded(event) + "/app/" + std::to_string(applicationId);
    }
    QueryValues query() const { return CatalogueQuestion{applicationId, customer, casinoSessionId}.query(); }
};
struct Banner {
    struct Item {
        std::string position, type, content;
        static constexpr auto fields()
        {
            return std::tuple{field("position", &Item::position), field("type", &Item::type), field("content", &Item::content)};
        }
    };
    struct Screen {
        std::string key, type;
        int templateID = 0;
        std::vector<Item> items;
        static constexpr auto fields()
        {
            return std::tuple{field("key", &Screen::key), field("type", &Screen::type), field("templateID", &Screen::templateID),
                field("items", &Screen::items)};
        }
    };
    Screen screen;
    static constexpr auto fields() { return std::tuple{field("screen", &Banner::screen)}; }
};

struct PromoCode {
    std::string promoCode;
    std::int64_t accountId = 0;
    int applicationId = 0;
    std::optional<WrappedId> casinoSessionId;
    std::string path() const { return "/promotionService/v1/redeemPromoCodes"; }
    static constexpr auto fields()
    {
        using P = PromoCode;
        return std::tuple{field("promoCode", &P::promoCode), field("accountId", &P::accountId),
            field("applicationId", &P::applicationId), field("casinoSessionId", &P::casinoSessionId, Written::WhenSet)};
    }
};
struct PromoCodeReply {
    bool isRedeemSuccessful = false;
    std::string message;
    static constexpr auto fields()
    {
        return std::tuple{
            field("isRedeemSuccessful", &PromoCodeReply::isRedeemSuccessful), field("message", &PromoCodeReply::message)};
    }
};
