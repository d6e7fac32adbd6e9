#pragma once
#include "practice/game/notices.h"
#include "practice/web/call.h"

namespace practice {
// Texts, promotions, and the log of what players do.
class ContentServices {
public:
    ContentServices(Casino& casino, Notices& notices);

    Json texts(const Call& call);
    Json textsWithOverlays(const Call& call);
    Json logAction(const Call& call);
    Json redeemPromoCode(const Call& call);
    Json inviteFriends(const Call& call);
    Json tickers(const Call& call);

private:
    Json textsIn(const std::string& language) const;

    Casino& m_casino;
    Notices& m_notices;
};
}
