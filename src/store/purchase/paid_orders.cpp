#include "store/purchase/paid_orders.h"
#include "core/secrets.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/rest/rest_values.h"
#include <fmt/format.h>

namespace {
constexpr std::int64_t PAUSE = 60'000; // ms, before the next attempt
constexpr std::string_view OWED = "orders", THANKED = "thanked"; // the folders tell whether the player has been thanked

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
    constexpr std::string_view Refusals[]{"DECLINED", "CANCELLED", "INVALID_RECIEPT", "INVALID_TOKEN"};
    return std::find(std::begin(Refusals), std::end(Refusals), status) != std::end(Refusals);
}
}

PaidOrders::PaidOrders(Resources& resources, Billing& billing)
    : m_resources(resources)
    , m_billing(billing)
    , m_retry(resources.platform.loop())
{
    readFiles(OWED, Thanks::Owed);
    readFiles(THANKED, Thanks::Read);
    resources.model.player.on(AppEvent::PLAYER_CHANGE_ME, m_lifetime, [this] {
        for (auto& [number, order] : m_orders)
            if (order.thanks == Thanks::Coming) // he has left before he could read them
                order.thanks = Thanks::Owed;
    });
}

std::string PaidOrders::fileOf(const Order& order)
{
    return fmt::format("{}/{:016x}", order.thanks == Thanks::Read ? THANKED : OWED, order.request.number);
}

void PaidOrders::readFiles(std::string_view folder, Thanks thanks)
{
    auto& files = m_resources.platform.files();
    for (const auto& file : files.list(Place::Storage, folder)) {
        const auto text = files.read(Place::Storage, fmt::format("{}/{}", folder, file.name), 1 << 20);
        auto purchase = unpack(text.value_or(""));
        if (auto request = PurchaseRequest::unpack(purchase.request))
            m_orders[request->number] = {std::move(purchase), std::move(*request), thanks};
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
        order = {purchase, *request, Thanks::Read};
        if (!m_resources.platform.files().exists(Place::Storage, fileOf(order))) { // else by another window
            order.thanks = Thanks::Owed;
            keep(order);
        }
    }
    if (order.stage == Stage::Paid && end)
        order.end = std::move(end);
    else if (end)
        end(order.stage != Stage::Refused); // the shop has handed it out before it answered
    goOn();
}

std::optional<PaidOrders::Stage> PaidOrders::stageOf(const std::string& request) const
{
    const auto known = PurchaseRequest::unpack(request);
    const auto order = known ? m_orders.find(known->number) : m_orders.end();
    return order == m_orders.end() ? std::nullopt : std::optional(order->second.stage);
}

void PaidOrders::keep(Order& order)
{
    const auto written = m_resources.platform.files().write(Place::Storage, fileOf(order), packed(order.purchase));
    order.isKept = written.has_value();
    if (!written)
        m_log.error("a paid order cannot be kept, and waits at the device's shop: {reason}", {{"reason", written.error()}});
}

void PaidOrders::removeFile(const std::string& name)
{
    if (const auto removed = m_resources.platform.files().remove(Place::Storage, name); !removed)
        m_log.warn("a settled order stays, and is reported once more: {reason}", {{"reason", removed.error()}});
}

void PaidOrders::goOn()
{
    bool isAnyOpen = false;
    for (auto& [number, order] : m_orders) {
        goOn(order);
        isAnyOpen |= !order.isSettled();
    }
    if (isAnyOpen)
        m_retry.once(PAUSE, [this] { goOn(); });
}

void PaidOrders::goOn(Order& order)
{
    if (order.isUnderWay)
        return;
    if (order.stage == Stage::Credited)
        consume(order);
    else if (order.stage == Stage::Paid && order.request.userId == m_resources.model.player.userId)
        report(order);
    thank(order);
}

void PaidOrders::report(Order& order)
{
    m_log.info("inform services of new purchase");
    order.isUnderWay = true;
    const auto& request = order.request;
    keepSecret(request.packageToken);
    const OrderReport record{.userId = request.userId,
        .paymentProvider = PAYMENT_PROVIDER_ID,
        .receipt = order.purchase.data,
        .packageToken = request.packageToken,
        .accountTypeId = request.accountTypeId,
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
    if (isCredited) {
        m_log.debug("OrderResponse successful");
        order.stage = Stage::Credited;
        goOn(order);
    } else {
        m_log.error("the service refuses order {order}: {status}", {{"order", orderNumber}, {"status", status}});
        order.stage = Stage::Refused;
        removeFile(fileOf(order));
    }
    if (const auto end = std::exchange(order.end, {}))
        end(isCredited);
}

void PaidOrders::consume(Order& order)
{
    order.isUnderWay = true;
    m_billing.consume(order.purchase, m_lifetime.bind([this, &order](const Result<>& result) {
        m_log.info("purchase has been consumed:{ok}", {{"ok", result.has_value()}});
        order.isUnderWay = false;
        if (!result)
            return;
        order.stage = Stage::Consumed;
        if (order.isSettled())
            removeFile(fileOf(order));
    }));
}

void PaidOrders::thank(Order& order)
{
    const bool isCredited = order.stage == Stage::Credited || order.stage == Stage::Consumed;
    if (!isCredited || order.thanks != Thanks::Owed || order.request.userId != m_resources.model.player.userId
        || !hasListener(CREDITED))
        return;
    // Its file has gone from there once another window has thanked him.
    const bool isThanked = order.isKept && !m_resources.platform.files().exists(Place::Storage, fileOf(order));
    order.thanks = isThanked ? Thanks::Read : Thanks::Coming;
    if (!isThanked)
        dispatch(CREDITED, {order.request.number, order.request.credits});
}

void PaidOrders::setThanked(std::uint64_t number)
{
    auto& order = m_orders.at(number);
    const auto before = fileOf(order);
    order.thanks = Thanks::Read;
    if (order.isSettled())
        return removeFile(before);
    if (const auto moved = m_resources.platform.files().move(Place::Storage, before, fileOf(order)); !moved)
        m_log.warn("an order may be thanked for once more: {reason}", {{"reason", moved.error()}});
}
