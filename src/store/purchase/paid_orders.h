#pragma once
#include "core/events.h"
#include "core/log.h"
#include "core/loop.h"
#include "core/resources.h"
#include "platform/billing.h"
#include "services/rest/store_records.h"
#include "store/purchase/purchase_request.h"
#include <map>

// What players have paid. The service credits an order while its buyer is logged in. Then the device's shop is told, and the
// buyer is thanked. The service may also refuse an order. The shop is not told of a refusal, and gives the money back by itself.
// Until an order is settled it is also kept in a file, so that it goes on after the next start.
class PaidOrders final : public EventDispatcher {
public:
    enum class Stage { Paid, Credited, Consumed, Refused }; // Consumed: the shop knows that the buyer has his credits
    struct Decided {
        std::uint64_t number;
        bool isCredited; // else the service has refused the order
        std::int64_t credits; // in hundredths; 0: it is not known how many
        std::string orderNumber; // on the player's receipt
    };
    // The listener tells the player. The event comes again each time the player returns, until setRead() says that he has read
    // the news.
    static constexpr EventType<Decided> DECIDED{"orderDecided"};

    PaidOrders(Resources& resources, Billing& billing);

    using End = std::function<void(bool isCredited)>; // called once, perhaps much later
    void add(const Billing::Purchase& purchase, End end = {}); // an order that is known already goes on from where it is
    std::optional<Stage> stageOf(const std::string& request) const; // none: the order is not known
    void goOn(); // takes the next step with each order that is not finished
    void setRead(std::uint64_t number);
    void forgetRefunded(const std::vector<Billing::Purchase>& held); // `held` is all that the shop still holds

private:
    enum class News { Owed, Coming, Read }; // not told yet; DECIDED was raised; the player has read what has become of the order
    struct Order {
        Billing::Purchase purchase;
        PurchaseRequest request;
        News news = News::Owed;
        Stage stage = Stage::Paid;
        bool wasReported = false; // so the service may have taken the receipt already
        End end = {};
        bool isUnderWay = false; // the service or the shop has not answered yet
        bool isKept = true; // false: its file could not be written

        bool isSettled() const { return news == News::Read && (stage == Stage::Consumed || stage == Stage::Refused); }
    };
    static std::string fileOf(const Order& order);

    void readFiles();
    void keep(Order& order);
    void removeFile(const std::string& name);
    void moveFile(const std::string& from, const Order& order);
    void takeNextStep(Order& order);
    void report(Order& order);
    void answered(Order& order, const Result<OrderReply>& reply);
    void consume(Order& order);
    void tell(Order& order);

    Logger m_log{"MobileProductStore"};
    Lifetime m_lifetime;
    Resources& m_resources;
    Billing& m_billing;
    std::map<std::uint64_t, Order> m_orders; // by the request's number; settled ones too, since the shop may still hand them out
    Timer m_retry;
};
