#include "popups/idle_popup.h"
#include "core/texts.h"
#include "popups/text_keys.h"

IdlePopup::IdlePopup(Resources& resources, std::function<void()> reconnect)
    : Notice(resources,
        {.title = resources.texts.get(PopupMessage::FALLASLEEP_TITLE),
            .text = resources.texts.get(PopupMessage::FALLASLEEP_TEXT)},
        {.closing = PopupFrame::Closing::Ok, .window = {340, 236}, .footer = true})
    , m_reconnect(std::move(reconnect))
{
}

void IdlePopup::close()
{
    setBusy(true);
    m_reconnect();
}
