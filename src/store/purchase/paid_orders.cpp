#include "store/purchase/paid_orders.h"
#include "core/secrets.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/rest/rest_values.h"
#include <fmt/format.h>

namespace {
constexpr std::int64_t PAUSE = 60'000; // ms, before the next attempt
constexpr std::string_view FOLDER = "orders";

std::string fileOf(std::uint64_t number)
{
    return fmt::format("{}/{:016x}", FOLDER, number);
}

// The receipt comes last, for it alone may have several lines.
constexpr std::string Billing::Purchase::*LINES[]{&Billing::Purchase::productId, &Billing::Purchase::request,
    &Billing::Purchase::orderNumber, &Billing::Purchase::signature, &Billing::Purchase::data};

std::string packed(const Billing::Purchase& purchase)
{
    std::string text;
    for (const auto line : LINES)
        text += purchase.*line + (line == std::end(LINES)[-1] ? "" : "\n");
    return text;
}

Billing::Purchase unpack(std::string_view text)
{
    Billing::Purchase purchase;
    for (const auto line : LINES) {
        const auto end = line == std::end(LINES)[-1] ? text.size() : std::min(text.find('\n'), text.size());
        purchase.*line = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return purchase;
}

// The service will never credit these. The device's shop still holds them, and can give the money back.
bool isRefusal(std::string_view status)
{
    constexpr std::string_view REFUSALS[]{"DECLINED", "CANCELLED", "INVALID_RECIEPT", "INVALID_TOKEN"};
    return std::find(std::begin(REFUSALS), std::end(REFUSALS), status) != std::end(REFUSALS);
}
}

PaidOrders::PaidOrders(Resources& resources, Billing& billing)
    : m_resources(resources)
    , m_billing(billing)
    , m_retry(resources.platform.loop())
{
    readFiles();
}

void PaidOrders::readFiles()
{
    auto& files = m_resources.platform.files();
    for (const auto& file : files.list(Place::Storage, FOLDER)) {
        const auto text = files.read(Place::Storage, fmt::format("{}/{}", FOLDER, file.name), 1 << 20);
        auto purchase = unpack(text.value_or(""));
        if (auto request = PurchaseRequest::unpack(purchase.request))
            m_orders[request->number] = {std::move(purchase), std::move(*request)};
        else
            m_log.error("a paid order cannot be read: {file}", {{"file", file.name}});
    }
}

void PaidOrders::add(const Billing::Purchase& purchase, End end)
{
    const auto request = PurchaseRequest::unpack(purchase.request);
    if (!request) {
        m_log.error("nobody knows who has bought {product}", {{"product", purchase.productId}});
        if (end)
            end(false);
        return;
    }
    const auto [place, isNew] = m_orders.try_emplace(request->number);
    auto& order = place->second;
    if (isNew) {
        order = {purchase, *request};
        keep(order);
    }
    if (end)
        order.end = std::move(end);
    report();
}

void PaidOrders::keep(const Order& order)
{
    const auto written = m_resources.platform.files().write(Place::Storage, fileOf(order.request.number), packed(order.purchase));
    if (!written)
        m_log.error("a paid order cannot be kept, and waits at the device's shop: {reason}", {{"reason", written.error()}});
}

void PaidOrders::report()
{
    for (auto& [number, order] : m_orders)
        if (!order.isUnderWay && order.request.userId == m_resources.model.player.userId)
            report(order);
    if (!m_orders.empty())
        m_retry.once(PAUSE, [this] { report(); });
}

void PaidOrders::report(Order& order)
{
    m_log.info("inform services of new purchase");
    order.isUnderWay = true;
    const auto& [number, userId, accountTypeId, packageToken] = order.request;
    keepSecret(packageToken);
    const OrderReport record{.userId = userId,
        .paymentProvider = PAYMENT_PROVIDER_ID,
        .receipt = order.purchase.data,
        .packageToken = packageToken,
        .accountTypeId = accountTypeId,
        .casinoId = m_resources.app.applicationId(),
        .receiptSignature = order.purchase.signature};
    m_resources.rest.create<OrderReply>(record, m_lifetime, [this, &order](const Result<OrderReply>& reply) {
        order.isUnderWay = false;
        answered(order, reply);
    });
}

void PaidOrders::answered(Order& order, const Result<OrderReply>& reply)
{
    if (!reply)
        return m_log.error("RestErrorEvent for OrderResponse: {msg}", {{"msg", reply.error()}});
    const auto& status = reply->paymentStatus;
    const auto& orderNumber = order.purchase.orderNumber;
    const bool isCredited = status == "APPROVED";
    if (!isCredited && !isRefusal(status))
        return m_log.info("order {order} waits: {status}", {{"order", orderNumber}, {"status", status}});
    const auto end = std::exchange(order.end, {});
    if (isCredited) {
        m_log.debug("OrderResponse successful");
        consume(order);
    } else {
        m_log.error("the service refuses order {order}: {status}", {{"order", orderNumber}, {"status", status}});
        forget(order.request.number);
    }
    if (end)
        end(isCredited);
}

// Should that fail, it is reported again: the service credits a receipt once.
void PaidOrders::consume(Order& order)
{
    order.isUnderWay = true;
    m_billing.consume(order.purchase, m_lifetime.bind([this, &order](const Result<>& result) {
        m_log.info("purchase has been consumed:{ok}", {{"ok", result.has_value()}});
        order.isUnderWay = false;
        if (!result)
            return;
        const auto end = std::exchange(order.end, {}); // of a purchase that was handed out before the shop answered
        forget(order.request.number);
        if (end)
            end(true);
    }));
}

void PaidOrders::forget(std::uint64_t number)
{
    m_orders.erase(number);
    if (const auto removed = m_resources.platform.files().remove(Place::Storage, fileOf(number)); !removed)
        m_log.warn("a settled order stays, and is reported once more: {reason}", {{"reason", removed.error()}});
}
