#include "store/noticed_wait.h"
#include "core/loop.h"
#include "kit/popup_queue.h"
#include "link/transaction_handler.h"
#include "platform/platform.h"
#include "store/store_notices.h"

NoticedWait::NoticedWait(Resources& resources, std::string_view text, std::function<void()> callOff)
    : m_resources(resources)
    , m_text(text)
    , m_callOff(std::move(callOff))
{
    // After a lost link, the notice would cover the question that brings the player back.
    resources.server.on(TransactionHandler::HELD, m_lifetime, [this] {
        if (!m_notice)
            return;
        m_notice.close();
        tellLater();
    });
    tellLater();
}

void NoticedWait::tellLater()
{
    constexpr int Unnoticed = 800; // ms; for a shorter wait there is no notice, since it would only flash up
    m_resources.platform.loop().after(Unnoticed, m_lifetime, [this] {
        if (m_resources.server.isHeld())
            return tellLater();
        m_notice = m_resources.popups.open(waitNotice(m_resources, m_text));
        m_notice->on(CLOSE, m_lifetime, m_callOff);
    });
}
