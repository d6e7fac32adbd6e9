#include "store/purchase/paid_orders.h"
#include "core/secrets.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/rest/rest_values.h"
#include <fmt/format.h>

namespace {
constexpr std::int64_t RETRY_PAUSE = 60'000; // ms, before the next attempt
// The folders tell what has become of an order, and whether the player has read that. What is decided is not reported again.
constexpr std::string_view PAID = "orders", CREDITED = "credited", THANKED = "thanked", UNREAD_REFUSAL = "refused-unread",
                           REFUSED = "refused";

// The receipt comes last, for it alone may have several lines.
constexpr auto RECEIPT = &Billing::Purchase::data;
constexpr std::string Billing::Purchase::*LINES[]{&Billing::Purchase::productId, &Billing::Purchase::request,
    &Billing::Purchase::orderNumber, &Billing::Purchase::signature, RECEIPT};

std::string packed(const Billing::Purchase& purchase)
{
    std::string text;
    for (const auto line : LINES)
        text += purchase.*line + (line == RECEIPT ? "" : "\n");
    return text;
}

Billing::Purchase unpack(std::string_view text)
{
    Billing::Purchase purchase;
    for (const auto line : LINES) {
        const auto end = line == RECEIPT ? text.size() : std::min(text.find('\n'), text.size());
        purchase.*line = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return purchase;
}

// After one of these answers the service will never credit the order. "RECIEPT" is how the service spells it.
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
    readFiles();
    resources.model.player.on(AppEvent::PLAYER_CHANGE_ME, m_lifetime, [this] {
        for (auto& [number, order] : m_orders)
            if (order.news == News::Coming) // the player has left before he could read the news
                order.news = News::Owed;
    });
}

std::string PaidOrders::fileOf(const Order& order)
{
    const bool isRead = order.news == News::Read;
    const auto folder = order.stage == Stage::Paid ? PAID
        : order.stage == Stage::Refused            ? (isRead ? REFUSED : UNREAD_REFUSAL)
                                                   : (isRead ? THANKED : CREDITED);
    return fmt::format("{}/{:016x}", folder, order.request.number);
}

void PaidOrders::readFiles()
{
    auto& files = m_resources.platform.files();
    for (const auto folder : {PAID, CREDITED, THANKED, UNREAD_REFUSAL, REFUSED})
        for (const auto& file : files.list(Place::Storage, folder)) {
            const auto text = files.read(Place::Storage, fmt::format("{}/{}", folder, file.name), 1 << 20); // 1 MB at most
            const auto purchase = unpack(text.value_or(""));
            if (const auto request = PurchaseRequest::unpack(purchase.request))
                m_orders.try_emplace(request->number,
                    Order{.purchase = purchase,
                        .request = *request,
                        .news = folder == THANKED || folder == REFUSED ? News::Read : News::Owed,
                        .stage = folder == REFUSED || folder == UNREAD_REFUSAL ? Stage::Refused
                            : folder == PAID                                   ? Stage::Paid
                                                                               : Stage::Credited,
                        .wasReported = true});
            else
                m_log.error("a paid order cannot be read: {file}", {{"file", file.name}});
        }
}

void PaidOrders::add(const Billing::Purchase& purchase, End end)
{
    const auto request = PurchaseRequest::unpack(purchase.request);
    if (!request)
        return m_log.error("nobody knows who has bought {product}", {{"product", purchase.productId}});
    if (!m_orders.contains(request->number))
        readFiles(); // another window may have dealt with the order
    const auto [place, isNew] = m_orders.try_emplace(request->number, Order{purchase, *request});
    auto& order = place->second;
    if (isNew)
        keep(order);
    else if (purchase.data == order.purchase.data) // the same receipt, but the order number that was kept may be wrong
        order.purchase = purchase;
    order.wasReported |= !isNew && end; // another window may have found the purchase at the shop, and reported it
    if (order.stage == Stage::Paid && end)
        order.end = std::move(end);
    else if (end)
        end(order.stage != Stage::Refused); // decided already: the shop has listed the purchase before it answered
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
        takeNextStep(order);
        isAnyOpen |= !order.isSettled();
    }
    if (isAnyOpen)
        m_retry.once(RETRY_PAUSE, [this] { goOn(); });
}

void PaidOrders::takeNextStep(Order& order)
{
    if (order.isUnderWay)
        return;
    const bool isOfPlayer = order.request.userId == m_resources.model.player.userId;
    if (order.stage == Stage::Credited)
        consume(order);
    else if (order.stage == Stage::Paid && isOfPlayer)
        report(order);
    const bool isNews = order.stage != Stage::Paid && order.news == News::Owed;
    if (isNews && isOfPlayer && hasListener(DECIDED)) // nobody listens before the main screen is there
        tell(order);
}

void PaidOrders::report(Order& order)
{
    m_log.info("inform services of new purchase");
    order.isUnderWay = true;
    const auto& request = order.request;
    hideFromLog(request.packageToken);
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
    const bool wasReported = std::exchange(order.wasReported, true);
    if (!reply)
        return m_log.error("RestErrorEvent for OrderResponse: {msg}", {{"msg", reply.error()}});
    const auto& status = reply->paymentStatus;
    const auto& orderNumber = order.purchase.orderNumber;
    // A service may have no status for an order that it takes. It may also take a receipt only once: if the answer to an earlier
    // report was lost, it refuses the next one, though the buyer has his credits. Nothing tells that from a true refusal, but who
    // has paid is hardly ever refused.
    const bool isCredited = status == "APPROVED" || status == "CREATED" || (status.empty() && reply->paymentId > 0)
        || (status == "INVALID_RECIEPT" && wasReported);
    if (!isCredited && !isRefusal(status))
        return m_log.info("order {order} waits: {status}", {{"order", orderNumber}, {"status", status}});
    if (isCredited)
        m_log.debug("OrderResponse successful");
    else
        m_log.error("the service refuses order {order}: {status}", {{"order", orderNumber}, {"status", status}});
    const auto before = fileOf(order);
    order.stage = isCredited ? Stage::Credited : Stage::Refused;
    moveFile(before, order);
    takeNextStep(order);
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

void PaidOrders::tell(Order& order)
{
    // Another window that has told the player has also moved or removed the file.
    const bool isTold = order.isKept && !m_resources.platform.files().exists(Place::Storage, fileOf(order));
    order.news = isTold ? News::Read : News::Coming;
    if (!isTold)
        dispatch(
            DECIDED, {order.request.number, order.stage != Stage::Refused, order.request.credits, order.purchase.orderNumber});
}

void PaidOrders::setRead(std::uint64_t number)
{
    auto& order = m_orders.at(number);
    const auto before = fileOf(order);
    order.news = News::Read;
    if (order.stage == Stage::Consumed)
        return removeFile(before);
    moveFile(before, order);
}

void PaidOrders::moveFile(const std::string& from, const Order& order)
{
    auto& files = m_resources.platform.files();
    if (from == fileOf(order) || !files.exists(Place::Storage, from))
        return; // There is nothing to be done, or another window has done it.
    if (const auto moved = files.move(Place::Storage, from, fileOf(order)); !moved)
        m_log.warn("a player may read of his order once more: {reason}", {{"reason", moved.error()}});
}

void PaidOrders::forgetRefunded(const std::vector<Billing::Purchase>& held)
{
    std::erase_if(m_orders, [&](const auto& each) {
        const Order& order = each.second;
        const bool isRefunded = order.stage == Stage::Refused && order.isSettled()
            && std::none_of(held.begin(), held.end(),
                [&](const Billing::Purchase& purchase) { return purchase.request == order.purchase.request; });
        if (isRefunded)
            removeFile(fileOf(order));
        return isRefunded;
    });
}
