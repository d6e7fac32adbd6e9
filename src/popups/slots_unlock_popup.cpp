#include "popups/slots_unlock_popup.h"
#include "core/text.h"
#include "core/texts.h"
#include "kit/pictures.h"
#include "kit/text_keys.h"
#include "popups/art_names.h"
#include "popups/text_keys.h"

namespace {
NoticeText noticeText(const Resources& resources)
{
    const auto& texts = resources.texts;
    const auto casino = upperCase(texts.get(CasinoMessage::name(resources.app.edition)), BRAND_LETTERS);
    return {.title = texts.get(PopupMessage::SLOTGAMEUNLOCK_TITLE),
        .text = texts.get(PopupMessage::SLOTGAMEUNLOCK_TEXT, {{std::string(Placeholder::APP_NAME), casino}})};
}
}

SlotsUnlockPopup::SlotsUnlockPopup(Resources& resources)
    : Notice(resources, noticeText(resources), {.closing = PopupSetup::Closing::Ok, .footer = true})
{
}

void SlotsUnlockPopup::build()
{
    Notice::build();
    addPicture(picture(m_resources, Art::POPUP_SLOTS_GAMEUNLOCK));
}
