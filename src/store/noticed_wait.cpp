#include "store/noticed_wait.h"
#include "core/loop.h"
#include "kit/popup_queue.h"
#include "link/transaction_handler.h"
#include "platform/platform.h"
#include "store/store_notices.h"

NoticedWait::NoticedWait(Resources& resources, std::string_view text, std::function<void()> callOff)
{
    constexpr int Unnoticed = 800; // ms; for a shorter wait there is no notice, since it would only flash up
    // It would cover the question that brings the player back after a lost link.
    resources.server.on(TransactionHandler::HELD, m_lifetime, [this] { m_notice.close(); });
    resources.platform.loop().after(Unnoticed, m_lifetime, [this, &resources, text, callOff = std::move(callOff)] {
        if (resources.server.isHeld())
            return;
        m_notice = resources.popups.open(waitNotice(resources, text));
        m_notice->on(CLOSE, m_lifetime, callOff);
    });
}
