#include "practice/web/billing_service.h"
#include "practice/secrets.h"

namespace practice {
namespace {
// ms until the money is given back for what is not consumed. Whoever waits for his credits may come back only days later.
constexpr Long REFUND_AFTER = 3 * 24 * 3600'000LL, REFUND_SOON = 600'000;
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
    casino.data.run("CREATE INDEX IF NOT EXISTS salesByRequest ON sales (buyer, purchaseRequest, product)");
    casino.data.run("CREATE INDEX IF NOT EXISTS openSales ON sales (buyer, isConsumed, refundAt)");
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
    const auto receipt = purchase.dump(-1, ' ', true); // in ASCII, since it is signed byte by byte
    purchase["receipt"] = receipt;
    purchase["receiptSignature"] = signature(receipt, m_casino.settings.billingKey);
    return purchase;
}

Json BillingService::buy(const Call& call)
{
    const Sale sale{
        randomHex(6), buyerOf(call), call.text("product"), call.text("purchaseRequest"), false, m_casino.now() + REFUND_AFTER};
    if (!PRICES.contains(sale.product))
        throw CallFailure{404, "There is no such product."};
    if (m_casino.data.one<Sale>(
            "buyer = ? AND product = ? AND isConsumed = 0 AND refundAt > ?", sale.buyer, sale.product, m_casino.now()))
        throw CallFailure{409, "This product has been bought and not consumed yet."};
    if (m_casino.data.one<Sale>("buyer = ? AND purchaseRequest = ? AND product = ''", sale.buyer, sale.purchaseRequest))
        throw CallFailure{409, "The buyer has given this purchase up."};
    if (const Long delay = std::exchange(m_casino.faults.cashDelay, 0)) {
        m_casino.loop.after(delay, m_lifetime, [this, sale] { m_casino.data.save(sale); });
        return {{"purchases", Json::array()}};
    }
    m_casino.data.save(sale);
    return {{"purchases", {withReceipt(sale)}}};
}

Json BillingService::purchases(const Call& call)
{
    const auto buyer = buyerOf(call);
    Json purchases = Json::array();
    for (const auto& request : call.body.value("givenUp", std::vector<std::string>())) {
        const auto sale = m_casino.data.one<Sale>("buyer = ? AND purchaseRequest = ?", buyer, request);
        if (!sale) // if the request still comes, it is refused
            m_casino.data.save(Sale{.orderNumber = randomHex(6), .buyer = buyer, .purchaseRequest = request, .isConsumed = true});
        else if (sale->isConsumed && !sale->product.empty())
            purchases.push_back(withReceipt(*sale));
    }
    for (const auto& sale : m_casino.data.all<Sale>("buyer = ? AND isConsumed = 0 AND refundAt > ?", buyer, m_casino.now()))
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
    return {{"purchases", {withReceipt(*sale)}}};
}

std::optional<Sale> BillingService::saleOf(const std::string& receipt, const std::string& signed_) const
{
    if (!isSame(signed_, signature(receipt, m_casino.settings.billingKey)))
        return std::nullopt;
    return m_casino.data.one<Sale>("orderNumber = ?", Json::parse(receipt).at("orderNumber").get<std::string>());
}

void BillingService::refundSoon(Sale sale)
{
    sale.refundAt = std::min(sale.refundAt, m_casino.now() + REFUND_SOON);
    m_casino.data.save(sale);
}
}
