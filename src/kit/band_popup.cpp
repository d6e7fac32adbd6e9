#include "kit/band_popup.h"
#include "kit/art_names.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"

void BandPopup::build()
{
    FullscreenPopup::build();
    const float top = style().contentsTop + m_resources.pick(0.f, 0.f, 30.f);
    // On phones and tablets, the tabs hang in the room below the band. A footer is no part of size(), so it takes no room here.
    const float below = background().hasFooter() ? 0 : m_resources.pick(120.f, 120.f, 63.f);
    m_band = &contents().add<Band>(m_resources, size().height - below - top, Art::OPTIONS_BACKGROUND);
    m_band->setWidth(size().width);
    m_band->setY(top);
    m_band->setVisible(m_resources.app.form != FormFactor::Web); // in a page, only a popup with tabs shows its band
    m_title = &addTitle(m_text, boldText(style().titleSize, style().titleColour));
}
