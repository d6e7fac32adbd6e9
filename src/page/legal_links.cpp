#include "page/legal_links.h"
#include "assets/skin.h"
#include "controls/button.h"
#include "core/texts.h"
#include "kit/keys.h"
#include "kit/measures.h"
#include "kit/page_frame.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "model/model.h"
#include "page/art_names.h"
#include "page/text_keys.h"
#include "services/browser/page_functions.h"

LegalLinks::LegalLinks(Resources& resources, float width, float backgroundHeight)
    : FooterStrip(resources, {width, PageFrame::LEGAL_HEIGHT})
    , m_backgroundHeight(backgroundHeight)
{
}

void LegalLinks::build()
{
    FooterStrip::build();
    const bool isMember = m_resources.model.player.accountTypeId == AccountTypeId::FACEBOOK;
    setBackground(isMember ? Art::FOOTER_LEGAL_BACKGROUND_FACEBOOK : Art::FOOTER_LEGAL_BACKGROUND_NOLVAR, m_backgroundHeight,
        -PageFrame::LEGAL_PADDING);
    if (!m_resources.skin.isOn("FooterTextShown", true))
        return;

    // The page has these texts in English only.
    const auto format = plainText(8, 0xFFFFFF, Align::Left);
    const auto owner = m_resources.texts.get(CasinoMessage::name(m_resources.app.edition));
    auto& notice = contents().add<Label>(
        m_resources.fonts, format, "© 2026 " + owner + ". Play money only: nothing here can be won or lost.");
    notice.validate();
    notice.setY(roundHalfUp((PageFrame::LEGAL_HEIGHT - notice.height()) / 2));
    float x = notice.width();
    for (const auto& [text, lightbox] :
        {std::pair{"Terms of Use", "terms_of_use"}, {"Privacy Policy", "privacy_policy"}, {"Legal Notices", "legal_notices"}}) {
        auto& link = addLink(text, format, [this, name = lightbox] { openLightbox(name); });
        link.setX(x + 2 * PADDING);
        x = link.x() + link.width();
    }
    if (!isMember) {
        auto& link = addLink(m_resources.texts.get(FooterMessage::FAN_PAGE),
            plainText(10, m_resources.skin.colour("FooterFanPage"), Align::Left), [this] { openFanPage(); });
        link.setX(contentsSize().width - link.width());
    }
}

Node& LegalLinks::addLink(std::string text, TextFormat format, std::function<void()> open)
{
    auto& link = contents().add<Button>();
    link.setLabel(make<Label>(m_resources.fonts, format, std::move(text)));
    format.underline = true;
    link.setLabelFormat(Look::Hover, format);
    format.colour = 0x999999;
    link.setLabelFormat(Look::Down, format);
    link.setHeight(PageFrame::LEGAL_HEIGHT);
    link.validate();
    link.on(TRIGGERED, lifetime(), std::move(open));
    return link;
}

void LegalLinks::openLightbox(std::string_view name)
{
    leaveFullScreen();
    m_resources.keys.rest();
    m_resources.bridge.tell(PageCall::OPEN_LIGHTBOX, name);
}
