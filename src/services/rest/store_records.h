#pragma once
#include "core/addresses.h"
#include "services/rest/account_records.h"
#include "services/rest/rest_client.h"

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
    std::string casinoSessionId; // the id of the session with the game server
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
    template <class T = StoreTheme> static constexpr auto fields()
    {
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
    template <class P = PromoCodeTheme> static constexpr auto fields()
    {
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
    bool operator==(const StoreItem&) const = default;
    template <class I = StoreItem> static constexpr auto fields()
    {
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
    template <class C = Catalogue> static constexpr auto fields()
    {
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
    std::optional<bool> sale;
    template <class M = SaleReply> static constexpr auto fields() { return std::tuple{field("sale", &M::sale)}; }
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
    template <class G = GiftCardRequest> static constexpr auto fields()
    {
        return std::tuple{
            field("country", &G::country), field("language", &G::language), field("casinoSessionId", &G::casinoSessionId)};
    }
};
struct GiftCardReply {
    std::string purchaseToken;
    std::int64_t count = 0; // credits in hundredths; 0: the service does not say how many
    template <class M = GiftCardReply> static constexpr auto fields()
    {
        return std::tuple{field("purchaseToken", &M::purchaseToken), field("count", &M::count)};
    }
};

// Tells of a purchase in the device's store. The credits come by the game server.
struct OrderReport {
    std::int64_t userId = 0;
    int paymentProvider = 0;
    std::string receipt, packageToken; // `packageToken` is the item's purchaseToken
    int accountTypeId = 0;
    int casinoId = 0; // the application
    std::optional<std::string> receiptSignature;
    std::string path() const
    {
        return "/storeService/v1/orders/" + std::to_string(userId) + "/" + std::to_string(paymentProvider);
    }
    template <class O = OrderReport> static constexpr auto fields()
    {
        return std::tuple{field("receipt", &O::receipt), field("packageToken", &O::packageToken),
            field("accountTypeId", &O::accountTypeId), field("casinoId", &O::casinoId),
            field("receiptSignature", &O::receiptSignature)};
    }
};
struct OrderReply {
    std::int64_t paymentId = 0;
    std::string paymentStatus; // "APPROVED" when all is well
    template <class M = OrderReply> static constexpr auto fields()
    {
        return std::tuple{field("paymentId", &M::paymentId), field("paymentStatus", &M::paymentStatus)};
    }
};

// The offer that opens before the store. Without items, no offer opens.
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
        template <class M = Item> static constexpr auto fields()
        {
            return std::tuple{field("position", &M::position), field("type", &M::type), field("content", &M::content)};
        }
    };
    struct Screen {
        std::string key, type;
        int templateID = 0;
        std::vector<Item> items;
        template <class M = Screen> static constexpr auto fields()
        {
            return std::tuple{
                field("key", &M::key), field("type", &M::type), field("templateID", &M::templateID), field("items", &M::items)};
        }
    };
    Screen screen;
    template <class M = Banner> static constexpr auto fields() { return std::tuple{field("screen", &M::screen)}; }
};

struct PromoCode {
    std::string promoCode;
    std::int64_t accountId = 0;
    int applicationId = 0;
    std::optional<WrappedId> casinoSessionId;
    std::string path() const { return "/promotionService/v1/redeemPromoCodes"; }
    template <class P = PromoCode> static constexpr auto fields()
    {
        return std::tuple{field("promoCode", &P::promoCode), field("accountId", &P::accountId),
            field("applicationId", &P::applicationId), field("casinoSessionId", &P::casinoSessionId, Written::WhenSet)};
    }
};
struct PromoCodeReply {
    std::optional<bool> isRedeemSuccessful;
    std::string message;
    template <class M = PromoCodeReply> static constexpr auto fields()
    {
        return std::tuple{field("isRedeemSuccessful", &M::isRedeemSuccessful), field("message", &M::message)};
    }
};
