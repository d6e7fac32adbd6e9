#pragma once
#include "core/secrets.h"
#include "services/rest/store_records.h"

// Records of the store that the game itself does not call. Each is the request and also its reply, unless the reply has a struct
// of its own.

// A way to pay, such as a card, that the store remembers for a player.
struct PaymentProfileResource {
    std::int64_t userId = 0;
    std::string provider;
    std::string memo, paymentProviderId, profileToken, cardMask, cardType, cardExp;
    std::string path() const { return "/storeService/v1/profiles/" + std::to_string(userId) + "/" + percentEncoded(provider); }
    template <class M = PaymentProfileResource> static constexpr auto fields()
    {
        return std::tuple{field("memo", &M::memo), field("paymentProviderId", &M::paymentProviderId),
            field("profileToken", &M::profileToken), field("cardMask", &M::cardMask), field("cardType", &M::cardType),
            field("cardExp", &M::cardExp)};
    }
};

// What one game offers.
struct DirectPurchaseGameResource {
    CatalogueQuestion store;
    std::string gameId;
    StoreTheme theme;
    PromoCodeTheme promoCodePopUp;
    StoreItem item;
    std::string path() const { return store.path() + "/games/" + percentEncoded(gameId); }
    QueryValues query() const { return store.query(); }
    template <class M = DirectPurchaseGameResource> static constexpr auto fields()
    {
        return std::tuple{field("theme", &M::theme), field("promoCodePopUp", &M::promoCodePopUp), field("item", &M::item)};
    }
};

// The smallest item that pays for a tournament.
struct MinTourneyEntryStoreItemRequest {
    CatalogueQuestion store;
    std::int64_t minimumAmount = 0;
    StoreItem items; // part of the record, but always sent empty: the answer is the response below
    std::string path() const { return "/storeService/v1/store/item/minimum/" + std::to_string(store.applicationId); }
    QueryValues query() const
    {
        auto values = store.query();
        values.emplace_back("minimumAmount", std::to_string(minimumAmount));
        return values;
    }
    template <class M = MinTourneyEntryStoreItemRequest> static constexpr auto fields()
    {
        return std::tuple{field("items", &M::items)};
    }
};
struct MinTourneyEntryStoreItemResponse {
    StoreItem item;
    template <class M = MinTourneyEntryStoreItemResponse> static constexpr auto fields()
    {
        return std::tuple{field("item", &M::item)};
    }
};

// A package in the store, which a secret token names. The token stands in the path, and paths are logged.
struct PackageResource {
    int applicationId = 0;
    std::int64_t userId = 0;
    std::string token;
    std::string title, description, currency;
    std::int64_t price = 0, count = 0;
    std::string path() const { return pathTo("/packages/"); }
    std::string pathTo(const char* kind) const
    {
        const auto segment = percentEncoded(token);
        hideFromLog(segment);
        return CatalogueQuestion{applicationId}.path() + kind + std::to_string(userId) + "/" + segment;
    }
    template <class M = PackageResource> static constexpr auto fields()
    {
        return std::tuple{field("title", &M::title), field("description", &M::description), field("price", &M::price),
            field("currency", &M::currency), field("count", &M::count)};
    }
};
struct GiftCardResource {
    PackageResource card; // also what is read as the reply
    std::optional<std::int64_t> amount;
    std::string currency;
    std::string path() const { return card.pathTo("/giftcard/"); }
    QueryValues query() const
    {
        return amount ? QueryValues{{"amount", std::to_string(*amount)}, {"currency", currency}} : QueryValues();
    }
};
