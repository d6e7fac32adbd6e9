#include "practice/web/store_services.h"
#include "messages/casino/events.h"
#include "practice/secrets.h"

namespace practice {
namespace {
const std::string GIFT_CARD = "giftCard";
constexpr auto INVALID_RECEIPT = "INVALID_RECIEPT"; // clients know this spelling

struct CoinPackage {
    std::string id, name, picture;
    double basePrice, price; // in dollars
    Long baseCredits, credits;
};
// The best package comes first, since a page shows it larger than the others. It is cheaper and has more credits, and the
// banner of the sale quotes it. Of the others, one has more credits, one is cheaper, and one is plain.
const std::vector<CoinPackage> PACKAGES{
    {"house", "Store.Own.PackageHouse", "package_4", 19.99, 14.99, 8'000'000, 12'000'000},
    {"highroller", "Store.Own.PackageHighRoller", "package_3", 9.99, 9.99, 3'500'000, 5'000'000},
    {"regular", "Store.Own.PackageRegular", "package_2", 4.99, 3.99, 1'500'000, 1'500'000},
    {"starter", "Store.Own.PackageStarter", "package_1", 1.99, 1.99, 500'000, 500'000},
};
constexpr std::size_t HIGH_ROLLER = 1; // its place among the packages; a gift card costs and brings as much

Json art(const std::string& name)
{
    return {{"value", name}};
}
}

StoreServices::StoreServices(Casino& casino, Notices& notices, const Campaign& campaign, BillingService& billing)
    : m_casino(casino)
    , m_notices(notices)
    , m_campaign(campaign)
    , m_billing(billing)
{
    casino.data.makeTable<Offer>();
    casino.data.run("CREATE INDEX IF NOT EXISTS offersOfUser ON offers (user, package)");
    casino.data.makeTable<Order>();
    casino.data.run("CREATE UNIQUE INDEX IF NOT EXISTS receipts ON orders (receipt)");
    casino.data.run("CREATE INDEX IF NOT EXISTS ordersOfUser ON orders (user)");
    casino.data.run("CREATE INDEX IF NOT EXISTS ordersOfOffer ON orders (token)");
}

// Returns the token by which an order names the offer. Each gift card has a token of its own.
std::string StoreServices::offer(Long user, const std::string& package, Long credits)
{
    if (package != GIFT_CARD)
        if (const auto known = m_casino.data.one<Offer>("user = ? AND package = ? AND credits = ?", user, package, credits))
            return known->token;
    const Offer offer{randomHex(), user, credits, package};
    m_casino.data.save(offer);
    return offer.token;
}

Json StoreServices::catalogue(const Call& call)
{
    const bool isDouble = m_campaign.bannerNow(m_casino.loop.clock()) == Campaign::Banner::Double;
    Json items = Json::array();
    auto packages = PACKAGES;
    if (m_campaign.hasUnknownItems) { // a test wants a price and a package that the devices' shop does not have
        packages[HIGH_ROLLER].basePrice = packages[HIGH_ROLLER].price = 10.99;
        packages.push_back({"penthouse", "Store.Own.PackageHouse", "package_4", 49.99, 49.99, 30'000'000, 30'000'000});
    }
    if (!m_campaign.hasPackages)
        packages.clear();
    for (const auto& package : packages) {
        const Long credits = isDouble ? 2 * package.baseCredits : package.credits;
        items.push_back({{"uuid", {{"value", package.id}}}, {"packageName", package.name},
            {"purchaseToken", offer(call.user, package.id, credits)}, {"platformProductID", "credits_" + package.id},
            {"itemType", "CREDITS"}, {"basePrice", package.basePrice}, {"price", package.price},
            {"priceSale", package.price < package.basePrice}, {"baseCount", package.baseCredits}, {"count", credits},
            {"countSale", credits > package.baseCredits}, {"currencyCode", "USD"}, {"packageImage", art(package.picture)},
            {"backgroundResource", art(items.empty() ? "package_lead" : "package_row")},
            {"calloutBanner", art(package.id == "house" ? "callout" : "")}, {"buyButtonResource", art("button_buy")}});
    }
    return {
        {"hasPurchased", m_casino.data.one<Order>("user = ?", call.user).has_value()},
        {"theme",
            {{"controlTheme", "control_theme"}, {"hasGiftCardButton", true}, {"hasPromoCodeButton", true},
                {"overlayResource", art(m_campaign.isSaleOn(m_casino.loop.clock()) ? "overlay" : "")},
                {"topBanner", art("top_banner")}, {"background", art("background")}, {"bottomBanner", art("bottom_banner")},
                {"giftCardButtonResource", art("button_giftcard")}, {"promoCodeButtonResource", art("button_promocode")}}},
        {"promoCodePopUp",
            {{"controlTheme", "control_theme"}, {"backgroundResource", art("promocode_window")},
                {"submitButtonResource", art("button_submit")}}},
        {"items", items},
    };
}

Json StoreServices::saleStatus(const Call&)
{
    return {{"sale", m_campaign.isSaleOn(m_casino.loop.clock())}};
}

Json StoreServices::giftCard(const Call& call)
{
    const Long credits = PACKAGES[HIGH_ROLLER].credits;
    return {{"purchaseToken", offer(call.user, GIFT_CARD, credits)}, {"count", credits}};
}

Json StoreServices::order(const Call& call)
{
    const auto receipt = call.text("receipt");
    const auto answer = [](const std::string& status, Long id) { return Json{{"paymentId", id}, {"paymentStatus", status}}; };
    const auto known = m_casino.data.one<Order>("receipt = ?", digest(receipt));
    if (known && known->user == call.user && !m_casino.settings.isLiteral)
        return answer("APPROVED", known->id);
    const auto sale = m_billing.saleOf(receipt, call.text("receiptSignature"));
    if (known || !sale)
        return answer(INVALID_RECEIPT, 0);
    if (!sale->isConsumed && sale->refundAt <= m_casino.now()) // the money has been given back
        return answer("CANCELLED", 0);
    const auto refuse = [&](const std::string& status) {
        m_billing.refundSoon(*sale);
        return answer(status, 0);
    };
    if (const auto status = m_casino.faults.nextPayment())
        return *status == "PENDING" ? answer(*status, 0) : refuse(*status);
    const auto offer = m_casino.data.one<Offer>("token = ? AND user = ?", call.text("packageToken"), call.user);
    if (!offer || sale->product != "credits_" + offer->package + PRODUCT_ENDING
        || (offer->package == GIFT_CARD && m_casino.data.one<Order>("token = ?", offer->token)))
        return refuse("INVALID_TOKEN");

    const auto last = m_casino.data.one<Order>("id = (SELECT max(id) FROM orders)");
    const Order order{last ? last->id + 1 : 1, call.user, digest(receipt), offer->token};
    m_casino.data.save(order);
    auto player = m_casino.player(call.user);
    player.earn(offer->credits);
    m_casino.data.save(player);
    m_casino.sessions.tellAll(call.user, balanceEvent(player));
    NoticeRow notice;
    notice.user = call.user;
    notice.type = Notices::Purchase;
    notice.credits = offer->credits;
    m_notices.give(std::move(notice));
    // Other services say "CREATED" of an order that they take, or only name the payment.
    return answer(!m_casino.settings.isLiteral ? "APPROVED" : order.id % 2 ? "CREATED" : "", order.id);
}

// Returns the announcement that comes before the store. Without items there is none.
Json StoreServices::banner(const Call&)
{
    const auto banner = m_campaign.bannerNow(m_casino.loop.clock());
    Json items = Json::array();
    if (banner != Campaign::Banner::None) {
        const std::string name = banner == Campaign::Banner::Double ? "Store.Own.Double" : "Store.Own.Sale";
        items.push_back({{"position", "background"}, {"type", "image"}, {"content", "prestore_banner"}});
        for (const auto& [position, text] :
            {std::pair{"field1", "Title"}, {"field2", "Text"}, {"field3", "Note"}, {"field4", "Tag"}})
            items.push_back({{"position", position}, {"type", "text"}, {"content", name + text}});
        items.push_back({{"position", "ok-button"}, {"type", "text"}, {"content", "Buttons.OK"}});
    }
    return {{"screen", {{"key", "OnStoreOpen"}, {"type", "popup"}, {"templateID", 1}, {"items", items}}}};
}
}
