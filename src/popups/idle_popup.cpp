#include "popups/idle_popup.h"
#include "core/texts.h"
#include "popups/text_keys.h"

IdlePopup::IdlePopup(Resources& resources, std::function<void()> reconnect)
    : Notice(resources,
        {.title = resources.texts.get(PopupMessage::FALLASLEEP_TITLE),
            .text = resources.texts.get(PopupMessage::FALLASLEEP_TEXT)},
        {.closing = PopupSetup::Closing::Ok,
            .window = resources.pick(Size{600, 400}, Size{700, 460}, Size{340, 236}),
            .isAlwaysWindow = true, // only a window has the OK button of which the text speaks
            .footer = true})
    , m_reconnect(std::move(reconnect))
{
}

void IdlePopup::close()
{
    setBusy(true);
    m_reconnect();
}
