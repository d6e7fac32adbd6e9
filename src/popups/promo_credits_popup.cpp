#include "popups/promo_credits_popup.h"
#include "kit/coins.h"
#include "link/transaction_handler.h"
#include "messages/casino/requests.h"

void PromoCreditsPopup::build()
{
    Notice::build();
    addPicture(coinStack(m_resources, 4, coinAmount(m_credits)));
}

void PromoCreditsPopup::close()
{
    setBusy(true);
    m_log.info("Redeeming notification: {not}", {{"not", m_notification}});
    m_resources.server.send(RedeemRewardRequest{m_notification}, lifetime(), [this](const RedeemRewardResponse& reply) {
        m_log.info("onRedeemRewardResponse success: {succ}, credits: {credits}",
            {{"succ", reply.isSuccess}, {"credits", reply.credits}});
        dispatch(CLOSE); // after a failure, too: the reward comes again with the next login
    });
}
