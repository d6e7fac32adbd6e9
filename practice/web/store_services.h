#pragma once
#include "practice/game/rewards.h"
#include "practice/web/billing_service.h"
#include "practice/web/campaign.h"

namespace practice {
// The store: what it offers, and the orders that the billing service has receipts for.
class StoreServices {
public:
    StoreServices(Casino& casino, Rewards& rewards, const Campaign& campaign, const BillingService& billing);

    Json catalogue(const Call& call);
    Json saleStatus(const Call& call);
    Json giftCard(const Call& call);
    Json order(const Call& call);
    Json banner(const Call& call);

private:
    std::string offer(Long user, const std::string& package, Long credits);

    Casino& m_casino;
    Rewards& m_rewards;
    const Campaign& m_campaign;
    const BillingService& m_billing;
};
}
