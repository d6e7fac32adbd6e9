#include "practice/web/billing_service.h"
#include "practice/secrets.h"

namespace practice {
namespace {
constexpr Long REFUND_AFTER = 600'000; // ms
// In dollars
const std::map<std::string, double> PRICES{
    {"credits_startervpkvb", 1.99},
    {"credits_regularvpkvb", 3.99},
    {"credits_highrollervpkvb", 9.99},
    {"credits_housevpkvb", 14.99},
    {"credits_giftCardvpkvb", 9.99},
};

std::string buyerOf(const Call& call)
{
    const auto buyer = call.text("buyer");
    if (buyer.size() < 32)
        throw CallFailure{400, "A buyer is known by a secret of at least 32 letters."};
    return digest(buyer);
}
}

BillingService::BillingService(Casino& casino)
    : m_casino(casino)
{
    casino.data.makeTable<Sale>();
}

Long BillingService::refundedUntil() const
{
    return m_casino.now() - REFUND_AFTER;
}

Json BillingService::products(const Call& call)
{
    Json known = Json::array();
    for (const auto& id : call.body.value("products", Json::array()))
        if (const auto price = PRICES.find(id.get<std::string>()); price != PRICES.end())
            known.push_back({{"id", price->first}, {"price", price->second}});
    return {{"products", known}};
}

Json BillingService::withReceipt(const Sale& sale) const
{
    Json purchase{{"product", sale.product}, {"purchaseRequest", sale.purchaseRequest}, {"orderNumber", sale.orderNumber}};
    const auto receipt = purchase.dump(-1, ' ', true);
    purchase["receipt"] = receipt;
    purchase["receiptSignature"] = signature(receipt, m_casino.settings.billingKey);
    return purchase;
}

Json BillingService::buy(const Call& call)
{
    const Sale sale{randomText(6), buyerOf(call), call.text("product"), call.text("purchaseRequest"), false, m_casino.now()};
    if (!PRICES.contains(sale.product))
        throw CallFailure{404, "There is no such product."};
    if (m_casino.data.one<Sale>(
            "buyer = ? AND product = ? AND isConsumed = 0 AND soldAt > ?", sale.buyer, sale.product, refundedUntil()))
        throw CallFailure{409, "This product has been bought and not consumed yet."};
    if (m_casino.data.one<Sale>("buyer = ? AND purchaseRequest = ? AND product = ''", sale.buyer, sale.purchaseRequest))
        throw CallFailure{409, "The buyer has given this purchase up."};
    m_casino.data.save(sale);
    return {{"purchases", {withReceipt(sale)}}};
}

Json BillingService::purchases(const Call& call)
{
    const auto buyer = buyerOf(call);
    for (const auto& request : call.body.value("givenUp", std::vector<std::string>()))
        if (!m_casino.data.one<Sale>("buyer = ? AND purchaseRequest = ?", buyer, request))
            m_casino.data.save(Sale{randomText(6), buyer, "", request, true}); // if the request still comes, it is refused
    Json purchases = Json::array();
    for (const auto& sale : m_casino.data.all<Sale>("buyer = ? AND isConsumed = 0 AND soldAt > ?", buyer, refundedUntil()))
        purchases.push_back(withReceipt(sale));
    return {{"purchases", purchases}};
}

Json BillingService::consume(const Call& call)
{
    auto sale = m_casino.data.one<Sale>("orderNumber = ? AND buyer = ?", call.text("orderNumber"), buyerOf(call));
    if (!sale)
        throw CallFailure{404, "There is no such purchase."};
    sale->isConsumed = true;
    m_casino.data.save(*sale);
    return Json::object();
}

std::optional<std::string> BillingService::productOf(const std::string& receipt, const std::string& signed_) const
{
    if (!isSame(signed_, signature(receipt, m_casino.settings.billingKey)))
        return std::nullopt;
    const auto sale = m_casino.data.one<Sale>("orderNumber = ? AND (isConsumed = 1 OR soldAt > ?)",
        Json::parse(receipt).at("orderNumber").get<std::string>(), refundedUntil());
    return sale ? std::optional(sale->product) : std::nullopt;
}
}
