#pragma once
#include "core/events.h"
#include "core/log.h"
#include "core/loop.h"
#include "core/resources.h"
#include "platform/billing.h"
#include "services/rest/store_records.h"
#include "store/purchase/purchase_request.h"
#include <map>

// What players have paid. The service credits an order while the one who has paid is logged in, then the device's shop is told,
// and he is thanked. Until all of that has happened the order is a file, so that nothing can keep it from going on.
class PaidOrders final : public EventDispatcher {
public:
    struct Credited {
        std::uint64_t number;
        std::int64_t credits; // in hundredths; 0: it is not known how many
    };
    enum class Stage { Paid, Credited, Consumed, Refused };
    // Whoever is there shall thank the player: it is raised again when he comes back, until setThanked() says that he has read
    // it.
    static constexpr EventType<Credited> CREDITED{"orderCredited"};

    PaidOrders(Resources& resources, Billing& billing);

    using End = std::function<void(bool isCredited)>; // called once, perhaps much later
    void add(const Billing::Purchase& purchase, End end = {}); // a known one stays as it is
    std::optional<Stage> stageOf(const std::string& request) const; // none: it is not known
    void goOn(); // with all that wait, for him or for the shop
    void setThanked(std::uint64_t number);

private:
    enum class Thanks { Owed, Coming, Read };
    struct Order {
        Billing::Purchase purchase;
        PurchaseRequest request;
        Thanks thanks = Thanks::Owed;
        Stage stage = Stage::Paid;
        End end = {};
        bool isUnderWay = false, isKept = true;

        bool isSettled() const { return stage == Stage::Refused || (stage == Stage::Consumed && thanks == Thanks::Read); }
    };
    static std::string fileOf(const Order& order);

    void readFiles(std::string_view folder, Thanks thanks);
    void keep(Order& order);
    void removeFile(const std::string& name);
    void goOn(Order& order);
    void report(Order& order);
    void answered(Order& order, const Result<OrderReply>& reply);
    void consume(Order& order);
    void thank(Order& order);

    Logger m_log{"MobileProductStore"};
    Lifetime m_lifetime;
    Resources& m_resources;
    Billing& m_billing;
    std::map<std::uint64_t, Order> m_orders; // by the request's number; settled ones too, since the shop may still hand them out
    Timer m_retry;
};
