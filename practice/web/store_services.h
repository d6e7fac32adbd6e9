#pragma once
#include "practice/game/notices.h"
#include "practice/web/billing_service.h"
#include "practice/web/campaign.h"

namespace practice {
// The services of the store: what it offers, and the orders for which the billing service has signed receipts.
class StoreServices {
public:
    StoreServices(Casino& casino, Notices& notices, const Campaign& campaign, BillingService& billing);

    Json catalogue(const Call& call);
    Json saleStatus(const Call& call);
    Json giftCard(const Call& call);
    Json order(const Call& call);
    Json banner(const Call& call);

private:
    std::string offer(Long user, const std::string& package, Long credits);

    Casino& m_casino;
    Notices& m_notices;
    const Campaign& m_campaign;
    BillingService& m_billing;
};
}
