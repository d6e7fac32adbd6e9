#include "store/noticed_wait.h"
#include "core/loop.h"
#include "kit/windows.h"
#include "platform/platform.h"
#include "store/store_notices.h"

NoticedWait::NoticedWait(Resources& resources, std::string_view text, std::function<void()> callOff)
{
    constexpr int Unnoticed = 800; // ms; for a shorter wait there is no notice, since it would only flash up
    resources.platform.loop().after(Unnoticed, m_lifetime, [this, &resources, text, callOff = std::move(callOff)] {
        m_notice = resources.windows.open(waitNotice(resources, text));
        m_notice->on(CLOSE, m_lifetime, callOff);
    });
}
