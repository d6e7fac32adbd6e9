#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "core/resources.h"
#include "platform/billing.h"
#include "services/rest/store_records.h"
#include "store/purchase/purchase_request.h"
#include <map>

// What players have paid and not got yet. Each order is a file of its own until the service has credited it and the device's shop
// knows that; it is reported while the one who has paid is logged in.
class PaidOrders {
public:
    PaidOrders(Resources& resources, Billing& billing);

    using End = std::function<void(bool isCredited)>; // called once, perhaps much later
    void add(const Billing::Purchase& purchase, End end = {}); // a known one stays as it is
    void report(); // all that wait for this player

private:
    struct Order {
        Billing::Purchase purchase;
        PurchaseRequest request;
        End end = {};
        bool isUnderWay = false;
    };
    using Orders = std::map<std::uint64_t, Order>; // by the request's number

    void readFiles();
    void keep(const Order& order);
    void report(Order& order);
    void answered(Order& order, const Result<OrderReply>& reply);
    void consume(Order& order);
    void forget(std::uint64_t number);

    Logger m_log{"MobileProductStore"};
    Lifetime m_lifetime;
    Resources& m_resources;
    Billing& m_billing;
    Orders m_orders;
    Timer m_retry;
};
