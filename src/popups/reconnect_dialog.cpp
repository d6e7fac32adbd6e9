#include "popups/reconnect_dialog.h"
#include "core/log.h"
#include "kit/popup_queue.h"
#include "popups/idle_popup.h"
#include "popups/reconnect_popup.h"
#include "popups/text_keys.h"

namespace {
const Logger logger{"ReconnectUtil"};
}

void ReconnectDialog::open(Reason reason, std::function<void()> pressed)
{
    logger.info("openReconnectPopup: {popup}, isIdle: {idle}",
        {{"popup", isOpen() ? "is open" : "new"}, {"idle", reason == Reason::Idle}});
    // The popup for an idle player speaks of his long pause, so a lost connection needs the other popup.
    if (isOpen() && m_reason == Reason::Idle && reason != Reason::Idle)
        close();
    if (isOpen())
        return m_popup->setBusy(false);
    m_reason = reason;
    m_touches = m_resources.stage.freeTouches();
    auto& popups = m_resources.popups;
    if (reason == Reason::Idle)
        m_popup = popups.openNext(Node::make<IdlePopup>(m_resources, std::move(pressed)));
    else
        m_popup = popups.openNext(Node::make<ReconnectPopup>(m_resources,
            reason == Reason::LinkLost ? PopupMessage::DISCONNECT_TEXT : PopupMessage::WEAK_CONNECTION, std::move(pressed)));
}

void ReconnectDialog::close()
{
    logger.debug("closeReconnectPopup: {popup}", {{"popup", isOpen()}});
    m_touches.reset();
    m_popup.close();
}

void ReconnectDialog::setBusy()
{
    if (isOpen())
        m_popup->setBusy(true);
}
